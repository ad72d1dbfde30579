/*
 * Shows the list of bounties and turns clicks into requests or other windows. Requests are started
 * and forgotten here; their outcome comes back as PUB_TASK_CHANGE, and OnChange decides how much
 * to redraw. Fill is the one place that hands bounties to the list, so the count, the empty tip
 * and the costs stay in line with it. Paid actions go through AskPlayer with a function that makes
 * the offer and another that carries it out, both of which read the current state when they run.
 */
#include "Hotfix/Tavern/Windows/UIPubComponent.h"

#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

// Makes no offer if the list has expired, since the price would be for bounties about to be
// replaced. The version is the end of the list's day, so offers from different days differ.
std::optional<Offer> OfferToRefresh() {
    const auto& pub = PubComponent::Instance();
    if (pub.IsExpired() || pub.GetRefreshCost() == 0) return std::nullopt;
    return Offer{.item = ConstHelper::GetConst(ConstProtoDefine::BOUNTY_REFRESH_CONSUMPTION),
                 .price = pub.GetRefreshCost(),
                 .question = LanguageKey::REFRESH_CONFIRM_PROMPT,
                 .version = pub.NextRefreshTime()};
}

// Speeding up costs nothing if the bounty has ended while the player was being asked.
std::optional<Offer> OfferToFinish(const std::string& sid) {
    const PubTask task = PubComponent::Instance().Get(sid);
    if (!task) return std::nullopt;
    const std::vector<int>& cost = task->Proto->task_cast;
    // State compares with the server clock at this moment, so a new call can turn the price to 0.
    const bool isRunning = task->State() == PubDefine::TASK_STATE_RUNING;
    return Offer{.thing = LanguageHelper::Get(task->Proto->name),
                 .item = At(cost, 0),
                 .price = isRunning ? At(cost, 1) : 0,
                 .question = LanguageKey::PUB_SPEED_UP_PROMPT};
}
// The state is read again after the player has confirmed. If the time ran out while the question
// was open, the reward is collected in the normal way and no item is used.
void Finish(const std::string& sid) {
    auto& pub = PubComponent::Instance();
    const PubTask task = pub.Get(sid);
    const bool isRunning = task && task->State() == PubDefine::TASK_STATE_RUNING;
    (isRunning ? pub.FinishByItem(sid) : pub.CollectReward(sid)).Forget();
}

}  // namespace

void UIPubComponent::Awake() {
    Say({{"btn1Text", LanguageKey::USE},
         {"btn2Text", LanguageKey::USE},
         {"refreshBtnText", LanguageKey::REFRESH}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::ITS_EMPTY));
    refreshCost->AlwaysShowCount = true;
    OnClick("use1_button", [this] { UseItem(ConstProtoDefine::BOUNTY_ORDINARY); });
    OnClick("use2_button", [this] { UseItem(ConstProtoDefine::BOUNTY_ADVANCED); });
    OnClick("refresh_button", [this] { Refresh(); });
    OnClick("info_button", [] {
        UIComponent::Instance().Show("UICommonExplain", LanguageHelper::Get(LanguageKey::PUB_HELPER_INFO),
                                     LanguageHelper::Get(LanguageKey::PUB_HELPER_TITLE));
    });
    list->OnCellRender = [](UIPubItemComponent& cell, const PubTask& task) { cell.Show(task); };
    // The cell knows its own buttons and translates the clicked one, so this window deals in
    // actions alone.
    list->OnCellClick = [this](UIPubItemComponent& cell, SceneObject& button, const PubTask& task) {
        OnClickTask(cell.ActionOf(button), task);
    };
}

void UIPubComponent::OnShow(const WindowData&) {
    // The countdowns and the state of a bounty depend on the server's time.
    TimeHelper::SyncServerTime(Lock::Screen).Forget();
    // The first function tells whether the list is out of date, the second loads it. The result
    // isn't drawn here but arrives as a Loaded change.
    KeepFresh([] { return PubComponent::Instance().IsExpired(); },
              [](Lock lock) { return PubComponent::Instance().RequestTasks(lock); })
        .Forget();
}

void UIPubComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { ShowCosts(); });
    Listen(EventIdType::PUB_TASK_CHANGE,
           [this](PubChange change, const std::vector<PubTask>& tasks) { OnChange(change, tasks); });
    // Draws what is loaded at this point; later changes come through the listeners above.
    CountToNextDay();
    RefreshList(From::CurrentPosition);
}

void UIPubComponent::CountToNextDay() {
    CountDown({.EndTime = PubComponent::Instance().NextRefreshTime(),
               .OnTick = [this](int left) { timeText->SetText(TimeHelper::FormatSeconds(left)); }});
}

