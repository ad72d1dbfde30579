#include <google/protobuf/message.h>

#include "Engine/Core/Log.h"
#include "Hotfix/Battle/Battle.h"
#include "Tests/Support/RandomBattles.h"

using namespace Hotfix;

// Damaged battle results from a server: every battle must end.
extern "C" int LLVMFuzzerInitialize(int*, char***) {
    google::protobuf::SetLogHandler(nullptr);
    return 0;
}

// The first byte selects a valid battle. Each three bytes after it change one byte of the battle.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static RandomBattles battles;
    static std::map<int, std::string> sound;
    if (size < 4) return 0;
    const auto [chosen, isNew] = sound.try_emplace(data[0]);
    if (isNew) chosen->second = battles.Shuffled(data[0]).SerializeAsString();
    std::string damaged = chosen->second;
    for (size_t i = 1; i + 2 < size; i += 3)
        damaged[(data[i] * 256u + data[i + 1]) % damaged.size()] = static_cast<char>(data[i + 2]);
    battle_result battle;
    if (!battle.ParsePartialFromString(damaged)) return 0;

    Stage stage;
    BattleWatcher watcher;
    Battle replay(battles.tables, battle, stage, watcher);
    replay.Start();
    while (!replay.IsOver()) replay.Frame();
    return 0;
}
