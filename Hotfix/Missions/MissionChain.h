#pragma once

#include <set>
#include <vector>

#include "Hotfix/Core/SortHelper.h"

namespace Hotfix {

// States of mission chains and of rewards for a score
struct AchievementDefine {
    static constexpr int UNFINISH_STATE = 1, UNCOLLECT_STATE = 2, COLLECT_STATE = 3;
    // Sorts unclaimed rewards first and claimed ones last.
    static SortHelper::Descending<int> SortRight(int state) {
        return SortHelper::Descending(state == UNCOLLECT_STATE ? 300 : state == UNFINISH_STATE ? 200 : 100);
    }
};

// The player's progress in a chain of missions. He sees the first mission whose reward he hasn't claimed, or
// the last one.
struct MissionChain {
    MissionChain(int firstMission, bool isAccumulate, const std::set<int>& taken);

    int Mission;
    int State;  // COLLECT_STATE: all missions are claimed
    // False if there is nothing to count. Missions that don't accumulate have 0/1 or 1/1.
    bool HasProgress = true;
    int Count = 0, Need = 1;
    int PreviousNeed = 0;  // the target of the previous mission
};

}  // namespace Hotfix
