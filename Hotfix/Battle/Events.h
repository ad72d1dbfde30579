#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

class BattleBuff;
class Creature;
class battle_result;
struct UIDmgStruct;

namespace EventIdType {

// Events of the battle that the client shows. They are raised synchronously, in the middle of the rules. The
// units, buffs and records belong to the battle; handlers must not change them.
inline constexpr Event<std::shared_ptr<const battle_result>> BATTLE_START{"BattleEvent"};
inline constexpr Event<> BATTLE_RESULT_SHOW{"BattleResultShow"};
inline constexpr Event<const UIDmgStruct*> SHOW_DMG{"ShowDmg"};
inline constexpr Event<Creature*> BATTLE_CREATURE_DEAD{"BattleCreatureDead"};
inline constexpr Event<Creature*, std::vector<int>> BOSS_PART_DEAD{"BossPartDead"};  // parts 1 to 7
inline constexpr Event<Creature*> BOSS_BREAK{"CreatureBreak"};
inline constexpr Event<Creature*> BOSS_BREAK_FIN{"CreatureBreakFin"};
inline constexpr Event<int> START_NEW_BIG_ROUND{"StartNewBigRound"};               // the number, from 1
inline constexpr Event<Creature*, int> START_NEW_ROLE_ROUND{"StartNewRoleRound"};  // the number of its turn
inline constexpr Event<Creature*, const BattleBuff*> BATTLE_BUFF_CHANGED{"BattleBuffChanged"};
inline constexpr Event<int, Creature*> USE_SKILL{"use_skill"};  // ultimate skills only
inline constexpr Event<int, Creature*> USE_SKILL_FINSH{"use_skill_Finsh"};

}  // namespace EventIdType
}  // namespace Hotfix
