/*
 * Keeps the counters by which missions are judged finished. A reload replaces a whole task type,
 * while a push goes through UpdateOneTaskData and changes only the counters it contains. Both end
 * in Apply, which stores the values and then tells the windows and the red dot of that task type.
 * Missions read their counter through GetCountByMissionId, which finds the three keys in the
 * config.
 */
#include "Hotfix/Missions/TaskDataComponent.h"

#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {
namespace {

// Refresh a dot only if its own counters have changed. Its predicate may load counters: two dots whose
// requests are refused would refresh each other for ever.
constexpr std::pair<int, int> dots[] = {{TaskDefine::TASKTYPE_DAILY, RedDotDefine::TYPE_DAILY_TASK},
                                        {TaskDefine::TASKTYPE_ACHIEVEMENT, RedDotDefine::TYPE_ACHIEVEMENT},
                                        {TaskDefine::TASKTYPE_AP, RedDotDefine::TYPE_AP}};

}  // namespace

Engine::Task<bool> TaskDataComponent::CheckTaskDataNeedRefresh(int taskType, Lock lock) {
    co_await AsyncMutex::Unlocked(mutex);
    // Don't hold the mutex for a background request: the player would have to wait for it.
    std::optional<AsyncMutex::Guard> guard;
    // Nothing may be awaited between the wait above and this line, or another call could take the
    // mutex first.
    if (lock == Lock::Screen) guard.emplace(mutex);
    get_event_info_c2s request;
    request.set_task_type(taskType);
    const auto reply = co_await Ask<get_event_info_s2c>(request, lock);
    if (!reply) co_return false;
    TaskGroupData& group = taskDatas[taskType];
    // Cleared only once the reply is here: readers see the old counters during the request, and
    // those that the server no longer lists fall back to 0.
    group.clear();
    for (const event_info& event : reply->events()) Apply(group, event);
    co_return true;
}

void TaskDataComponent::UpdateOneTaskData(const Repeated<event_info>& events) {
    // A push may mix task types, so the group is looked up for each event.
    for (const event_info& event : events) Apply(taskDatas[event.task_type()], event);
}

void TaskDataComponent::Apply(TaskGroupData& group, const event_info& event) {
    TaskTypeData& counters = group[event.event_type()];
    // The values replace the old ones instead of being added, so a repeated push leaves the same
    // counters.
    for (const sub_event_info& counter : event.sub_event_infos()) counters[counter.key()] = counter.value();
    UIEventComponent::Instance().Invoke(EventIdType::TASK_UPDATE_DATA, event.task_type());
    for (const auto& [taskType, dot] : dots) {
        if (taskType == event.task_type()) RedDotDataManager::Instance().RefreshRedDot(dot);
    }
}

int TaskDataComponent::GetCountByMissionId(int missionId) const {
    const auto& mission = MissionHelper::GetMissionProto(missionId);
    const auto& condition = MissionHelper::GetMissionCondition(mission.finish_conditions);
    return GetCountByAchieveType(mission.type, condition.type, MissionHelper::GetKey(condition));
}

int TaskDataComponent::GetCountByAchieveType(int taskType, int achieveType, int key) const {
    // Uses find, because [] would insert empty entries and isn't possible in a const method.
    const auto group = taskDatas.find(taskType);
    if (group == taskDatas.end()) return 0;
    const auto type = group->second.find(achieveType);
    if (type == group->second.end()) return 0;
    const auto counter = type->second.find(key);
    return counter == type->second.end() ? 0 : counter->second;
}

void TaskDataMsgHandle::Run(std::shared_ptr<const update_event_s2c> message) {
    TaskDataComponent::Instance().UpdateOneTaskData(message->events());
}

}  // namespace Hotfix
