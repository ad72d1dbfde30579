#pragma once

#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix {

// What is known of the last battle.
class BattleResultComponent : public Component, public SceneSingleton<BattleResultComponent> {
public:
    // From the sending of its request until its end has been handled, or until the request failed. Popups
    // wait meanwhile.
    bool IsInBattle = false;
    // Whether the level had been passed before.
    bool IsPassedAtBeginCache = false;

    int LevelType() const { return levelType; }  // 0 without a battle
    const std::vector<reward_info>& RewardList() const { return rewardList; }
    void UpdateReward(const Repeated<reward_info>& rewards);
    // The player has left the battle.
    void CleanResult();

private:
    int levelType = 0;
    std::vector<reward_info> rewardList;
};

}  // namespace Hotfix
