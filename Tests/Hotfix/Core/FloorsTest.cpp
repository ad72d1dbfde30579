#include <gtest/gtest.h>

#include <fstream>
#include <regex>

#include "Engine/Core/Files.h"
#include "Practice/Pack/Content.h"

namespace {

// The layers below all features. Each of these folders may only include those before it.
const std::vector<std::string> layers{"Core", "Proto",   "Config",  "Res",   "Units",  "UI",
                                      "Net",  "Widgets", "Windows", "Stage", "Player", "Access"};
// These count as one folder, because they need each other: icons show heroes, gear and the bag's items.
const std::set<std::string> owned{"Bag", "Gear", "Heroes", "Icons"};

// The folders that each folder includes, with one of the including files.
using Includes = std::map<std::string, std::map<std::string, std::string>>;

Includes ReadIncludes() {
    const std::filesystem::path root = Practice::ContentFolder() / "../../Hotfix";
    const std::regex include("#include \"Hotfix/([^/]+)/.*");
    const auto nameOf = [](const std::string& folder) { return owned.contains(folder) ? "Owned" : folder; };
    Includes all;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
        const auto path = entry.path().lexically_relative(root);
        if (path.extension() != ".h" && path.extension() != ".cpp") continue;
        const std::string folder = nameOf(path.begin()->string());
        auto& included = all[folder];
        std::ifstream file(entry.path());
        std::smatch match;
        for (std::string line; std::getline(file, line);) {
            if (!std::regex_match(line, match, include)) continue;
            if (const std::string other = nameOf(match[1]); other != folder) included[other] = path.string();
        }
    }
    return all;
}

}  // namespace

TEST(Floors, LowerLayersDontIncludeFeatures) {
    const Includes includes = ReadIncludes();
    for (auto layer = layers.begin(); layer != layers.end(); ++layer) {
        const auto found = includes.find(*layer);
        if (found == includes.end()) continue;  // the messages' code is generated
        for (const auto& [other, file] : found->second)
            EXPECT_TRUE(std::find(layers.begin(), layer, other) != layer) << file << " includes " << other;
    }
}

// The practice servers may use the game's tables, messages and pure rules, like a publisher's servers.
TEST(Floors, PracticeServersIncludeNoComponents) {
    const std::filesystem::path root = Practice::ContentFolder() / "../..";
    const std::regex include("#include \"(Hotfix/.*)\""), component("public (Component|AUIBaseComponent)\\b");
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root / "Practice")) {
        if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
        std::istringstream lines(Engine::ReadFile(entry.path()));
        std::smatch match;
        for (std::string line; std::getline(lines, line);) {
            if (!std::regex_match(line, match, include) || !exists(root / match[1].str())) continue;
            EXPECT_FALSE(std::regex_search(Engine::ReadFile(root / match[1].str()), component))
                << entry.path().filename() << " includes " << match[1];
        }
    }
}

// So that the game logic can be read feature by feature. Upward calls go through events or registration.
TEST(Floors, FeaturesHaveNoCyclicIncludes) {
    Includes left = ReadIncludes();
    const auto isLow = [&](const auto& folder) {
        return std::ranges::none_of(folder.second,
                                    [&](const auto& other) { return left.contains(other.first); });
    };
    const auto isHigh = [&](const auto& folder) {
        return std::ranges::none_of(left,
                                    [&](const auto& other) { return other.second.contains(folder.first); });
    };
    // Remove the lowest and the highest folders until only cycles are left.
    while (std::erase_if(left, [&](const auto& folder) { return isLow(folder) || isHigh(folder); }) != 0) {
    }
    for (const auto& [folder, others] : left) {
        for (const auto& [other, file] : others) {
            if (left.contains(other))
                ADD_FAILURE() << folder << " and " << other << " are in a cycle: " << file;
        }
    }
}
