#pragma once

#include "Hotfix/Missions/MissionHelper.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// Refuses the request unless the player has done what this mission asks for.
void RefuseUnlessDone(Player& player, int mission);

// Pays the mission that is next in one of a table's chains, and notes it.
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
