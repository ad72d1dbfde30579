#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Core/SortHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

struct mission_proto;
class mission_info;
class reward_info;

struct MissionDefine {
    static constexpr int TYPE_DAILY = 2;
    static constexpr int STATE_NORMAL = 0, STATE_FINISH = 1, STATE_AWARDED = 2;
};

// A mission of the day. Its state is calculated from the task counters.
class MissionData {
public:
    explicit MissionData(const mission_info& info);

    const int Tid;
    const mission_proto& Proto;

    int State() const;
    int Count() const;  // MaxCount() at most
    int MaxCount() const;
    int ExpValue() const;
    int SortRight() const;
    std::string GetDescribe() const;
    std::vector<reward_info> GetRewards() const;

    void SetRewardState() { isRewarded = true; }

private:
    bool isRewarded;
};

// The missions that the server has selected for the current day. They expire at midnight (UTC) of server
// time, and must then be requested again.
class DailyMissionComponent : public Component, public SceneSingleton<DailyMissionComponent> {
public:
    using Mission = std::shared_ptr<MissionData>;

    // Raises "UpdateDailyMissionList" when the missions have been loaded.
    Engine::Task<> RequestDailyMissions(Lock lock = Lock::Screen);
    // Claims the rewards of these missions and shows them.
    Engine::Task<> RequestReward(std::vector<int> ids);

    // Sorted: missions with a reward to claim come first, claimed ones last.
    const std::vector<Mission>& GetMissions();
    bool DailyTimeIsExpired() const { return day.IsOver(); }
    std::int64_t DailyNextRefreshTime() const { return day.EndTime(); }
    // For the red dot. Reloads expired missions first.
    Engine::Task<bool> HasRewardMission();

private:
    std::vector<Mission> missions;
    Period day;  // of the missions
};

}  // namespace Hotfix
