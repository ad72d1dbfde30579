// Plays a battle without graphics and prints its trace (Practice/Replay/Trace.h):
//
//     replay [TABLES_FOLDER] < battle.json
//
// Reads a `battle_result` in protobuf's JSON format. Uses the practice world's tables, or those in
// TABLES_FOLDER, where missing tables count as empty.

#include <google/protobuf/util/json_util.h>

#include <iostream>
#include <iterator>

#include "Hotfix/Proto/battle.pb.h"
#include "Practice/Pack/Content.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Replay/Trace.h"

int main(int count, char** arguments) try {
    if (count > 2 || (count == 2 && arguments[1][0] == '-')) {
        std::cerr << "usage: replay [TABLES_FOLDER] < battle.json\n";
        return 2;
    }
    const auto assets =
        Practice::BuildTables(count == 2 ? arguments[1] : Practice::ContentFolder() / "Tables");
    Model::ConfigTables tables([&](const std::string& name) { return assets.at(name); });

    const std::string json{std::istreambuf_iterator<char>(std::cin), {}};
    Hotfix::battle_result result;
    const auto status = google::protobuf::util::JsonStringToMessage(json, &result);
    if (!status.ok()) throw std::runtime_error("invalid battle_result: " + std::string(status.message()));
    std::cout << Practice::Trace(tables, result);
    return 0;
} catch (const std::exception& error) {
    std::cerr << "replay: " << error.what() << '\n';
    return 1;
}
