/*
 * Runs the lobby's top bar and its two folding side panels, with one table linking the small
 * buttons to windows, labels and red dots. Awake wires up what needs no player data; OnAsyncLoad
 * then adds red dots, server requests and panel heights in rising steps. Events refresh the head,
 * VIP level and money, and AddListener repeats these refreshes itself. The online gift goes round
 * in a circle: ask for the next one, count down, claim it, ask again.
 */
#include "Hotfix/Lobby/UILobbyTopComponent.h"

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Layout.h"
#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Lobby/UiLobbyMoveAnimComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

// A button with its red dot, its label, and the window that it opens.
struct Entry {
    const char* button;
    std::string_view window;
    // 0 means that the button has no red dot; OnAsyncLoad skips such entries.
    int redDot = 0;
    std::string_view label{};
    std::variant<int, std::string_view> text = 0;  // of LanguageKey, or a text key
    // If it isn't 0, it takes precedence and the window name isn't used for opening.
    int jump = 0;                                  // jump id, for windows that Show can't open
    bool isNewOnly = false;                        // the red dot disappears when the player clicks
};
constexpr Entry entries[] = {
    {"vip", "UIVip", RedDotDefine::TYPE_VIP},
    {"coinAddBtn", "UIGoldShop", RedDotDefine::TYPE_GOLDSHOP},
    {"diamondAddBtn", "UIDiamondBuy"},
    {"mailBtn", "UIMail", RedDotDefine::TYPE_MAIL, "mailTxt", LanguageKey::MAIN_MAIL_BTN},
    {"setBtn", "UISetting", 0, "setTxt", LanguageKey::MAIN_SET_BTN},
    {"dailyTaskBtn", "UIDailyMission", RedDotDefine::TYPE_DAILY_TASK, "dailyTxt",
     LanguageKey::MAIN_DAILY_BTN},
    {"achieveBtn", "UIAchievement", RedDotDefine::TYPE_ACHIEVEMENT, "achieveTxt", LanguageKey::ACHIEVEMENT_3},
    {"friendBtn", "UIFriend", RedDotDefine::TYPE_FRIEND_ENTER, "friendTxt", LanguageKey::MAIN_FRIEND_BTN,
     JumpIdDefine::FRIEND},
    {.button = "activityOneBtn",
     .window = "UIActivityNumbOne",
     .redDot = RedDotDefine::TYPE_ACTIVITY_ONE,
     .label = "activityOneTxt",
     .text = LanguageKey::ACTIVITY_TITLE,
     .isNewOnly = true},
    {.button = "activityTwoBtn",
     .window = "UIActivityNumbTwo",
     .redDot = RedDotDefine::TYPE_ACTIVITY_TWO,
     .label = "activityTwoTxt",
     .text = LanguageKey::MAIN_ACTIVITY_BTN,
     .isNewOnly = true},
};

constexpr float panelMargin = 150;  // how much taller a panel's background is than its buttons

// Returns null while there is no player or his data is missing, so callers check the result before
// they read from it.
const PlayerInfoData* PlayerInfo() {
    auto* const player = PlayerComponent::InstanceOrNone();
    return player ? player->PlayerInfoData : nullptr;
}

}  // namespace

void UIActivityNewPlayerOnlineGiftComponent::Show(int itemTid, std::int64_t count, std::int64_t unlockTime,
                                                  std::function<void()> claim) {
    icon->Show(itemTid, count);
    // The time is compared at the click, not when the gift is set up, so the same handler first
    // explains the wait and later claims the gift.
    icon->onClick = [unlockTime, claim = std::move(claim)](UIPropItemComponent&) {
        if (TimeHelper::ServerNowSeconds() < unlockTime) {
            ShowSystemTips(LanguageKey::TIME_ON_OFF_REWARD);
        } else {
            claim();
        }
    };
    // The widget is reused for the following gift, so the mark left by the previous countdown has
    // to go.
    ready->SetActive(false);
    CountDown({.EndTime = unlockTime,
               .OnTick = [this](int left) { timeText->SetText(TimeHelper::FormatSeconds(left)); },
               .OnFinish =
                   [this] {
                       ready->SetActive(true);
                       timeText->SetText(LanguageHelper::Get(LanguageKey::RECEIVE));
                   }});
}

