/*
 * Asks the server which activities are running and turns those of two known types into tabs,
 * sorted by their config rows. The sorted list stays in `running`, whose order must match the
 * tabs, because the countdown finds a tab by its index there. One countdown runs to the earliest
 * end; its ticks refresh the times, and its finish asks the player to confirm and then hides the
 * window. Coming back from under another window starts that countdown again.
 */
#include "Hotfix/Activities/Windows/UIActivityNumbOneComponent.h"

#include "Hotfix/Activities/ActivityDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"

namespace Hotfix {

void UIActivityNumbOneComponent::Awake() {
    Say({{"title_text", LanguageKey::ACTIVITY_TITLE}});
    OnClick("returnBtn", [this] { Close(); });
    for (AUIBaseComponent* view : {static_cast<AUIBaseComponent*>(sevenDaySignIn.Get()),
                                   static_cast<AUIBaseComponent*>(fiveDayTarget.Get())}) {
        // Which activities run is known only after the reply, so neither view is visible at first.
        view->mUI().SetActive(false);
    }
}

void UIActivityNumbOneComponent::OnShow(const WindowData&) {
    // Makes each opening of the window ask again, even if an earlier one was answered.
    isLoaded = false;
    KeepFresh([this] { return !isLoaded; }, [this](Lock lock) { return Load(lock); }).Forget();
}

void UIActivityNumbOneComponent::AddListener() {
    Listen(EventIdType::TASK_UPDATE_DATA, [this](int taskType) {
        if (taskType == TaskDefine::TASKTYPE_ACTIVITY) fiveDayTarget->Refresh();
    });
}

void UIActivityNumbOneComponent::OnHide2Show() {
    fiveDayTarget->Refresh();
    // OnFinish drops its notice while the window is inactive, so the countdown has to be started
    // anew to announce an end that was missed.
    CountToEnd();
}

Engine::Task<> UIActivityNumbOneComponent::Load(Lock lock) {
    const get_activity_info_c2s request;
    const auto reply = co_await Ask<get_activity_info_s2c>(request, lock);
    if (!reply) co_return;
    // Set only after a reply, so a failed request leaves the data stale. An empty list still
    // counts as loaded.
    isLoaded = true;
    if (reply->activity().empty()) co_return;
    const auto rowOf = [](const activity_info& info) -> const activity_proto& {
        return ConfigComponent::GetOrEmpty<activity_proto>(info.tid());
    };
    running.assign(reply->activity().begin(), reply->activity().end());
    // A stable sort keeps the server's order for activities with the same c_sort.
    std::ranges::stable_sort(running, {}, [&](const activity_info& info) { return rowOf(info).c_sort; });
    // There is a view for these two types only. Filtering before the tabs are built keeps
    // `running` and `activities` the same length and in the same order.
    std::erase_if(running, [&](const activity_info& info) {
        const int type = rowOf(info).activity_type;
        return type != ActivityDefine::SEVEN_DAY_SIGN_IN && type != ActivityDefine::FIVE_DAY_TARGET;
    });

    std::vector<Activity> activities;
    for (const activity_info& info : running) {
        const activity_proto& row = rowOf(info);
        const bool isSignIn = row.activity_type == ActivityDefine::SEVEN_DAY_SIGN_IN;
        activities.push_back(
            {.title = LanguageHelper::Get(row.c_name),
             .icon = row.c_icon,
             .view = (isSignIn ? sevenDaySignIn->mUI() : fiveDayTarget->mUI()).RootObject.Get(),
             .analyticsId = std::to_string(row.activity_type),
             .show = [this, isSignIn, &row, info] {
                 if (isSignIn) {
                     sevenDaySignIn->Show(row, info);
                 } else {
                     fiveDayTarget->Show(row, info);
                 }
                 UpdateCountdown();
             }});
    }
    ShowActivities(1, std::move(activities));
    CountToEnd();
}

// Announces the first end of an activity. While another window covers this one, the notice waits.
void UIActivityNumbOneComponent::CountToEnd() {
    // The minimum of an empty range is undefined, and the filter in Load may have removed
    // everything.
    if (running.empty()) return;
    // With ends at 500 and 300, the countdown runs to 300, whichever tab is selected.
    CountDown({.EndTime = std::ranges::min(running, {}, &activity_info::end_time).end_time(),
               .OnTick = [this](int) { UpdateCountdown(); },
               .OnFinish =
                   [this] {
                       if (!mUI().IsActive()) return;
                       UIConfirmData notice{.content = LanguageHelper::Get(LanguageKey::ACTIVITY_MAIN_TIP1),
                                            .yesBtnText = LanguageHelper::Get(LanguageKey::CONFIRM),
                                            .noBtnText = ""};
                       // The answer is ignored: closing the notice hides the window in either
                       // case.
                       notice.callback = [](bool) { UIComponent::Instance().Hide("UIActivityNumbOne"); };
                       UIComponent::Instance().Show("UIConfirm", notice);
                   }});
}

void UIActivityNumbOneComponent::UpdateCountdown() {
    for (int index = 0; index < std::ssize(running); ++index) {
        const std::int64_t end = running[static_cast<std::size_t>(index)].end_time();
        // An activity that is over shows zero: an end of 100 at time 130 gives 0, not -30.
        const auto left = static_cast<int>(std::max<std::int64_t>(0, end - TimeHelper::ServerNowSeconds()));
        if (auto* text = tabs->GetTabItem(index)->GetUiCell<Text>("countdownTxt")) {
            text->SetText(TimeHelper::FormatSeconds(left, "", "", TimeHelper::DayText::Short));
        }
        if (index != curTabIndex) continue;
        const std::string whole = TimeHelper::FormatSeconds(left);
        // Both views get the selected tab's time, which saves finding out which of them is
        // showing.
        sevenDaySignIn->countdownTxt->SetText(whole);
        fiveDayTarget->countdownTxt->SetText(whole);
    }
}

}  // namespace Hotfix
