#include <google/protobuf/message.h>

#include "Engine/Core/Log.h"
#include "Hotfix/Battle/Battle.h"
#include "Tests/Support/RandomBattles.h"

using namespace Hotfix;

// Damaged battles from a server: each ends, whatever it names.
extern "C" int LLVMFuzzerInitialize(int*, char***) {
    google::protobuf::SetLogHandler(nullptr);
    return 0;
}

// The first two bytes choose a sound battle; the others are read as more of the same message, which adds
// units and commands and replaces numbers.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static RandomBattles battles;
    static std::map<int, battle_result> decided;
    if (size < 2) return 0;
    const int number = data[0];
    const auto found = decided.find(number);
    battle_result battle =
        found != decided.end() ? found->second : decided[number] = battles.Shuffled(number);
    if (data[1] % 2 == 0) battle.Clear();
    battle_result more;
    if (!more.ParsePartialFromArray(data + 2, static_cast<int>(size) - 2)) return 0;
    battle.MergeFrom(more);

    Stage stage;
    BattleWatcher watcher;
    Battle replay(battles.tables, battle, stage, watcher);
    replay.Start();
    while (!replay.IsOver()) replay.Frame();
    return 0;
}