void UILobbyTopComponent::Awake() {
    // Measured once here, because HeightOf needs it for folded panels.
    buttonHeight = mailBtn->transform.LocalRect().height;
    for (SidePanel* panel : {&right, &left}) {
        panel->isFolded = panel->isMoving = false;
        OnClick(*panel->switchBtn, [this, panel] { Fold(*panel); });
    }
    for (const Entry& entry : entries) {
        // Keeping a reference to the entry is fine because the table is static and outlives the
        // buttons.
        const auto open = [&entry] {
            if (entry.jump != 0) {
                UIJumpHelper::GoTo({entry.jump});
            } else if (IsBuilt(entry.window)) {
                UIComponent::Instance().Show(entry.window);
            }
            // Runs after either way of opening, and also if the window isn't built: the click
            // alone counts as having seen the news.
            if (entry.isNewOnly) RedDotDataManager::Instance().SetRedDotActive(entry.redDot, false);
        };
        OnClick(entry.button, open, std::string_view(entry.button) == "vip" ? Press::Plain : Press::Feedback);
        if (!entry.label.empty()) Say({{entry.label, entry.text}});
    }
    Say({{"taskTxt", LanguageKey::MAIN_TASK_BTN}});
    OnClick("taskBtn", [] {});  // not implemented yet

    bars.Clear();
    bars.Add(Find<SceneObject>("top"), 1, 200);
    bars.Add(Find<SceneObject>("right"), 0, 200);
    bars.Add(Find<SceneObject>("left"), 0, -200);
}

void UILobbyTopComponent::AddListener() {
    Listen(EventIdType::ContDelegateDragRefreshUiShow, [this](bool show) { bars.Slide(show); });
    Listen(EventIdType::PLAYER_ATTR_CHANGE, [this](int key, std::int64_t) {
        if (key == AttrKeyDefine::VIP_LEVEL) RefreshVip();
        if (key != AttrKeyDefine::PLAYER_LEVEL) return;
        RefreshHead();
        // The new level may be the one that unlocks the online gift.
        OfferOnlineGift();
    });
    Listen(EventIdType::UPDATE_PLAYER_HEAD, [this] { RefreshHead(); });
    Listen(EventIdType::CURRENCY_DATA_CHANGE, [this](int tid, std::int64_t) {
        if (tid == CurrencyDefine::Gold || tid == CurrencyDefine::Diamond) RefreshMoney();
    });
    // Catch up on what changed while the bar was hidden.
    RefreshHead();
    RefreshVip();
    RefreshMoney();
    OfferOnlineGift();
    Refit(left);
}

void UILobbyTopComponent::OnAsyncLoad(int step) {
    // Steps count upwards, and one that has been done is ignored. This keeps red dots from being
    // registered twice and requests from being repeated.
    if (step <= initFlag) return;
    // Must be set before the branches: OfferOnlineGift, called in step 3, refuses to run while
    // this is below 3.
    initFlag = step;
    if (step == 2) {
        auto& dots = RedDotComponent::On(mUI());
        for (const Entry& entry : entries) {
            if (entry.redDot) dots.Regist(entry.redDot, Require<SceneObject>(entry.button));
        }
    } else if (step == 3 && PlayerInfo()) {
        OfferOnlineGift();
        CheckActivityOne().Forget();
    } else if (step == 4) {
        Refit(right);
        Refit(left);
    }
}

void UILobbyTopComponent::RefreshHead() {
    const auto* const player = PlayerInfo();
    if (!player) return;
    head->SetInfo(player->HeadImgName(), player->Level(), [] { UIComponent::Instance().Show("UIPlayer"); });
}

void UILobbyTopComponent::RefreshVip() {
    // Without player data the level counts as 0, which hides the VIP sign.
    const int level = PlayerInfo() ? PlayerInfo()->VIPLevel() : 0;
    vip->SetActive(level >= 1);
    vipText->SetText("VIP " + std::to_string(level));
}

void UILobbyTopComponent::RefreshMoney() {
    if (!PlayerInfo()) return;
    goldText->SetText(GameResHelper::GetPlayerCoinNumStr());
    diamondText->SetText(GameResHelper::GetPlayerDiamondNumStr());
}

// The background follows the mask with a fixed margin: a mask of 300 gets a background of 450.
// Both Refit and the folding animation go through here, so the two stay in step.
void UILobbyTopComponent::SetHeight(SidePanel& panel, float height) {
    panel.mask->transform.SetSize(1, height);
    panel.bg->transform.SetSize(1, height + panelMargin);
}

float UILobbyTopComponent::HeightOf(const SidePanel& panel) const {
    return panel.isFolded ? buttonHeight : panel.grid->transform.LocalRect().height;
}

void UILobbyTopComponent::Refit(SidePanel& panel) {
    // The grid's height is read right after this. Without the rebuild it could still be the one
    // from before a button appeared or disappeared.
    Engine::RebuildLayouts();
    SetHeight(panel, HeightOf(panel));
}

