/*
 * Keeps a map from window names to the functions that open them. Sample objects enter themselves
 * in it when they are constructed, and Sample::Open looks there first. IsFirst keeps its record
 * with the player, so that a preparation is made once for a player, not once for a run. The rest
 * registers windows for the practice world: a page of controls with a component of its own, and
 * plain ones that share SampleWindow.
 */
#include "Tests/Gallery/Samples.h"

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Ui/RecyclingView.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Samples in other files are constructed before main, in no fixed order between files. A static
// inside the function exists as soon as the first of them needs it.
std::map<std::string, Sample::Show>& AllSamples() {
    static std::map<std::string, Sample::Show> all;
    return all;
}

struct Preparations {
    std::set<std::string> done;
};

struct SampleWindow : AUIBaseComponent {
    void Awake() {
        // Windows without such a button are accepted.
        if (auto* button = Find<SceneObject>("closeBtn")) OnClick(*button, [this] { Close(); });
    }
};

// Shows all kinds of controls.
struct UISampleComponent : AUIBaseComponent {
    void Awake() {
        // No release follows here, so the button stays pressed.
        Require<Engine::Button>("pressed").OnPointerDown({});
        OnClick("open", [this] { popup->SetActive(true); });
        OnClick("cancel", [this] { popup->SetActive(false); });
        OnClick("close", [this] { Close(); });
        // Set before Refill, which needs it to fill the cells. Both parts are set on each call, so
        // a reused cell keeps nothing of its former index: 3 gives "hero_ysolde" and "Opponent 4".
        list->bind = [this](SceneObject& cell, int index) {
            constexpr std::array heroes{"hero_nyx", "hero_ysolde"};
            const auto& parts = *cell.Get<Engine::ReferenceCollector>();
            parts.GetComponent<Image>("icon")->SetSprite(
                mUI().AtlasComponent().GetRoleHeadSprite(heroes[index % 2]));
            parts.GetComponent<Text>("nameText")->SetText("Opponent " + std::to_string(index + 1));
        };
        list->SetItemCount(10'000);
        list->Refill();
    }

private:
    Part<SceneObject> popup = Require("popup");
    Part<Engine::RecyclingView> list = Require("list");
};

}  // namespace

// A second sample for the same window replaces the first.
Sample::Sample(const std::string& window, Show show) { AllSamples()[window] = std::move(show); }

void Sample::Open(const std::string& window, Client& client) {
    const auto sample = AllSamples().find(window);
    if (sample != AllSamples().end()) return sample->second(client);
    // Windows without a sample are opened without arguments.
    UIComponent::Instance().Show(window);
}

bool IsFirst(Client& client, const std::string& preparation) {
    bool isFirst = false;
    client.world.Game().Change([&](Practice::Player& player) {
        // The insertion succeeds only for a new name. The result is read right after Change, which
        // therefore must have called this function by then.
        isFirst = player.Of<Preparations>().done.insert(preparation).second;
    });
    return isFirst;
}

void AddSampleWindows(Registry& registry) {
    AddStall(registry);
    AddWindow<UISampleComponent>(registry, {.covers = Covers::World, .blackBg = false});
    const auto add = [&](std::string name, WindowStyle style) {
        // An entry that is already registered wins, so real windows must be added before this
        // runs.
        if (std::ranges::count(registry.All<WindowEntry>(), name, &WindowEntry::name) > 0) return;
        registry.Put(WindowEntry{std::move(name), &Framework::ClassOf<SampleWindow>(), std::move(style)});
    };
    add("UILobby", {.covers = Covers::World, .blackBg = false});
    add("UIBag",
        {.covers = Covers::World, .blackBg = false, .with = {"UIBlurBg", "UIQuickBar", "UITopInformation"}});
    add("UILevelChoose", {.covers = Covers::Windows, .opens = Opens::WithAnimator, .blackBg = false});
    add("UIItemInfo", {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    add("UILevelUp", {.opens = Opens::WithBounce, .blackBg = false, .queued = true});
}
