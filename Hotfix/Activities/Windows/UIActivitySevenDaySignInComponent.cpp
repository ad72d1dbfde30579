/*
 * Shows one activity as a row of day tabs, with the gifts and claim button of the selected day.
 * Show draws what is known at once, then Load replaces it with the server's claimed days and login
 * count. Refresh is the common path after showing, loading and claiming: it rebuilds the tabs,
 * selects a day and restarts the countdown to the next one. Requests remember the activity they
 * were made for, because the same view can be switched to another while they wait.
 */
#include "Hotfix/Activities/Windows/UIActivitySevenDaySignInComponent.h"

#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {

void UIActivitySevenDaySignInComponent::Awake() {
    Say({{"signInTxt", LanguageKey::ACTIVITY_SEVEN_DAY_SIGN_IN_BTN}});
    gray = &mUI().AddComponent<UIGrayComponent>();
    effects = &mUI().AddComponent<UIEffectComponent>();
    OnClick(signInBtn->Owner(), [this] {
        if (CanClaim(curTabIndex)) Claim().Forget();
    });
    // Runs for each tab that Init sets up, so everything a tab shows must be set here both ways,
    // on and off; a reused tab would otherwise keep its old marks.
    tabs->OnTabInitCallback = [this](int index, UITabItemComponent& tab) {
        const n_day_login& day = Day(index);
        tab.ShowTab(LanguageHelper::Get(day.name));
        tab.SetStyleIcon(day.pic.empty() ? nullptr : mUI().AtlasComponent().GetActivitySprite(day.pic));
        if (auto* root = tab.GetUiCell<SceneObject>("effectRoot")) ShowTabEffect(*root, day.effects);
        if (auto* mark = tab.GetUiCell<SceneObject>("getImg")) mark->SetActive(claimed.contains(day.Id));
        // Hidden on every tab first; CountToNextDay then turns on the one for the next day.
        if (auto* time = tab.GetUiCell<SceneObject>("countdownTxt")) time->SetActive(false);
        RedDotComponent::On(mUI()).SetRedDotActive(*tab.mUI().RootObject, CanClaim(index));
    };
}

// Replaces the effect of a tab: the tabs are reused for the next activity.
void UIActivitySevenDaySignInComponent::ShowTabEffect(SceneObject& root, const std::string& effect) {
    for (SceneObject* old : root.Children()) old->Destroy();
    if (!effect.empty()) effects->ShowEffect(effect, root);
}

void UIActivitySevenDaySignInComponent::Show(const activity_proto& row, const activity_info& info) {
    // Activities are told apart by the address of their config row, so the caller has to pass the
    // row itself and not a temporary copy.
    if (std::exchange(activity, &row) != &row) {
        // Clear the previous activity's data now: the request for the new one may fail.
        loadedDay = {};
        claimed.clear();
        signInDays = 0;
    }
    // Draws the tabs before the request is answered. Just after a switch nothing is claimed and
    // the login count is 0.
    Refresh();
    // The data goes stale when the loaded day is over, but once the activity has ended there is
    // nothing more to ask for.
    const auto isStale = [this, end = info.end_time()] {
        return loadedDay.IsOver() && TimeHelper::ServerNowSeconds() < end;
    };
    KeepFresh(isStale, [this](Lock lock) { return Load(lock); }).Forget();
}

Engine::Task<> UIActivitySevenDaySignInComponent::Load(Lock lock) {
    const activity_proto* const of = activity;
    // Taken before the wait: if the day changes while the request is under way, the data is marked
    // with the old day and gets loaded again.
    const Period today = DaysComponent::Today();
    get_activity_n_login_c2s request;
    request.set_activity_id(of->Id);
    const auto reply = co_await Ask<get_activity_n_login_s2c>(request, lock);
    // A late reply for the previous activity must not overwrite the data of the current one.
    if (!reply || activity != of) co_return;
    loadedDay = today;
    claimed = {reply->ids().begin(), reply->ids().end()};
    signInDays = reply->acc_day();
    Refresh();
}

