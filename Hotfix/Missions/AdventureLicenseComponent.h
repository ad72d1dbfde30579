#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Missions/MissionChain.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

class get_ap_info_s2c;
class update_ap_achieve_score_s2c;

// The season pass. A score fills its levels, each of which has a reward; chains of missions give more. The
// data is a copy of the server's and expires at the end of the season.
class AdventureLicenseComponent : public Component, public SceneSingleton<AdventureLicenseComponent> {
public:
    // Loads the season's data and counters if they have expired.
    Engine::Task<> Load(Lock lock = Lock::Screen);
    // These claim a reward and show it.
    Engine::Task<> SendTakeApMissionRewardRequest(int mission);
    Engine::Task<> SendTakeApScoreRewardRequest(int level);
    void UpdateApScore(int score, int level);

    bool IsPastDue() const { return season.IsOver() || !hasCounters; }
    std::int64_t EndTime() const { return season.EndTime(); }
    int ApScore() const { return apScore; }  // since the level was reached
    int ApLevel() const { return apLevel; }

    int GetState(int level) const;  // AchievementDefine
    std::vector<int> GetApLevelList() const;
    // Returns the first level with a reward to claim, or the player's level.
    int GetTargetLevel() const;
    // Those with a reward to claim come first.
    std::vector<int> GetAchieveList() const;
    MissionChain GetChain(int achieveId) const;

    bool IsHaveMissionReward() const;
    bool IsHaveLevelReward() const;
    // For the red dot. Returns false while the season pass is locked.
    Engine::Task<bool> IsShowRedOnApEntrance();

private:
    void UpdateData(const get_ap_info_s2c& data);

    int apScore = 0, apLevel = 0;
    Period season;
    bool hasCounters = false;                         // of this season's missions
    std::set<int> apRewardDatas, apScoreRewardDatas;  // claimed: missions, levels
};

class AdventureLicenseMsgHandle : public AMHandler<update_ap_achieve_score_s2c> {
    void Run(std::shared_ptr<const update_ap_achieve_score_s2c> message) override;
};

}  // namespace Hotfix
