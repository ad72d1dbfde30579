#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr Event<int, int> StartVorrim{"StartVorrim"};
inline constexpr Event<> EndVorrim{"EndVorrim"};
inline constexpr Event<bool> SET_AUTO_EXPLORE{"SetAutoExplore"};
inline constexpr Event<> STOP_MOVE{"StopMove"};
inline constexpr Event<> LOAD_IDLE_SCENE_FINISH{"loadIdleSceneFinish"};
inline constexpr Event<> IDLE_REFRESH{"IdleRefresh"};
inline constexpr Event<> CHANGE_BOSSCHALLENGE_IDLE_LEVEL{"ChangeBossChallenge_IdleLevel"};
inline constexpr Event<> UPDATE_TEAM{"UpdateTeam"};
inline constexpr Event<std::string, bool> UPDATE_TEAM_MEMBER{"UpdateTeamMember"};
inline constexpr WindowEvent<int, std::int64_t> PLAYER_LEVEL_TIMES_CHANGE{"PlayerLevelTimesChange"};

}  // namespace EventIdType
}  // namespace Hotfix
