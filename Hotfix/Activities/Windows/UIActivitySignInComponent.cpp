/*
 * Shows a list of daily rewards and claims those that are due. The whole state follows from two
 * numbers sent by the server: alreadyDay, the days claimed, and signDay, the days reached. Load
 * replaces them together with the group of rewards, Receive updates only the first, and both end
 * in Refresh, which redraws the cells, button and tip. The data is loaded again when its day is
 * over.
 */
#include "Hotfix/Activities/Windows/UIActivitySignInComponent.h"

#include <numeric>

#include "Hotfix/Activities/ActivityDefine.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/activities.pb.h"

namespace Hotfix {

void UIActivitySignInItemComponent::Show(int day, State state) {
    icon->ShowItemByLoot(ConfigComponent::GetOrEmpty<sign_data>(day).reward, 0);
    icon->SetBlack(state == State::HadReceived);
    effectRoot->SetActive(state == State::CanReceive);
    getImg->SetActive(state == State::HadReceived);
    countdownBg->SetActive(state == State::Next);
}

void UIActivitySignInItemComponent::UpdateCountdown(std::int64_t end) {
    countdownTxt->SetText(TimeHelper::FormatTimestamp(end));
}

void UIActivitySignInComponent::Awake() {
    Say({{"signInTxt", LanguageKey::ACTIVITY_SIGN_IN_BTN}});
    gray = &mUI().AddComponent<UIGrayComponent>();
    list->OnCellRender = [this](UIActivitySignInItemComponent& cell, int position) {
        cell.Show(days[static_cast<std::size_t>(position)], StateOf(position));
        cell.UpdateCountdown(loadedDay.end);
    };
    OnClick(signInBtn->Owner(), [this] {
        if (alreadyDay < signDay) Receive().Forget();
    });
    cover->Show(ConfigComponent::GetOrEmpty<activity_resident_data>(ActivityDefine::SignInType).c_banner);
    // Before the first load both counts are 0, so this disables the button.
    Refresh();
}

void UIActivitySignInComponent::Show() {
    KeepFresh([this] { return loadedDay.IsOver(); }, [this](Lock lock) { return Load(lock); }).Forget();
}

Engine::Task<> UIActivitySignInComponent::Load(Lock lock) {
    // Taken before the wait, so that a reply arriving after the day has changed is still due for
    // reloading.
    const Period today = DaysComponent::Today();
    const activity_sign_list_c2s request;
    const auto reply = co_await Ask<activity_sign_list_s2c>(request, lock);
    if (!reply) co_return;
    loadedDay = today;
    CountDown({.EndTime = today.end, .OnTick = [this](int) {
                   // List data are positions, so signDay finds the cell in state Next. There may
                   // be no such cell, for example when all days are reached.
                   if (auto* next = list->GetCellByData(signDay)) next->UpdateCountdown(loadedDay.end);
               }});
    // The days and both counts must be set before the list is filled, because rendering a cell
    // reads them.
    days = ConfigComponent::GetOrEmpty<sign_group>(reply->group_id()).reward_id;
    alreadyDay = reply->already_day();
    signDay = reply->sign_day();
    // The list gets 0, 1, 2 and so on instead of the ids, since a cell's state depends on its
    // position.
    std::vector<int> positions(days.size());
    std::iota(positions.begin(), positions.end(), 0);
    // A signDay of 0 or 1 gives 0, 5 gives 4, and 11 or more gives 10.
    list->ObjectsToFill(std::move(positions), std::clamp(signDay, 1, 11) - 1);
    Refresh();
}

UIActivitySignInItemComponent::State UIActivitySignInComponent::StateOf(int position) const {
    // With alreadyDay 2 and signDay 4, positions 0 and 1 are received, 2 and 3 can be received, 4
    // is next and the rest are later.
    if (position < alreadyDay) return State::HadReceived;
    if (position < signDay) return State::CanReceive;
    return position == signDay ? State::Next : State::Later;
}

void UIActivitySignInComponent::Refresh() {
    list->RefreshCells();
    const bool canReceive = alreadyDay < signDay;
    signInBtn->SetInteractable(canReceive);
    gray->SetAllGray(signInBtn->Owner(), !canReceive);
    tipTxt->SetText(LanguageHelper::Get(LanguageKey::ACTIVITY_SIGN_IN_TIP, alreadyDay, days.size()));
}

Engine::Task<> UIActivitySignInComponent::Receive() {
    const activity_sign_reward_c2s request;
    const auto reply = co_await Ask<activity_sign_reward_s2c>(request);
    if (!reply) co_return;
    // The server's count is taken over instead of adding one, as a single request can claim
    // several days.
    alreadyDay = reply->already_day();
    Refresh();
    ShowRewards(reply->rewards());
}

}  // namespace Hotfix
