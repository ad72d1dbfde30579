#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

class BattleBuff;
class BattleConfig;
class Creature;
class FrameResult;
class StatusInfo;
struct UIDmgStruct;
class battle_result;

namespace EventIdType {

inline constexpr Event<BattleConfig*> BATTLE_START{"BattleEvent"};
inline constexpr Event<std::int64_t> BATTLE_END{"BattleEnd"};
inline constexpr Event<std::shared_ptr<const battle_result>> BATTLE_RESULT_HANDLE{"BattleResultHandle"};
inline constexpr Event<> BATTLE_RESULT_SHOW{"BattleResultShow"};
inline constexpr Event<int, Creature*, Creature*> BATTLE_START_WARNING{"BattleStartWarning"};
inline constexpr Event<int, Creature*, Creature*> BOSS_INFO_WARNING{"BossInfoWarning"};
inline constexpr Event<UIDmgStruct*> SHOW_DMG{"ShowDmg"};
inline constexpr Event<Creature*> BATTLE_CREATURE_DEAD{"BattleCreatureDead"};
inline constexpr Event<Creature*> BATTLE_CREATURE_DEAD_FIN{"BattleCreatureDeadFin"};
inline constexpr Event<Creature*, std::vector<int>> BOSS_PART_DEAD{"BossPartDead"};
inline constexpr Event<Creature*> BOSS_BREAK{"CreatureBreak"};
inline constexpr Event<Creature*> BOSS_BREAK_FIN{"CreatureBreakFin"};
inline constexpr Event<StatusInfo*> STATUS_CHANGED{"StatusChanged"};
inline constexpr Event<std::vector<FrameResult*>> DISPATCH_FRAME_RESULT{"DispatchFrameResult"};
inline constexpr Event<int> START_NEW_BIG_ROUND{"StartNewBigRound"};
inline constexpr Event<Creature*, int> START_NEW_ROLE_ROUND{"StartNewRoleRound"};
inline constexpr Event<Creature*, BattleBuff*> BATTLE_BUFF_CHANGED{"BattleBuffChanged"};
inline constexpr Event<int, Creature*> USE_SKILL{"use_skill"};
inline constexpr Event<int, Creature*> USE_SKILL_FINSH{"use_skill_Finsh"};
inline constexpr Event<> UI_BATTLE_RESULT_HIDE{"UIBattleResultHide"};

}  // namespace EventIdType
}  // namespace Hotfix