void UILobbyTopComponent::Fold(SidePanel& panel) {
    // Clicks during the animation are dropped; otherwise two tweens would set the height of the
    // same panel.
    if (std::exchange(panel.isMoving, true)) return;
    // Switched before the tween is made, because HeightOf then returns the height to move to,
    // while `get` supplies the current one as the start.
    panel.isFolded = !panel.isFolded;
    const auto get = [&panel] { return panel.mask->transform.LocalRect().height; };
    const auto set = [this, &panel](float height) { SetHeight(panel, height); };
    Engine::TweenValue(*panel.mask, get, set, HeightOf(panel), panel.seconds).OnComplete([&panel] {
        panel.isMoving = false;
        panel.switchBtn->transform.SetLocalEulerAngles({0, 0, panel.isFolded ? 180.0f : 0.0f});
    });
}

Engine::Task<> UILobbyTopComponent::CheckActivityOne() {
    const get_activity_info_c2s request;
    const auto reply = co_await Ask<get_activity_info_s2c>(request);
    if (!reply) co_return;
    std::int64_t closeTime = 0;
    for (const activity_info& activity : reply->activity()) {
        // The button stays until the last activity has ended: with ends at 100 and 250, closeTime
        // is 250.
        closeTime = std::max<std::int64_t>(closeTime, activity.end_time());
    }
    const bool isOn = reply->activity_size() > 0;
    activityOneBtn->SetActive(isOn);
    // The button has changed the content of the left panel, so its height must be measured again.
    Refit(left);
    // Nothing is left to count down. An empty reply ends here as well, since closeTime is then
    // still 0.
    if (TimeHelper::ServerNowSeconds() >= closeTime) co_return;
    CountdownData untilClosed{.EndTime = closeTime};
    untilClosed.OnFinish = [&bar = *this] {
        bar.activityOneBtn->SetActive(false);
        bar.Refit(bar.left);
    };
    CountDown(untilClosed);
}

// Called from several places, since the loading step, the player's data and his level can become
// ready in any order. The call that finds all of them ready sends the request.
void UILobbyTopComponent::OfferOnlineGift() {
    if (initFlag < 3 || offersOnlineGift || !PlayerInfo()) return;
    if (PlayerInfo()->Level() < ConstHelper::GetConst(ConstProtoDefine::NEW_PLAYER_ONLINE_GIFT)) return;
    // Set before the request starts, so that events arriving while it is under way don't send a
    // second one.
    offersOnlineGift = true;
    GetNewPlayerGiftInfo().Forget();
}

Engine::Task<> UILobbyTopComponent::GetNewPlayerGiftInfo() {
    const get_new_online_c2s request;
    const auto reply = co_await Ask<get_new_online_s2c>(request);
    if (!reply) co_return;
    // Gifts are taken in the order of their ids, so the next is one above the highest taken: ids
    // 1, 2 and 3 lead to 4, and an empty list leads to 1.
    const int taken = reply->ids().empty() ? 0 : *std::ranges::max_element(reply->ids());
    const int next = Arithmetic::Add(taken, 1);
    const auto* const gift = ConfigComponent::Get<on_offline>(next);
    // No row means that there is no further gift. The first reward must hold at least two numbers,
    // because item id and count are read from it below.
    const bool hasItem = gift && !gift->reward.empty() && gift->reward.front().size() >= 2;
    onlineGiftObj->SetActive(hasItem);
    if (!hasItem) {
        if (onlineGift) onlineGift->mUI().Dispose();
        co_return;
    }
    // After a claim this method runs again and finds the widget still there, so it is filled anew
    // instead of being created twice.
    if (!onlineGift) {
        UI& widget = CreateSubUI("UIActivityNewPlayerOnlineGift", onlineGiftObj.Get());
        onlineGift = &widget.AddUIComponent<UIActivityNewPlayerOnlineGiftComponent>();
    }
    std::function<void()> claim = [this, next] { GetNewPlayerGift(this, next).Forget(); };
    const auto& item = gift->reward.front();
    // The wait counts from the server's last time: 1000 plus a gift time of 300 unlocks at 1300.
    // The sum is made in 64 bits.
    onlineGift->Show(item[0], item[1], std::int64_t{reply->last_time()} + gift->time, claim);
}

// `self` may be gone when the reply arrives. The rewards are shown regardless, and only the
// request for the following gift depends on the bar.
Engine::Task<> UILobbyTopComponent::GetNewPlayerGift(Ref<UILobbyTopComponent> self, int index) {
    take_new_online_reward_c2s request;
    request.set_id(index);
    const auto reply = co_await Ask<take_new_online_reward_s2c>(request);
    if (!reply) co_return;
    ShowRewards(reply->reward());
    if (self) self->GetNewPlayerGiftInfo().Forget();
}

}  // namespace Hotfix
