#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Missions/MissionChain.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

struct achieve_proto;
class update_achievement_s2c;

// Achievements are chains of missions (`achieve_proto`). They give points, which are an item in the bag.
// Reaching a number of points unlocks a tier of rewards (`achievement_reward_proto`). This component stores
// which rewards have been claimed; everything else is calculated from the task counters and the bag.
class AchievementComponent : public Component, public SceneSingleton<AchievementComponent> {
public:
    static constexpr int PVE_TYPE = 1, PVP_TYPE = 2, OTHER_TYPE = 3;  // achieve_proto.type

    // Loads the task counters and the claimed rewards, once per login.
    Engine::Task<> Load(Lock lock = Lock::Screen);
    // These claim a reward and show it.
    Engine::Task<> SendMissionRewardRequest(int mission);
    Engine::Task<> SendPointRewardRequest(int tier);
    // For the red dot.
    Engine::Task<bool> IsHaveAchievementRedDot();

    // Returns the achievements of a type. Those with a reward to claim come first.
    std::vector<int> GetAchieveList(int type) const;
    MissionChain GetChain(int achieveId) const;
    bool IsHaveReward(int type) const;

    static std::int64_t TotalPoints();
    int GetState(int tier) const;  // AchievementDefine
    std::vector<int> GetRewardList() const;
    // Returns the first unclaimed tier, the last one if all are claimed, or 0 if there are none.
    int NextRewardId() const;
    // Returns the points of the tier before NextRewardId, or 0.
    int LastPoints() const;

    void Update(const std::vector<int>& missions, const std::vector<int>& tiers);

private:
    bool inited = false;
    std::set<int> achieveRewardDatas, achievePointRewardDatas;  // claimed: missions, tiers
};

class AchievementRewardMsgHandle : public AMHandler<update_achievement_s2c> {
    void Run(std::shared_ptr<const update_achievement_s2c> message) override;
};

}  // namespace Hotfix
