/*
 * Looks up mission rows and does the arithmetic on them, with no state of its own. A mission row
 * leads through finish_conditions to its condition row, whose values give the counter key and the
 * target. Following accept_id leads along the chain.
 */
#include "Hotfix/Missions/MissionHelper.h"

#include <cmath>

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

const mission_proto& MissionHelper::GetMissionProto(int tid, Tables& tables) {
    return tables.GetOrEmpty<mission_proto>(tid);
}

const mission_conditions& MissionHelper::GetMissionCondition(int id, Tables& tables) {
    return tables.GetOrEmpty<mission_conditions>(id);
}

int MissionHelper::GetNeedValueByMissionId(int tid, Tables& tables) {
    const auto& values =
        GetMissionCondition(GetMissionProto(tid, tables).finish_conditions, tables).value_list;
    // The last value is the target and, if there are several, the first is the key: {3, 10} has
    // key 3 and target 10, {10} has key 0.
    return values.empty() ? 0 : values.back();
}

int MissionHelper::GetKey(const mission_conditions& condition) {
    return condition.value_list.size() >= 2 ? condition.value_list.front() : 0;
}

int MissionHelper::GetExpValue(int playerLevel, int factor) {
    const auto level = static_cast<float>(playerLevel);
    const float share = level / (std::pow(level, 1.3f) + 100.0f);
    // At level 1, a factor of 1000 gives 1 * 1/101 * 1000, rounded down to 9, and so 109 in the
    // end.
    const float exp = std::floor(std::pow(level, 1.9f) * share * static_cast<float>(factor));
    return Arithmetic::Add(Arithmetic::ToInt(exp), 100);
}

MissionHelper::Place MissionHelper::GetShowMission(int firstMission, const std::set<int>& taken,
                                                   Tables& tables) {
    Place place{firstMission, firstMission};
    // A chain can't be longer than the table, unless it has a cycle.
    for (std::size_t left = tables.GetAll<mission_proto>().size(); left > 0; --left) {
        const int next = taken.contains(place.mission) ? GetMissionProto(place.mission, tables).accept_id : 0;
        if (next == 0) break;
        // In a chain 1, 2, 3 with 1 and 2 taken, place ends as {3, 2}. With 3 taken too it stays
        // there, as no mission follows.
        place = {next, place.mission};
    }
    return place;
}

int MissionHelper::GetApPoints(int level, Tables& tables) {
    const auto& levels = tables.GetAll<ap_point_reward_proto>();
    if (levels.empty()) return 0;
    const auto* const row = tables.Get<ap_point_reward_proto>(level);
    // A level below the first row uses the first row; other levels without a row use the last.
    return row ? row->points : levels[level < levels.front()->Id ? 0 : levels.size() - 1]->points;
}

float MissionHelper::GetProgress(std::int64_t count, std::int64_t need) {
    if (need <= 0) return count >= need ? 1.0f : 0.0f;
    return std::clamp(static_cast<float>(count) / static_cast<float>(need), 0.0f, 1.0f);
}

}  // namespace Hotfix
