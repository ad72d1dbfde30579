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

// The features that the server counts events for. An event has a separate counter for each.
struct TaskDefine {
    static constexpr int TASKTYPE_MAINLEVEL = 1, TASKTYPE_DAILY = 2, TASKTYPE_ACTIVITY = 3,
                         TASKTYPE_ACHIEVEMENT = 6, TASKTYPE_AP = 7;
};

// A copy of the server's event counters, by task type, event type and key. Load a task type before you use
// it; after that, pushes keep it up to date. Each change raises "task_update_data" with the task type.
// Unknown counters are 0.
class TaskDataComponent : public Component, public SceneSingleton<TaskDataComponent> {
public:
    // Reloads the counters of a task type. Returns false if that failed; they don't change then. Waits for
    // earlier calls that block the screen.
    Engine::Task<bool> CheckTaskDataNeedRefresh(int taskType, Lock lock = Lock::Screen);
    void UpdateOneTaskData(const Repeated<event_info>& events);

    // Returns the counter of a mission, which may exceed its target.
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
