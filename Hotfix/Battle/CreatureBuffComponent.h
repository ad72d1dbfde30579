#pragma once

#include <vector>

#include "Hotfix/Battle/BattleBuff.h"

namespace Hotfix {

// The buffs on one unit, in the order in which they came.
class CreatureBuffComponent {
public:
    explicit CreatureBuffComponent(Creature& unit) : creature(unit) {}

    // The buff that is now in effect for this id: the new one, or the one that keeps its place. None when the
    // chance or the unit refuses it. Always draws once, unless the unit is dead or the tables lack the id.
    // Some effects work without a caster.
    BattleBuff* AddBuff(int buffid, Creature* caster);
    void RemoveBuff(BattleBuff& buff);
    void RemoveBuffs(int type);
    // At the start of the unit's turn.
    void UpdateRound(int roundNum);

    bool HasBuff(int buffid) const;
    bool HasBuffWithFlag(int buffflag) const;
    const std::vector<BattleBuff*>& GetBuffList() const { return buffList; }

private:
    bool CanAdd(const buff_proto& row);
    bool HasRoom();
    bool TakesType(int type) const;
    BattleBuff* Create(const buff_proto& row, Creature* caster);

    Creature& creature;
    std::vector<BattleBuff*> buffList;
    bool hasBeenFull = false;
};

}  // namespace Hotfix
