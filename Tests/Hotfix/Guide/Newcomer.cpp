#include "Tests/Hotfix/Guide/Newcomer.h"

#include <gtest/gtest.h>

#include "Engine/Render/Snapshot.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Stage/PictureStage.h"
#include "Model/Development/Sight.h"

namespace {

// In front of everything else, in this order: a button that says what it does.
constexpr const char* plainWays[] = {"UIStory/nextBtn",        "UILevelUp/button",
                                     "UIReward/btnCollect",    "UIGuideReward/getBtn",
                                     "UIGuidePoster/closeBtn", "UILevelReward/collectBtn"};

bool CanTouch(const std::string& part) {
    return Model::Sight::Stands(part) && Model::Sight::TouchOf(part).obstacle.empty();
}

}  // namespace

Newcomer::Newcomer(const char* name)
    : Client({.logsIn = true,
              .guided = true,
              .picture =
                  std::getenv("GALLERY") ? Engine::Display::Kind::Offscreen : Engine::Display::Kind::None}),
      name(name) {
    Hotfix::BattleManagerComponent::MakeShow = Hotfix::PictureStage::Make;
    if (const char* const value = std::getenv("GALLERY")) folder = value;
}

Newcomer::~Newcomer() {
    Hotfix::BattleManagerComponent::MakeShow = nullptr;
    if (sheet.Count() > 0) sheet.Save(app, display, folder / (name + ".png"));
}

std::string Newcomer::Suggestion() const {
    const auto way = std::ranges::find_if(plainWays, CanTouch);
    if (way != std::end(plainWays)) return *way;
    return Sees("UIGuide/UIGuideHand") ? "UIGuide/UIGuideHand" : "";
}

std::string Newcomer::FollowOn() {
    // A battle takes its time.
    for (int minutes = 0; minutes < 4; ++minutes) {
        if (Until([this] { return !Suggestion().empty(); })) break;
    }
    Step(12);  // he reads it first
    const std::string way = Suggestion();
    TakePicture(way);
    if (way.empty()) return way;
    finger.Click(Part(way));
    return way == "UIGuide/UIGuideHand" ? "hand" : way;
}

bool Newcomer::FollowsUntil(const std::function<bool()>& there) {
    std::string ways;
    for (int steps = 0; steps < 25; ++steps) {
        if (Until([&] { return there() || !Suggestion().empty(); }) && there()) return true;
        const std::string way = FollowOn();
        if (there()) return true;
        ways += way + "\n";
        if (way.empty()) break;
    }
    ADD_FAILURE() << "His way:\n" << ways;
    return false;
}

void Newcomer::TakePicture(const std::string& title) {
    if (folder.empty()) return;
    const Engine::Bitmap picture = display.Picture();
    std::string number = std::to_string(100 + sheet.Count());
    SavePng(picture, folder / (name + "-" + number.substr(1) + ".png"));
    sheet.Add(title.substr(0, title.find('/')), picture);
}
