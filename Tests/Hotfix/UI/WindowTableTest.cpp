/*
 * Compares the style of each registered window with a text file of expected registrations. LineOf
 * turns an entry back into the line of code that would register it, and the test removes that line
 * from the expected set. A window without a line fails at once, and a line without a window fails
 * at the end.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "Engine/Core/Application.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Register.h"
#include "Hotfix/UI/WindowTable.h"
#include "Practice/Pack/Content.h"

using namespace Hotfix;

namespace {

// Returns the line of code that registers the window.
std::string LineOf(const WindowEntry& entry) {
    const WindowStyle& style = entry.style;
    std::string settings;
    // The first setting opens the braces and later ones follow a comma, in the order of the calls
    // below. A queued window that covers the world gives "(registry, {.covers = Covers::World,
    // .queued = true});", and one without settings just "(registry);".
    const auto add = [&](bool isSet, const std::string& setting) {
        if (isSet) settings += (settings.empty() ? ", {." : ", .") + setting;
    };
    add(style.covers == Covers::Windows, "covers = Covers::Windows");
    add(style.covers == Covers::World, "covers = Covers::World");
    add(style.opens == Opens::WithBounce, "opens = Opens::WithBounce");
    add(style.opens == Opens::WithAnimator, "opens = Opens::WithAnimator");
    add(!style.blackBg, "blackBg = false");
    add(style.closesOnBlackClick, "closesOnBlackClick = true");
    add(style.queued, "queued = true");
    add(style.staysOnHideAll, "staysOnHideAll = true");
    add(style.keptWhenClosed, "keptWhenClosed = true");
    add(style.asyncSteps > 0, "asyncSteps = " + std::to_string(style.asyncSteps));
    std::string with;
    for (const std::string_view name : style.with)
        with += (with.empty() ? "\"" : ", \"") + std::string(name) + "\"";
    add(!with.empty(), "with = {" + with + "}");
    return "AddWindow<" + std::string(entry.component->name) + ">(registry" + settings +
           (settings.empty() ? ");" : "});");
}

}  // namespace

// Windows.txt, next to this file, lists the expected registration of each window.
TEST(WindowTable, EachWindowHasTheExpectedStyle) {
    std::ifstream file(Practice::ContentFolder() / "../../Tests/Hotfix/UI/Windows.txt");
    std::set<std::string> expected;
    // Lines are compared as a whole, so spaces and the order of settings count, and an empty line
    // would be reported as a missing window.
    for (std::string line; std::getline(file, line);) expected.insert(line);
    const Engine::Application app({.developmentBuild = true});  // has more windows
    Registry registry;
    RegisterLogic(registry);
    std::set<std::string> names;
    for (const WindowEntry& entry : registry.All<WindowEntry>()) {
        EXPECT_TRUE(names.insert(entry.name).second) << entry.name << " is registered twice";
        EXPECT_EQ(expected.erase(LineOf(entry)), 1) << "Tests/Hotfix/UI/Windows.txt lacks the line\n"
                                                    << LineOf(entry);
    }
    for (const std::string& line : expected) ADD_FAILURE() << "no window is registered like this:\n" << line;
}
