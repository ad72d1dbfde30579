/*
 * Works out which mission of a chain is shown, whether its reward can be claimed, and the numbers
 * for its progress. It uses the claimed ids, the config rows and the counters in
 * TaskDataComponent, which read as 0 until they are loaded.
 */
#include "Hotfix/Missions/MissionChain.h"

#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Missions/TaskDataComponent.h"

namespace Hotfix {

MissionChain::MissionChain(int firstMission, bool isAccumulate, const std::set<int>& taken) {
    const auto place = MissionHelper::GetShowMission(firstMission, taken);
    Mission = place.mission;
    const auto& condition =
        MissionHelper::GetMissionCondition(MissionHelper::GetMissionProto(Mission).finish_conditions);
    const int count = TaskDataComponent::Instance().GetCountByMissionId(Mission);
    const int need = MissionHelper::GetNeedValueByMissionId(Mission);
    // Without target values, need is 0 and a count of 0 would pass, so such a mission isn't done.
    const bool isDone = !condition.value_list.empty() && count >= need;
    State = taken.contains(Mission) ? AchievementDefine::COLLECT_STATE
            : isDone                ? AchievementDefine::UNCOLLECT_STATE
                                    : AchievementDefine::UNFINISH_STATE;
    if (!isAccumulate) {
        Count = State == AchievementDefine::UNFINISH_STATE ? 0 : 1;
        return;
    }
    HasProgress = !condition.value_list.empty();
    Count = count;
    Need = need;
    if (place.previous != Mission) PreviousNeed = MissionHelper::GetNeedValueByMissionId(place.previous);
}

}  // namespace Hotfix
