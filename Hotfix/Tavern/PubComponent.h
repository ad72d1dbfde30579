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
    static constexpr int TASK_STATE_FINISH = 2;  // the reward can be collected
};

// A bounty as received from the server.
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
    bool IsLock = false;  // kept when the player refreshes the list
    bool IsRuning = false;
    int StartTime = 0;  // server time in seconds
    struct TaskWorker {
        std::string sid;
        int tid;
    };
    std::vector<TaskWorker> Workers;
    std::vector<PubTaskCondition> Conditions;

private:
    mutable bool isFinished = false;  // never reset, even if the clock is set back
};
// Windows may hold bounties that have left the list.
using PubTask = std::shared_ptr<PubTaskData>;

// The bounties of the tavern, and the requests that change them. The player sends heroes out for a bounty.
// Each change raises "pub_task_change".
class PubComponent : public Component, public SceneSingleton<PubComponent> {
public:
    // Returns the bounties in the order of the board: those that can be started come first.
    std::vector<PubTask> GetAllTask() const;
    PubTask Get(const std::string& sid) const;  // null if there is none
    // Returns true if the list is of a previous day or hasn't been loaded.
    bool IsExpired() const { return day.IsOver(); }
    std::int64_t NextRefreshTime() const { return day.EndTime(); }
    // Returns the heroes who are on a bounty or whose reward hasn't been collected.
    std::set<std::string> WorkingRoles() const;
    int GetRefreshCost() const;

    Engine::Task<> RequestTasks(Lock lock = Lock::Screen);  // does nothing unless the list has expired
    Engine::Task<> AddTask(int itemId);
    Engine::Task<> RefreshTasks();
    Engine::Task<> SetLock(std::string sid, bool isLock);
    Engine::Task<> StartTask(std::string sid, std::vector<std::string> roles);
    Engine::Task<> CollectReward(std::string sid);
    Engine::Task<> FinishByItem(std::string sid);

    // For the red dot. If no bounty is finished, the dot is scheduled for the end of the next one.
    Engine::Task<bool> HasFinishPub();

private:
    PubTask AddOrUpdateTask(const pub_task& info);
    void RemoveTask(const std::string& sid);

    std::vector<PubTask> tasks;
    Period day;  // of the list; empty before it is loaded
    bool listReady = false;
};

class PubHelper {
public:
    static PubRoleData RoleOf(const CreatureData& role);
    // Returns a free hero for each place, or an empty list if they can't meet the conditions.
    static std::vector<CreatureData*> AutoFillRoles(const PubTaskData& task);
    static std::string GetStarFrameName(int star);
};

}  // namespace Hotfix
