#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

class Body;
class battle_result;

namespace EventIdType {

inline constexpr Event<int, int> StartVorrim{"StartVorrim"};
inline constexpr Event<> EndVorrim{"EndVorrim"};
inline constexpr Event<bool> SET_AUTO_EXPLORE{"SetAutoExplore"};
inline constexpr Event<> STOP_MOVE{"StopMove"};
// The team's leader comes near a boss (0) or leaves (1). Further arguments: the boss and the leader.
inline constexpr Event<int, Body*, Body*> BOSS_INFO_WARNING{"BossInfoWarning"};
inline constexpr Event<int, Body*, Body*> BATTLE_START_WARNING{"BattleStartWarning"};
// The result of a level's battle.
inline constexpr Event<std::shared_ptr<const battle_result>> BATTLE_RESULT_HANDLE{"BattleResultHandle"};
inline constexpr Event<std::int64_t> BATTLE_END{"BattleEnd"};               // the battle's id
inline constexpr Event<std::function<void()>> AFTER_BATTLE{"AfterBattle"};  // called once it has been left
inline constexpr Event<> UI_BATTLE_RESULT_HIDE{"UIBattleResultHide"};
inline constexpr Event<> LOAD_IDLE_SCENE_FINISH{"loadIdleSceneFinish"};
inline constexpr Event<> IDLE_REFRESH{"IdleRefresh"};
inline constexpr Event<> CHANGE_BOSSCHALLENGE_IDLE_LEVEL{"ChangeBossChallenge_IdleLevel"};
inline constexpr Event<> UPDATE_TEAM{"UpdateTeam"};
inline constexpr Event<std::string, bool> UPDATE_TEAM_MEMBER{"UpdateTeamMember"};
inline constexpr WindowEvent<int, std::int64_t> PLAYER_LEVEL_TIMES_CHANGE{"PlayerLevelTimesChange"};

}  // namespace EventIdType
}  // namespace Hotfix
