#pragma once

#include "Hotfix/Battle/BattleWatcher.h"

namespace Hotfix {

// Raises the events of Events.h for the battle that the client shows. Changed attributes are reported to the
// numeric watchers, like those of any other unit.
class BattleEvents final : public BattleWatcher {
    void OnNumbers(Creature& unit, int key, std::int64_t old) override;
    void OnDamage(const UIDmgStruct& dmg) override;
    void OnBuffChanged(Creature& unit, const BattleBuff& buff) override;
    void OnDead(Creature& unit) override;
    void OnPartsDead(Creature& boss, const std::vector<int>& parts) override;
    void OnBreak(Creature& boss) override;
    void OnBreakFin(Creature& boss) override;
    void OnBigRound(int number) override;
    void OnRoleRound(Creature& unit, int number) override;
    void OnUseSkill(int skill, Creature& unit) override;
    void OnUseSkillFinish(int skill, Creature& unit) override;
};

}  // namespace Hotfix
