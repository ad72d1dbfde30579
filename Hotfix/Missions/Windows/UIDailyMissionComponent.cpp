/*
 * Fills the daily mission window from DailyMissionComponent and sends claims back to it. OnShow
 * starts the periodic renewal of the missions, while AddListener subscribes to the events and
 * draws what is known at that moment. After that, list events lead to RefreshUI, and task progress
 * redraws only the cells. Clicks run from the list through OnClickMission to Claim or to
 * UIJumpHelper. The window changes no mission itself and waits for no answer to a claim.
 */
#include "Hotfix/Missions/Windows/UIDailyMissionComponent.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Net/TimeHelper.h"

namespace Hotfix {

void UIDailyMissionItemComponent::Awake() {
    Say({{"gotoButtonText", LanguageKey::GO}, {"getButtonText", LanguageKey::RECEIVE}});
    gray = &mUI().AddComponent<UIGrayComponent>();
}

void UIDailyMissionItemComponent::Show(const MissionData& mission) {
    rewards->Show(mission.GetRewards());
    descText->SetText(mission.GetDescribe());
    progressBar->SetValue(MissionHelper::GetProgress(mission.Count(), mission.MaxCount()));
    progressText->SetText(Engine::Format("{0}/{1}", mission.Count(), mission.MaxCount()));

    const int state = mission.State();
    // A mission in STATE_NORMAL without a c_get_way shows neither button, because the claim button
    // needs another state.
    gotoButton->SetActive(state == MissionDefine::STATE_NORMAL && !mission.Proto.c_get_way.empty());
    getButton->SetActive(state != MissionDefine::STATE_NORMAL);
    // An awarded mission keeps its claim button, but gray. The call is made for the other states
    // too, so that a cell which showed an awarded mission before gets its color back.
    gray->SetAllGray(*getButton, state == MissionDefine::STATE_AWARDED);
}

void UIDailyMissionComponent::Awake() {
    Say({{"title_text", LanguageKey::DAILY_TASK}, {"autoGetBtnText", LanguageKey::CLAIM_ALL}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick(*autoGetBtn, [this] { ClaimAll(); });
    list->OnCellRender = [](UIDailyMissionItemComponent& cell,
                            const DailyMissionComponent::Mission& mission) { cell.Show(*mission); };
    list->OnCellClick = [this](UIDailyMissionItemComponent& cell, SceneObject& button,
                               const DailyMissionComponent::Mission& mission) {
        OnClickMission(cell.IsGoButton(button), *mission);
    };
}

void UIDailyMissionComponent::OnShow(const WindowData&) {
    // Both lambdas fetch the component at each call and capture nothing, so they don't depend on
    // this window staying alive.
    KeepFresh([] { return DailyMissionComponent::Instance().DailyTimeIsExpired(); },
              [](Lock lock) { return DailyMissionComponent::Instance().RequestDailyMissions(lock); })
        .Forget();
}

void UIDailyMissionComponent::AddListener() {
    Listen(EventIdType::UPDATE_DAILY_MISSION_LIST, [this] { RefreshUI(); });
    Listen(EventIdType::UPDATE_DAILY_MISSION, [this] { RefreshUI(); });
    // Don't sort the list again: the cells would move away from under the finger.
    Listen(EventIdType::TASK_UPDATE_DATA, [this](int taskType) {
        if (taskType == TaskDefine::TASKTYPE_DAILY) list->RefreshCells();
    });
    RefreshUI();
}

void UIDailyMissionComponent::RefreshUI() {
    auto& daily = DailyMissionComponent::Instance();
    list->ObjectsToFill(daily.GetMissions());
    // The end time is read again at each refresh, so a renewed list also gets its own countdown.
    CountDown({.EndTime = daily.DailyNextRefreshTime(),
               .OnTick = [this](int left) { timeText->SetText(TimeHelper::FormatSeconds(left)); }});
}

// Claims everything finished in a single request. With the states NORMAL, FINISH, AWARDED, FINISH,
// the second and the fourth id are sent.
void UIDailyMissionComponent::ClaimAll() {
    std::vector<int> ids;
    for (const auto& mission : DailyMissionComponent::Instance().GetMissions()) {
        if (mission->State() == MissionDefine::STATE_FINISH) ids.push_back(mission->Tid);
    }
    if (!ids.empty()) Claim(std::move(ids));
}

void UIDailyMissionComponent::Claim(std::vector<int> ids) {
    DailyMissionComponent::Instance().RequestReward(std::move(ids)).Forget();
}

// A claim counts only in STATE_FINISH and a jump only in STATE_NORMAL; clicks on an awarded
// mission fall through both tests and do nothing.
void UIDailyMissionComponent::OnClickMission(bool isGo, const MissionData& mission) {
    const int state = mission.State();
    if (state == MissionDefine::STATE_FINISH && !isGo) return Claim({mission.Tid});
    if (state != MissionDefine::STATE_NORMAL || !isGo) return;
    const auto& way = mission.Proto.c_get_way;
    // The jump may destroy this window, so self is tested before Close. The window closes only for
    // a successful jump to the current level; after other jumps it stays as it is.
    const Ref<UIDailyMissionComponent> self = this;
    if (UIJumpHelper::Jump(way) && way[0] == JumpIdDefine::CURRENT_LEVEL && self) Close();
}

}  // namespace Hotfix
