/*
 * Plays the game through its windows as a newcomer would: finds a button that can be tapped, taps
 * it and waits for the next. Suggestion only looks; FollowOn waits until a suggestion has been
 * visible for a while and taps it. FollowsUntil and GetsBackTo repeat this until the caller's
 * condition holds, and the latter turns to HelpHimself when nothing is suggested. If GALLERY names
 * a folder, steps are also saved as pictures, and the destructor puts them together on one sheet.
 */
#include "Tests/Hotfix/Guide/Newcomer.h"

#include <gtest/gtest.h>

#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/Graphic.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/PictureStage.h"
#include "Model/Development/UiQuery.h"

namespace {

// Buttons that he taps before anything else, in this order.
constexpr const char* plainWays[] = {"UIStory/nextBtn",
                                     "UILevelUp/button",
                                     "UIReward/btnCollect",
                                     "UIGuideReward/getBtn",
                                     "UIGuidePoster/closeBtn",
                                     "UILevelReward/collectBtn",
                                     "UIGuideRoleCardTemplate/getbtn"};

// Buttons that continue the game, and parts of the names of buttons that close a window.
constexpr const char* road[] = {"UIBattleVictory/backBtn", "UIBattleFail/backBtn", "UIRoleTeam/saveBtn",
                                "UILevelChoose/btnEnter"};
constexpr std::string_view exits[] = {"close", "back", "return", "cancel"};

bool CanTouch(const std::string& part) {
    return Model::UiQuery::IsReady(part) && Model::UiQuery::TouchOf(part).obstacle.empty();
}

Engine::Vector2 ScreenSize() {
    Engine::Vector2 size = Engine::Display::DefaultSize;
    if (const char* const height = std::getenv("GALLERY_HEIGHT")) size.y = std::stof(height);
    return size;
}

}  // namespace

Newcomer::Newcomer(const char* name)
    : Client(
          {.logsIn = true,
           .guided = true,
           .picture = std::getenv("GALLERY") ? Engine::Display::Kind::Offscreen : Engine::Display::Kind::None,
           .screen = ScreenSize()}),
      name(name) {
    // MakeShow is static, so it outlives this object unless the destructor resets it. It is set
    // with or without GALLERY, whereas folder stays empty without it, which is how TakePicture
    // knows that it has nothing to do.
    Hotfix::BattleManagerComponent::MakeShow = Hotfix::PictureStage::Make;
    if (const char* const value = std::getenv("GALLERY")) folder = value;
}

Newcomer::~Newcomer() {
    Hotfix::BattleManagerComponent::MakeShow = nullptr;
    if (sheet.Count() > 0) sheet.Save(app, display, folder / (name + ".png"));
}

// The order decides if several parts can be tapped: a plain button comes before the name window,
// and that before the hand. If the name field is empty, the random button is suggested first, so
// that a later call finds a name to confirm.
std::string Newcomer::Suggestion() const {
    const auto way = std::ranges::find_if(plainWays, CanTouch);
    if (way != std::end(plainWays)) return *way;
    if (CanTouch("UIPlayerSetName/confirmBtn")) {
        const bool hasName = !Text("UIPlayerSetName/inputObj").empty();
        return hasName ? "UIPlayerSetName/confirmBtn" : "UIPlayerSetName/randomBtn";
    }
    return Sees("UIGuide/UIGuideHand") ? "UIGuide/UIGuideHand" : "";
}

std::string Newcomer::FollowOn(const std::function<bool()>& there) {
    // In frames. A battle takes minutes, and a suggestion must be visible for a moment.
    constexpr int patience = 4 * 60 * Engine::Clock::FramesPerSecond, reading = 12;
    for (int frame = 0, shown = 0; frame < patience && shown < reading; ++frame) {
        if (there && there()) return {};
        Step();
        // A frame without a suggestion starts the count again: after 11 visible frames and a
        // hidden one, it takes 12 more.
        shown = Suggestion().empty() ? 0 : shown + 1;
    }
    // Asked again because the loop also ends when patience runs out. The result may then be empty,
    // and the picture is taken without a tap.
    const std::string way = Suggestion();
    TakePicture(way);
    if (way.empty()) return way;
    finger.Click(Part(way));
    return way == "UIGuide/UIGuideHand" ? "hand" : way;
}

bool Newcomer::FollowsUntil(const std::function<bool()>& there) {
    std::string ways;
    for (int steps = 0; steps < 25; ++steps) {
        const std::string way = FollowOn(there);
        // An empty `way` can mean success or a timeout, so the condition is asked before the loop
        // gives up.
        if (there()) return true;
        ways += way + "\n";
        if (way.empty()) break;
    }
    ADD_FAILURE() << "His way:\n" << ways;
    return false;
}

std::string Newcomer::HelpHimself() {
    const auto way = std::ranges::find_if(road, CanTouch);
    if (way != std::end(road)) {
        Click(*way);
        return *way;
    }
    const auto& shown = Engine::VisibleGraphics();
    for (auto each = shown.rbegin(); each != shown.rend(); ++each) {
        const Engine::SceneObject& object = each->graphic->Owner();
        std::string name = object.Name();
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
        const bool isExit =
            std::ranges::any_of(exits, [&](auto exit) { return name.find(exit) != name.npos; });
        // A matching object counts only if a tap at its middle would hit it; one that is covered
        // by another is passed over.
        if (!isExit || Engine::ObjectAt(Finger::Middle(object)) != &object) continue;
        finger.Click(object);
        return name;
    }
    if (CanTouch("UIQuickBar/btnGrid/1")) {
        Click("UIQuickBar/btnGrid/1");
        return "the quick bar";
    }
    finger.Click(Engine::Screen::Size() / 8);  // many windows close on a tap outside of them
    return "beside";
}

bool Newcomer::GetsBackTo(const std::function<bool()>& there) {
    constexpr int patience = 10 * Engine::Clock::FramesPerSecond;
    std::string ways;
    for (int steps = 0; steps < 60; ++steps) {
        for (int frame = 0; frame < patience && !there() && Suggestion().empty(); ++frame) Step();
        if (there()) return true;
        ways += (Suggestion().empty() ? "himself: " + HelpHimself() : FollowOn()) + "\n";
    }
    TakePicture("stuck");
    ADD_FAILURE() << "His way:\n" << ways;
    return false;
}

void Newcomer::TakePicture(const std::string& title) {
    if (folder.empty()) return;
    const Engine::Bitmap picture = display.Picture();
    // Counting from 100 and dropping the first digit pads the number: picture 0 gives "100" and
    // then "00", picture 7 gives "07".
    std::string number = std::to_string(100 + sheet.Count());
    SavePng(picture, folder / (name + "-" + number.substr(1) + ".png"));
    sheet.Add(title.substr(0, title.find('/')), picture);
}
