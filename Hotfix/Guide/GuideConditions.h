#pragma once

#include <string>

#include "Engine/Async/Task.h"

namespace Hotfix {

// Both throw std::invalid_argument for malformed conditions (ConditionHelper).

// Conditions for starting a guide.
struct GuideOpenConditionDefine {
    static constexpr int GUIDE_INDEX = 1;   // guide
    static constexpr int PLAYER_LEVEL = 2;  // level
    static constexpr int LEVEL_INDEX = 3;   // level id, level type
    static constexpr int CHECK_POINT = 4;   // GuideComponent::CheckPoint…
};
struct GuideOpenConditionHelper {
    static bool Decide(const std::string& condition);
    static bool CanExecute(int kind, const std::string& arguments);
};

// True while the guide has something left to teach. Some of these conditions ask the server.
struct GuideCompletionConditionDefine {
    static constexpr int LEVEL_INDEX_CHECK = 1;     // level id, level type: not passed
    static constexpr int PLAYER_LEVEL_CHECK = 2;    // level: not reached
    static constexpr int PRIZE_DRAW_CHECK = 3;      // draw card: a free draw is ready
    static constexpr int DIAMONDS_CHECK = 4;        // amount: owned
    static constexpr int NUMBER_OF_TEAM_CHECK = 5;  // team, count: has no more members
    static constexpr int HERO_LEVEL_CHECK = 6;      // place, level: the hero there hasn't reached it
    static constexpr int HERO_EQUIP_CHECK = 7;      // place: the hero there wears nothing
    static constexpr int ITEM_CHECK = 8;            // item, count: owned
    static constexpr int LOGIN_GIFT_CHECKT = 9;     // the next online gift can be taken
    static constexpr int IDLE_CHECK = 10;           // the player earns idle rewards
    static constexpr int SIGN_IN_CHECK = 11;        // today's sign-in is open
    static constexpr int SEVEN_SIGN_IN_CHECK = 12;  // position of the activity, from 1: a day can be taken
    static constexpr int AP_REWARD_CHECK = 13;      // 1: a season level, 2: a season mission can be taken
};
struct GuideCompletionConditionHelper {
    static Engine::Task<bool> AsyncDecide(std::string condition);
    static Engine::Task<bool> AsyncCanExecute(int kind, std::string arguments);
};

}  // namespace Hotfix
