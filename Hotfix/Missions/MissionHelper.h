#pragma once

#include <set>

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Missions.h"

namespace Hotfix {

// What the rows of missions say: their counter, their target and what follows them. The game server goes by
// the same rules; it names its own tables.
//
// Missions that follow each other by `accept_id` are a chain, of which the player sees the first whose reward
// he hasn't taken, or the last one.
class MissionHelper {
public:
    using Tables = Model::ConfigTables;

    static const mission_proto& GetMissionProto(int tid, Tables& tables = ConfigComponent::Tables());
    static const mission_conditions& GetMissionCondition(int id, Tables& tables = ConfigComponent::Tables());
    static int GetNeedValueByMissionId(int tid, Tables& tables = ConfigComponent::Tables());
    // The counter's key: the first of several values.
    static int GetKey(const mission_conditions& condition);
    // The experience for a mission that gives this factor, at a player's level.
    static int GetExpValue(int playerLevel, int factor);

    // The mission of a chain that is shown, and the one before it; the first has itself before it.
    struct Place {
        int mission, previous;
    };
    static Place GetShowMission(int firstMission, const std::set<int>& taken,
                                Tables& tables = ConfigComponent::Tables());

    // The score that fills a level of the season pass; the first level is 0.
    static int GetApPoints(int level, Tables& tables = ConfigComponent::Tables());

    // How much of a bar is full, from 0 to 1, also where there is nothing to reach.
    static float GetShare(std::int64_t count, std::int64_t need);
};

}  // namespace Hotfix
