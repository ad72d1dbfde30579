#pragma once

#include "Hotfix/Missions/MissionHelper.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// Refuses the request unless the player has fulfilled the mission's condition.
void RefuseUnlessDone(Player& player, int mission);

// Gives the rewards of a mission, which must be the next one in its chain, and adds it to `taken`.
template <class ChainRow>
void TakeFromChain(Player& player, int mission, std::set<int>& taken, Player::Rewards* rewards) {
    RefuseUnless(!taken.contains(mission), Refusal::AlreadyTaken);
    RefuseUnless(std::ranges::any_of(player.tables.GetAll<ChainRow>(), [&](const ChainRow* chain) {
        return Hotfix::MissionHelper::GetShowMission(chain->first_id, taken, player.tables).mission ==
               mission;
    }));
    RefuseUnlessDone(player, mission);
    for (const int loot : player.Find<Hotfix::mission_proto>(mission).reward) player.GiveLoot(loot, rewards);
    taken.insert(mission);
}

}  // namespace Practice
