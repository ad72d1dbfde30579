#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class event_info;
class update_event_s2c;

// What the server counts for: the same deed has a counter for each.
struct TaskDefine {
    static constexpr int TASKTYPE_MAINLEVEL = 1, TASKTYPE_DAILY = 2, TASKTYPE_ACTIVITY = 3,
                         TASKTYPE_ACHIEVEMENT = 6, TASKTYPE_AP = 7;
};

// A copy of the server's counters of what the player did, by task type, event type and key. The client never
// counts itself: whoever needs a task type loads it once, and pushes keep it right. Each change raises
// "task_update_data" with its task type. What the server never told is 0.
class TaskDataComponent : public Component, public SceneSingleton<TaskDataComponent> {
public:
    // Loads the counters of one task type anew; false when that failed and they stay as they were. One load
    // runs after the other. What only a red dot wants to know locks nothing.
    Engine::Task<bool> CheckTaskDataNeedRefresh(int taskType, Lock lock = Lock::Screen);
    void UpdateOneTaskData(const Repeated<event_info>& events);

    // The counter that a mission goes by, which may be past its target.
    int GetCountByMissionId(int missionId) const;
    int GetCountByAchieveType(int taskType, int achieveType, int key) const;

private:
    using TaskTypeData = std::map<int, int>;            // by key
    using TaskGroupData = std::map<int, TaskTypeData>;  // by event type
    static void Apply(TaskGroupData& group, const event_info& event);

    std::map<int, TaskGroupData> taskDatas;
    AsyncMutex mutex;
};

class TaskDataMsgHandle : public AMHandler<update_event_s2c> {
    void Run(std::shared_ptr<const update_event_s2c> message) override;
};

}  // namespace Hotfix
