/*
 * Replaces the stored rewards with a filtered, sorted list; leaving the battle resets them and the
 * level type, but not the public flags.
 */
#include "Hotfix/Battle/BattleResultComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix {

void BattleResultComponent::UpdateReward(const Repeated<reward_info>& rewards) {
    rewardList = GameResHelper::FilterNullRewardList(rewards, GameResHelper::Order::Sorted);
}

void BattleResultComponent::CleanResult() {
    levelType = 0;
    rewardList.clear();
}

}  // namespace Hotfix
