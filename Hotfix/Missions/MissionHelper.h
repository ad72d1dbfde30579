#pragma once

#include <set>

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Missions.h"

namespace Hotfix {

// Reads the rows of missions: their counter, their target, and the mission that follows (`accept_id`). The
// player sees the first mission of such a chain whose reward he hasn't claimed, or the last one.
//
// The game server uses the same rules, with its own tables.
class MissionHelper {
public:
    using Tables = Model::ConfigTables;

    static const mission_proto& GetMissionProto(int tid, Tables& tables = ConfigComponent::Tables());
    static const mission_conditions& GetMissionCondition(int id, Tables& tables = ConfigComponent::Tables());
    static int GetNeedValueByMissionId(int tid, Tables& tables = ConfigComponent::Tables());
    // Returns the key of the counter: the first value if there are several.
    static int GetKey(const mission_conditions& condition);
    // Returns the experience that a mission with this factor gives.
    static int GetExpValue(int playerLevel, int factor);

    // The visible mission of a chain, and the previous one. The first mission is its own predecessor.
    struct Place {
        int mission, previous;
    };
    static Place GetShowMission(int firstMission, const std::set<int>& taken,
                                Tables& tables = ConfigComponent::Tables());

    // Returns the score that fills a level of the season pass. Levels begin at 0.
    static int GetApPoints(int level, Tables& tables = ConfigComponent::Tables());

    // Returns the fill level of a progress bar, from 0 to 1. `need` may be 0.
    static float GetProgress(std::int64_t count, std::int64_t need);
};

}  // namespace Hotfix
