#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Missions/MissionChain.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

struct achieve_proto;
class update_achievement_s2c;

// Achievements are chains of missions (`achieve_proto`). They give points, an item of the bag, and with
// enough of them the tiers of `achievement_reward_proto` pay. Here stands what of both the player has taken
// already; the rest follows from the counters and the bag.
class AchievementComponent : public Component, public SceneSingleton<AchievementComponent> {
public:
    static constexpr int PVE_TYPE = 1, PVP_TYPE = 2, OTHER_TYPE = 3;  // achieve_proto.type

    // Once a login: the counters, and what has been taken.
    Engine::Task<> Load(Lock lock = Lock::Screen);
    // The claims show what they gave.
    Engine::Task<> SendMissionRewardRequest(int mission);
    Engine::Task<> SendPointRewardRequest(int tier);
    // For the red dot.
    Engine::Task<bool> IsHaveAchievementRedDot();

    // The chains of one type, with what can be collected first.
    std::vector<int> GetAchieveList(int type) const;
    MissionChain GetChain(int achieveId) const;
    bool IsHaveReward(int type) const;

    static std::int64_t TotalPoints();
    int GetState(int tier) const;  // AchievementDefine
    std::vector<int> GetRewardList() const;
    // The first tier that isn't collected, or the last one; 0 without any.
    int NextRewardId() const;
    // Where the way to that tier begins.
    int LastPoints() const;

    void Update(const std::vector<int>& missions, const std::vector<int>& tiers);

private:
    bool inited = false;
    std::set<int> achieveRewardDatas, achievePointRewardDatas;  // missions and tiers
};

class AchievementRewardMsgHandle : public AMHandler<update_achievement_s2c> {
    void Run(std::shared_ptr<const update_achievement_s2c> message) override;
};

}  // namespace Hotfix
