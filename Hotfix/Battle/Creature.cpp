/*
 * Answers questions about a unit's parts and passes on changes of its attributes. A change goes to
 * the battle's watcher first and then, if it concerns health, to the unit's effects, which may
 * react to it.
 */
#include "Hotfix/Battle/Creature.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BossBreakComponent.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureHitComponent.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"
#include "Hotfix/Battle/CreatureStateComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

Creature::Creature(CreatureCreateData data) : made(std::move(data)) {}
Creature::~Creature() = default;

// In a part_hp entry, index 2 is the row and index 0 the part. The first entry of a row wins; 0
// means that there is none.
int Creature::FirstPartOf(int row) const {
    if (!made.Monster) return 0;
    for (const auto& part : made.Monster->part_hp) {
        if (At(part, 2) == row) return At(part, 0);
    }
    return 0;
}

bool Creature::HasPart(int part) const {
    return part != 0 && (FirstPartOf(BattleDefine::ROW_TYPE_FRONT) == part ||
                         FirstPartOf(BattleDefine::ROW_TYPE_BACK) == part);
}

// Part 0 and parts that lead neither row count as front.
int Creature::GetPartRowType(int part) const {
    if (part == 0 || FirstPartOf(BattleDefine::ROW_TYPE_FRONT) == part) return BattleDefine::ROW_TYPE_FRONT;
    return FirstPartOf(BattleDefine::ROW_TYPE_BACK) == part ? BattleDefine::ROW_TYPE_BACK
                                                            : BattleDefine::ROW_TYPE_FRONT;
}

// A dead unit also counts as having acted in this big round.
void Creature::Die() { isDead = ActionComplete = true; }

void Creature::OnChanged(int key, std::int64_t old) {
    // Attributes set before the unit joins a battle are not reported.
    if (!Battle || SId().empty()) return;
    Battle->Watcher.OnNumbers(*this, key, old);
    if (key == AttrKeyDefine::HP && Effects) Effects->OnHpChanged();
}

// Adds magnitudes, so both -50 and 50 raise the count by 50.
void Creature::Counts::Add(int damageType, std::int64_t value) {
    std::int64_t& count = damageType == BattleDefine::DMG_TYPE_CURE ? Cured : Dealt;
    count = Arithmetic::Add(count, value < 0 ? Arithmetic::Subtract<std::int64_t>(0, value) : value);
}

}  // namespace Hotfix
