/*
 * Turns the rules' reports about a battle into events, so that the rules needn't know who displays
 * them. The overrides hand their arguments to Raise, which runs the event and logs what a handler
 * throws instead of passing it on. Damage and new turns also go to the development menu through
 * Note. Where an event carries a unit, a buff or a damage record, it is a pointer to the caller's
 * object, not a copy.
 */
#include "Hotfix/Battle/BattleEvents.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleRecords.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Core/Game.h"
#include "Model/UI/CheatMenu.h"

namespace Hotfix {

namespace {
// Exceptions in event handlers (windows) must not interrupt the rules.
template <class... A, class... B>
void Raise(const Event<A...>& event, const B&... arguments) {
    try {
        Game::EventSystem().Run(event, arguments...);
    } catch (...) {
        Engine::LogCaught("A handler of a battle event failed");
    }
}

// Writes to the battle log of the development menu, which has one page per turn.
void Note(const std::string& line) {
    if (auto* menu = Model::CheatMenu::InstanceOrNone()) menu->AddRoundLog(line);
}
}  // namespace

void BattleEvents::OnNumbers(Creature& unit, int key, std::int64_t old) {
    // Carries only the old value; a handler that needs the new one must look it up by sid and key.
    Raise(EventIdType::NumbericChange, NumericType::ROLE, unit.SId(), key, old);
}
void BattleEvents::OnDamage(const UIDmgStruct& dmg) {
    // The sign is turned for the log: a Damage of 250 appears as -250. The HP shown is the value
    // at the time of this call.
    Note(dmg.Target->SId() + ": " + std::to_string(-dmg.Damage) + " (" + std::to_string(dmg.type) + "), " +
         std::to_string(dmg.Target->Data.GetByKey(AttrKeyDefine::HP)) + " left");
    Raise(EventIdType::SHOW_DMG, &dmg);
}
void BattleEvents::OnBuffChanged(Creature& unit, const BattleBuff& buff) {
    Raise(EventIdType::BATTLE_BUFF_CHANGED, &unit, &buff);
}
void BattleEvents::OnDead(Creature& unit) { Raise(EventIdType::BATTLE_CREATURE_DEAD, &unit); }
void BattleEvents::OnPartsDead(Creature& boss, const std::vector<int>& parts) {
    Raise(EventIdType::BOSS_PART_DEAD, &boss, parts);
}
void BattleEvents::OnBreak(Creature& boss) { Raise(EventIdType::BOSS_BREAK, &boss); }
void BattleEvents::OnBreakFin(Creature& boss) { Raise(EventIdType::BOSS_BREAK_FIN, &boss); }
void BattleEvents::OnBigRound(int number) { Raise(EventIdType::START_NEW_BIG_ROUND, number); }
void BattleEvents::OnRoleRound(Creature& unit, int number) {
    // The page must be opened before Note writes, or the line would land on the page of the
    // previous turn.
    if (auto* menu = Model::CheatMenu::InstanceOrNone()) menu->StartNewPage();
    Note(unit.SId() + ", turn " + std::to_string(number) + ", random " +
         std::to_string(unit.Battle->RandomState()));
    Raise(EventIdType::START_NEW_ROLE_ROUND, &unit, number);
}
void BattleEvents::OnUseSkill(int skill, Creature& unit) { Raise(EventIdType::USE_SKILL, skill, &unit); }
void BattleEvents::OnUseSkillFinish(int skill, Creature& unit) {
    Raise(EventIdType::USE_SKILL_FINSH, skill, &unit);
}

}  // namespace Hotfix
