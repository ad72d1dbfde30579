#pragma once

#include <set>

#include "Engine/Async/Task.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/tavern.pb.h"
#include "Hotfix/Tavern/PubRules.h"

namespace Hotfix {

class CreatureData;

struct PubDefine {
    static constexpr int TASK_STATE_UNSTART = 0;
    static constexpr int TASK_STATE_RUNING = 1;
    static constexpr int TASK_STATE_FINISH = 2;  // its time is up, and the reward waits
};

// A bounty, as the server last told of it.
class PubTaskData {
public:
    PubTaskData(std::string sid, const bounty_task& proto) : Sid(std::move(sid)), Proto(&proto) {}
    void Update(const pub_task& info);

    int State() const;
    std::int64_t EndTime() const { return std::int64_t{StartTime} + Proto->task_time; }
    float Progress(int left) const;
    bool IsFreeToSpeedUp() const { return At(Proto->task_cast, 1) < 1; }
    std::vector<reward_info> Rewards() const;

    const std::string Sid;
    const bounty_task* Proto;
    bool IsLock = false;  // a refresh leaves it alone
    bool IsRuning = false;
    int StartTime = 0;  // server time in seconds
    struct TaskWorker {
        std::string sid;
        int tid;
    };
    std::vector<TaskWorker> Workers;
    std::vector<PubTaskCondition> Conditions;

private:
    mutable bool isFinished = false;  // it stays so, whatever the clock says
};
// Windows may hold one that has left the list.
using PubTask = std::shared_ptr<PubTaskData>;

// The bounties of the tavern, which heroes are sent out for, and what the player does with them. Each change
// raises "pub_task_change".
class PubComponent : public Component, public SceneSingleton<PubComponent> {
public:
    // As the board shows them: what can be started first.
    std::vector<PubTask> GetAllTask() const;
    PubTask Get(const std::string& sid) const;  // or none
    // The list is a day's.
    bool IsExpired() const { return day.IsOver(); }
    std::int64_t NextRefreshTime() const { return day.EndTime(); }
    // The heroes who are out, or not yet called back.
    std::set<std::string> WorkingRoles() const;
    int GetRefreshCost() const;

    Engine::Task<> RequestTasks(Lock lock = Lock::Screen);  // when the list has expired
    Engine::Task<> AddTask(int itemId);
    Engine::Task<> RefreshTasks();
    Engine::Task<> SetLock(std::string sid, bool isLock);
    Engine::Task<> StartTask(std::string sid, std::vector<std::string> roles);
    Engine::Task<> CollectReward(std::string sid);
    Engine::Task<> FinishByItem(std::string sid);

    // For the red dot, which comes by itself when the next one ends.
    Engine::Task<bool> HasFinishPub();

private:
    PubTask AddOrUpdateTask(const pub_task& info);
    void RemoveTask(const std::string& sid);

    std::vector<PubTask> tasks;
    Period day;  // none before the list is here
    bool listReady = false;
};

class PubHelper {
public:
    static PubRoleData RoleOf(const CreatureData& role);
    // Free heroes, a place each; none when they can't do it.
    static std::vector<CreatureData*> AutoFillRoles(const PubTaskData& task);
    static std::string GetStarFrameName(int star);
};

}  // namespace Hotfix