void UIPubComponent::OnChange(PubChange change, const std::vector<PubTask>& tasks) {
    // A bounty may have no cell in the list at the moment, in which case there is nothing to
    // redraw or play.
    const auto forCells = [&](const auto& action) {
        for (const PubTask& task : tasks) {
            if (auto* const cell = list->GetCellByData(task)) action(*cell, task);
        }
    };
    switch (change) {
        case PubChange::Loaded:
            // The new list has a new end of day, so the countdown must be started again.
            CountToNextDay();
            RefreshList(From::Top);
            break;
        case PubChange::Added: {
            // Show new bounties at the top, where the player sees them, until the list is sorted again.
            std::vector<PubTask> shown = list->Items();
            // With A and B shown and C added, the list becomes C, A, B.
            shown.insert(shown.begin(), tasks.begin(), tasks.end());
            Fill(std::move(shown), 0);
            // Must follow Fill, which gives the new bounties their cells. The same holds for the
            // refresh effect below.
            forCells([](auto& cell, const auto&) { cell.PlayStart(); });
            break;
        }
        case PubChange::Refreshed:
            RefreshList(From::Top);
            forCells([](auto& cell, const auto&) { cell.PlayRefresh(); });
            break;
        // The cell is redrawn where it is. Sorting now would move the bounty away from the player,
        // as running ones come after open ones.
        case PubChange::Started:
            forCells([](auto& cell, const auto& task) {
                cell.Show(task);
                cell.PlayStart();
            });
            ShowCosts();
            break;
        case PubChange::Locked:
            forCells([](auto& cell, const auto& task) { cell.Show(task); });
            // Locking or unlocking a bounty changes the price of a refresh, as starting one does.
            ShowCosts();
            break;
        case PubChange::Removed:
            // Keeps the scroll position, so the player can go on collecting from the same place.
            RefreshList(From::CurrentPosition);
            break;
    }
}

void UIPubComponent::RefreshList(From from) {
    // The first index is raised to 0 if it is negative, so the offset is valid for a list that
    // shows nothing yet.
    Fill(PubComponent::Instance().GetAllTask(), from == From::Top ? 0 : std::max(0, list->GetFirstIndex()));
}

void UIPubComponent::Fill(std::vector<PubTask> tasks, int offset) {
    // The count and the empty tip must be set before the bounties are moved into the list.
    countText->SetText(
        LanguageHelper::Get(LanguageKey::PUB_TIMES, tasks.size(), VipHelper::GetPubDailyRefreshCount()));
    emptyTip->SetActive(tasks.empty());
    list->ObjectsToFill(std::move(tasks), offset);
    ShowCosts();
}

// Runs after item changes as well as list changes, because both the items owned and the price of a
// refresh can differ.
void UIPubComponent::ShowCosts() {
    item1Cost->ShowByItem(ConstHelper::GetConst(ConstProtoDefine::BOUNTY_ORDINARY), 1);
    item2Cost->ShowByItem(ConstHelper::GetConst(ConstProtoDefine::BOUNTY_ADVANCED), 1);
    refreshCost->ShowByItem(ConstHelper::GetConst(ConstProtoDefine::BOUNTY_REFRESH_CONSUMPTION),
                            PubComponent::Instance().GetRefreshCost());
}

void UIPubComponent::OnClickTask(UIPubItemComponent::Action action, const PubTask& task) {
    using Action = UIPubItemComponent::Action;
    auto& pub = PubComponent::Instance();
    const bool isOpen = task->State() == PubDefine::TASK_STATE_UNSTART;
    switch (action) {
        case Action::Look:
            // An open bounty has no workers or countdown to view; it is opened through its start
            // button instead.
            if (!isOpen) UIComponent::Instance().Show("UIPubTaskView", task);
            break;
        case Action::Lock:
            // A bounty can be locked or unlocked until it starts. Afterwards its lock is just a
            // sign that a refresh won't replace it, so the player gets a tip.
            if (isOpen) {
                pub.SetLock(task->Sid, !task->IsLock).Forget();
            } else {
                ShowSystemTips(LanguageKey::PUB_RUNING_TASK_UNLOCK_PROMPT);
            }
            break;
        case Action::Start:
            UIComponent::Instance().Show("UIPubTask", task);
            break;
        case Action::Collect:
            pub.CollectReward(task->Sid).Forget();
            break;
        case Action::SpeedUp:
            // Captures the sid and not the bounty, so both functions look it up in the list as it
            // is when they run.
            AskPlayer([sid = task->Sid] { return OfferToFinish(sid); }, [sid = task->Sid] { Finish(sid); });
            break;
    }
}

void UIPubComponent::UseItem(int constant) {
    const int item = ConstHelper::GetConst(constant);
    if (CanPay(item, 1)) PubComponent::Instance().AddTask(item).Forget();
}

void UIPubComponent::Refresh() {
    // Tells the player why nothing happens. OfferToRefresh would also decline, but without a
    // message.
    if (PubComponent::Instance().GetRefreshCost() == 0)
        return ShowSystemTips(LanguageKey::NO_REQUIRE_REFRESH);
    AskPlayer(&OfferToRefresh, [] { PubComponent::Instance().RefreshTasks().Forget(); });
}

}  // namespace Hotfix
