#pragma once

#include <set>
#include <vector>

#include "Hotfix/Core/SortHelper.h"

namespace Hotfix {

// States of chains of missions, and of the rewards along a score.
struct AchievementDefine {
    static constexpr int UNFINISH_STATE = 1, UNCOLLECT_STATE = 2, COLLECT_STATE = 3;
    // What can be collected goes first, what is done with last.
    static SortHelper::Descending<int> SortRight(int state) {
        return SortHelper::Descending(state == UNCOLLECT_STATE ? 300 : state == UNFINISH_STATE ? 200 : 100);
    }
};

// How far the player is in missions that follow each other: he sees the first whose reward he hasn't taken,
// or the last one.
struct MissionChain {
    MissionChain(int firstMission, bool isAccumulate, const std::set<int>& taken);

    int Mission;
    int State;  // COLLECT_STATE: all of them are done with
    // As it counts, or whether it is done: 0/1 or 1/1. Nothing to count, nothing to show.
    bool HasProgress = true;
    int Count = 0, Need = 1;
    int NeedBefore = 0;  // of the mission before this one
};

}  // namespace Hotfix
