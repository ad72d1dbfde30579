#include "Tests/Gallery/Samples.h"

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Ui/RecyclingView.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/AttrKeyDefine.h"
#include "Hotfix/Heroes/PlayerComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/UIRewardComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UICells.h"
#include "Hotfix/UI/UICommonIconComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIConfirmData.h"
#include "Hotfix/UI/UIFlyTipsComponent.h"
#include "Hotfix/UI/UINumGroupComponent.h"

using namespace Hotfix;

namespace {

struct SampleWindow : AUIBaseComponent {
    void Awake() {
        if (auto* button = Find<SceneObject>("closeBtn")) OnClick(*button, [this] { Close(); });
    }
};

// Every control there is, on one screen.
struct UISampleComponent : AUIBaseComponent {
    void Awake() {
        Require<Engine::Button>("pressed").OnPointerDown({});
        OnClick("open", [this] { popup->SetActive(true); });
        OnClick("cancel", [this] { popup->SetActive(false); });
        OnClick("close", [this] { Close(); });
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

// Windows of the signed-in player show this one.
void SignIn() {
    if (PlayerComponent::InstanceOrNone()) return;
    player_info player;
    player.set_player_name("Wanda");
    player.set_img("hero_ysolde");
    for (const auto& [key, value] :
         {std::pair{AttrKeyDefine::PLAYER_LEVEL, 12}, {AttrKeyDefine::PLAYER_EXP, 9300}}) {
        auto& entry = *player.add_props();
        entry.set_k(key);
        entry.set_v(value);
    }
    Game::Player()
        .AddComponent<PlayerComponent>(std::int64_t{100000001001})
        .PlayerInfoData->UpdateData(player);
    Game::Scene().AddComponent<RoleComponent>();
    Game::Scene().AddComponent<TeamManagerComponent>();
}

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
                 "New tasks come every morning. What you don't begin today is gone tomorrow, but a task that "
                 "has begun goes on until it is done.\n\n"
                 "Each hero works on one task at a time, and fights all the same.",
                 "How heroes work for the tavern");
         }},
        {"UIConfirm",
         [&] { manager.Show("UIConfirm", UIConfirmData{.content = "Remove Torvald from your friends?"}); }},
        {"UIConfirmWithIcon",
         [&] {
             manager.Show("UIConfirmWithIcon",
                          UIConfirmData{.content = "Buy a call of heroes for 300 diamonds?",
                                        .yesBtnText = "Buy",
                                        .tid = 1040001,
                                        .count = 10});
         }},
        {"UIMessageBox",
         [&] { manager.Show("UIMessageBox", "Your account has signed in on another device.", "OK"); }},
        {"UINotice",
         [&] {
             manager.Show("UINotice",
                          "The gates of Dawnkeep are open!\n\n"
                          "Whoever comes this week finds a chest from the king in his mail.");
         }},
        {"UIPlayer",
         [&] {
             SignIn();
             manager.Show("UIPlayer");
         }},
        {"UIReward",
         [&] {
             UIRewardComponent::Rewards rewards;
             for (const auto& [tid, count] : {std::pair{1010001, 5000}, {1010002, 100}, {1050101, 3}}) {
                 auto& reward = rewards.emplace_back();
                 reward.set_type(2);
                 reward.set_tid(tid);
                 reward.set_count(count);
             }
             manager.Show("UIReward", rewards);
         }},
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

void ShowWidgets() {
    auto& manager = UIComponent::Instance();
    manager.Show("UICommonExplain", "", "Widgets");
    UI& page = *manager.Get("UICommonExplain");
    const auto place = [&](float x, float y) -> SceneObject& {
        SceneObject& object = SceneObject::Create("place", page.RootObject.Get(), true);
        object.transform.SetLocalPosition({x, y, 0});
        object.transform.SetSizeDelta({136, 136});
        return object;
    };
    const auto icon = [&](int column, int row) -> UICommonIconComponent& {
        return UIHelper::CreateComponent<UICommonIconComponent>(
            page, place(-215 + 143 * static_cast<float>(column), 245 - 143 * static_cast<float>(row)));
    };
    int number = 0;
    for (const auto& [item, count] : {std::pair{1010001, 5'000'000},
                                      {1010002, 300},
                                      {1050101, 12},
                                      {1061001, 45},
                                      {4002011, 0},
                                      {7000103, 0},
                                      {8000102, 0},
                                      {1010003, 80}}) {
        icon(number % 4, number / 4).ShowItemByConfig(item, count);
        ++number;
    }
    icon(0, 2).ShowRoleData(1001, 6, 80);
    icon(1, 2).ShowRoleData("hero_nyx", 3, 12, 5);
    auto& gray = icon(2, 2);
    gray.ShowRoleByConfig(1007);
    gray.SetGray(true);
    auto& black = icon(3, 2);
    black.ShowItemByConfig(1010002, 20);
    black.SetBlack(true);

    const auto widget = [&](const char* name, float x, float y) -> SceneObject& {
        return *page.AssetComponent()->GetUIPrefabInstance(name, &place(x, y));
    };
    UIHelper::CreateComponent<UICostItemComponent>(page, widget("UICostItem", -197, -170))
        .ShowByItem(1010001, 2500, 9000);
    UIHelper::CreateComponent<UICostItemComponent>(page, widget("UICostItem", 0, -170))
        .ShowByItem(1010002, 300, 120);
    UIHelper::CreateComponent<UICostItemComponent>(page, widget("UICostItem", 197, -170)).ShowNullState();
    UIHelper::CreateComponent<UINumGroupComponent>(page, widget("UINumGroup", 0, -250))
        .Init(1, nullptr, 99, 1, 12);

    auto& tips = UIHelper::CreateComponent<UIFlyTipsComponent>(page, place(0, -360));
    tips.ShowMsgList({{"+120 health"}, {"-3 speed", FlyTip::Loss}});
    SceneObject& coin = place(0, -500);
    coin.transform.SetSizeDelta({48, 48});
    coin.Add<Image>().SetSprite(page.AtlasComponent().GetItemSprite("item_gold"));
    tips.ShowFlyEffect(coin, place(300, 600), place(0, 0), FlyBoom::Large);
}

void AddSampleWindows(Registry& registry) {
    AddStall(registry);
    AddWidget<SampleWindow>(registry);
    AddWindow<UISampleComponent>(registry, {.covers = Covers::World, .blackBg = false});
    const auto add = [&](std::string name, WindowStyle style) {
        if (std::ranges::count(registry.All<WindowEntry>(), name, &WindowEntry::name) > 0) return;
        registry.Put(WindowEntry{std::move(name), &Framework::ClassOf<SampleWindow>(), std::move(style)});
    };
    add("UILobby", {.covers = Covers::World, .blackBg = false});
    add("UIBag",
        {.covers = Covers::World, .blackBg = false, .with = {"UIBlurBg", "UIQuickBar", "UITopInformation"}});
    add("UILevelChoose", {.covers = Covers::Windows, .opens = Opens::WithAnimator, .blackBg = false});
    add("UIItemInfo", {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    add("UILevelUp", {.opens = Opens::WithBounce, .blackBg = false, .waitsItsTurn = true});
}
