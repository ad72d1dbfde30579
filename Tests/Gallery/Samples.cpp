#include "Tests/Gallery/Samples.h"

#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIConfirmData.h"

using namespace Hotfix;

namespace {

struct SampleWindow : AUIBaseComponent {
    void Awake() {
        if (auto* button = Find<SceneObject>("closeBtn")) OnClick(*button, [this] { Close(); });
    }
};

}  // namespace

void ShowSample(const std::string& window) {
    // A window's arguments, for those that need some.
    auto& manager = UIComponent::Instance();
    const std::map<std::string, std::function<void()>> samples{
        {"UICommonExplain",
         [&] {
             manager.Show(
                 "UICommonExplain",
                 "Send up to six heroes to a task. The more stars they have, the sooner they are back.\n\n"
                 "New tasks come every morning.");
         }},
        {"UIConfirm",
         [&] { manager.Show("UIConfirm", UIConfirmData{.content = "Remove Torvald from your friends?"}); }},
        {"UIMessageBox",
         [&] { manager.Show("UIMessageBox", "Your account has signed in on another device.", "OK"); }},
        {"UISystemTips",
         [] { Game::EventSystem().Run(EventIdType::ShowSystemTips, std::string("Opens at level 12")); }},
        {"UITextTips",
         [&] {
             manager.Show("UITextTips", "Stands in front, and takes the blows that were meant for others.");
         }},
    };
    const auto sample = samples.find(window);
    if (sample != samples.end()) return sample->second();
    manager.Show(window);
}

void AddSampleWindows(Registry& registry) {
    AddWidget<SampleWindow>(registry);
    const auto add = [&](std::string name, WindowStyle style) {
        if (std::ranges::count(registry.All<WindowEntry>(), name, &WindowEntry::name) > 0) return;
        registry.Put(WindowEntry{std::move(name), &Framework::ClassOf<SampleWindow>(), std::move(style)});
    };
    add("UILobby", {.covers = Covers::World, .blackBg = false});
    add("UIBag", {.covers = Covers::World, .blackBg = false, .with = {"UIBlurBg"}});
    add("UILevelChoose", {.covers = Covers::Windows, .opens = Opens::WithAnimator, .blackBg = false});
    add("UIItemInfo", {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    add("UIReward", {.opens = Opens::WithBounce, .closesOnBlackClick = true, .waitsItsTurn = true});
    add("UILevelUp", {.opens = Opens::WithBounce, .blackBg = false, .waitsItsTurn = true});
}
