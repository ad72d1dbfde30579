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

// One mission of the day. Its state follows the counters by itself.
class MissionData {
public:
    explicit MissionData(const mission_info& info);

    const int Tid;
    const mission_proto& Proto;

    int State() const;
    int Count() const;  // not past the target
    int MaxCount() const;
    int ExpValue() const;
    int SortRight() const;
    std::string GetDescribe() const;
    std::vector<reward_info> GetRewards() const;

    void SetRewardState() { isRewarded = true; }

private:
    bool isRewarded;
};

// The missions that the server has given the player for today. After midnight (UTC) of server time they count
// as expired, and whoever looks at them loads the new ones.
class DailyMissionComponent : public Component, public SceneSingleton<DailyMissionComponent> {
public:
    using Mission = std::shared_ptr<MissionData>;

    // Raises "UpdateDailyMissionList" when they came.
    Engine::Task<> RequestDailyMissions(Lock lock = Lock::Screen);
    // Asks for the reward of all of these, and shows it.
    Engine::Task<> RequestReward(std::vector<int> ids);

    // Those with a reward to take first, those that are done with last.
    const std::vector<Mission>& GetMissions();
    bool DailyTimeIsExpired() const { return day.IsOver(); }
    std::int64_t DailyNextRefreshTime() const { return day.EndTime(); }
    // For the red dot; loads them first when they are out of date.
    Engine::Task<bool> HasRewardMission();

private:
    std::vector<Mission> missions;
    Period day;  // whose missions they are
};

}  // namespace Hotfix