const n_day_login& UIActivitySevenDaySignInComponent::Day(int index) const {
    // Needs an activity and an index within c_sub_id; neither is checked here.
    return ConfigComponent::GetOrEmpty<n_day_login>(activity->c_sub_id[static_cast<std::size_t>(index)]);
}

bool UIActivitySevenDaySignInComponent::CanClaim(int index) const {
    // Guards the click handler, which may run before Show has set an activity or when the activity
    // has no days.
    if (!activity || index >= std::ssize(activity->c_sub_id)) return false;
    // With signInDays at 3, an unclaimed day 3 can be claimed and day 4 can't.
    return !claimed.contains(Day(index).Id) && signInDays >= Day(index).day;
}

// Selects the first day that hasn't been claimed, or the last one.
void UIActivitySevenDaySignInComponent::Refresh() {
    const auto& days = activity->c_sub_id;
    if (days.empty()) return;
    const auto next = std::ranges::find_if(days, [this](int day) { return !claimed.contains(day); });
    const int count = static_cast<int>(days.size());
    // With the first two of seven days claimed this is index 2. With all claimed, the search ends
    // at 7 and is cut to 6.
    const int first = std::min(static_cast<int>(next - days.begin()), count - 1);
    tabs->Init(
        count,
        [this](bool isSelect, int index, UITabItemComponent&) {
            if (!isSelect || index == curTabIndex) return;
            SelectDay(index);
        },
        UITabComponent::Report::Changes, first);
    // Called directly because the tab callback ignores an index that is already current, while the
    // claimed days behind it may have changed.
    SelectDay(first);
    CountToNextDay();
}

void UIActivitySevenDaySignInComponent::SelectDay(int index) {
    curTabIndex = index;
    const n_day_login& day = Day(index);
    titleTxt->SetText(LanguageHelper::Get(day.name));
    cover->Show(day.c_banner);
    std::vector<reward_info> rewards;
    for (const auto& item : day.reward) {
        reward_info& reward = rewards.emplace_back();
        reward.set_type(ResourceDefine::ITEM);
        // The config lists an item as its id followed by its count, so {1001, 5} becomes five of
        // item 1001.
        reward.set_tid(At(item, 0));
        reward.set_count(At(item, 1));
    }
    gifts->Show(rewards);
    signInBtn->SetInteractable(CanClaim(index));
    gray->SetAllGray(signInBtn->Owner(), !CanClaim(index));
}

void UIActivitySevenDaySignInComponent::CountToNextDay() {
    const bool hasNext = !loadedDay.IsOver() && signInDays < std::ssize(activity->c_sub_id);
    // Tabs count from 0, so after three login days index 3 is the fourth day, the next one to
    // open. There is no such tab once all days are reached or the data is stale.
    UITabItemComponent* const tab = hasNext ? tabs->GetTabItem(signInDays) : nullptr;
    Text* const time = tab ? tab->GetUiCell<Text>("countdownTxt") : nullptr;
    if (time) time->Owner().SetActive(true);
    // The tick holds a handle and tests it, since the tab's text may be missing or gone by then.
    CountDown({.EndTime = loadedDay.EndTime(), .OnTick = [text = Engine::Handle(time)](int left) {
                   if (text) text->SetText(TimeHelper::FormatSeconds(left));
               }});
}

Engine::Task<> UIActivitySevenDaySignInComponent::Claim() {
    // Read before the wait, during which the player may select another day or activity.
    const int id = Day(curTabIndex).Id;
    const activity_proto* const of = activity;
    take_activity_n_login_reward_c2s request;
    request.set_id(id);
    request.set_activity_id(of->Id);
    const auto reply = co_await Ask<take_activity_n_login_reward_s2c>(request);
    if (!reply) co_return;
    // Shown before the check below: the server has granted the rewards even if the view has moved
    // on to another activity.
    ShowRewards(reply->rewards());
    if (activity != of) co_return;
    claimed.insert(id);
    // Moves the selection on to the next unclaimed day.
    Refresh();
}

}  // namespace Hotfix
