#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Missions/MissionChain.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

class get_ap_info_s2c;
class update_ap_achieve_score_s2c;

// The season pass: a score that fills levels, each with a reward, and chains of missions that give more. The
// server runs the season; here is a copy of what it says, which is out of date once the season has ended.
class AdventureLicenseComponent : public Component, public SceneSingleton<AdventureLicenseComponent> {
public:
    // The season's data and counters, unless they are up to date.
    Engine::Task<> Load(Lock lock = Lock::Screen);
    // The claims show what they gave.
    Engine::Task<> SendTakeApMissionRewardRequest(int mission);
    Engine::Task<> SendTakeApScoreRewardRequest(int level);
    void UpdateApScore(int score, int level);

    bool IsPastDue() const { return season.IsOver(); }
    std::int64_t EndTime() const { return season.EndTime(); }
    int ApScore() const { return apScore; }  // since the level was reached
    int ApLevel() const { return apLevel; }

    int GetState(int level) const;  // AchievementDefine
    std::vector<int> GetApLevelList() const;
    // The first level with a reward to collect, else the player's own.
    int GetTargetLevel() const;
    // Those that can be collected first.
    std::vector<int> GetAchieveList() const;
    MissionChain GetChain(int achieveId) const;

    bool IsHaveMissionReward() const;
    bool IsHaveLevelReward() const;
    // For the red dot; closed until the system is open.
    Engine::Task<bool> IsShowRedOnApEntrance();

private:
    void UpdateData(const get_ap_info_s2c& data);

    int apScore = 0, apLevel = 0;
    Period season;
    std::set<int> apRewardDatas, apScoreRewardDatas;  // taken: missions, levels
};

class AdventureLicenseMsgHandle : public AMHandler<update_ap_achieve_score_s2c> {
    void Run(std::shared_ptr<const update_ap_achieve_score_s2c> message) override;
};

}  // namespace Hotfix
