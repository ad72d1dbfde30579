#pragma once

#include <vector>

#include "Hotfix/Battle/BattleBuff.h"

namespace Hotfix {

// The buffs of one unit, in the order in which they were added.
class CreatureBuffComponent {
public:
    explicit CreatureBuffComponent(Creature& unit) : creature(unit) {}

    // Returns the buff that is now active for this id: the new one, or an old one that stays. Returns null if
    // the chance fails or the unit doesn't accept it. Draws exactly one random number, unless the unit is
    // dead or the tables lack the id. Not all effects need a caster.
    BattleBuff* AddBuff(int buffid, Creature* caster);
    void RemoveBuff(BattleBuff& buff);
    void RemoveBuffs(int type);
    // Removes expired buffs. Called at the start of the unit's turn.
    void UpdateRound(int roundNum);

    bool HasBuff(int buffid) const;
    bool HasBuffWithFlag(int buffflag) const;
    const std::vector<BattleBuff*>& GetBuffList() const { return buffList; }

private:
    bool CanAdd(const buff_proto& row);
    bool HasRoom();
    bool AcceptsType(int type) const;
    BattleBuff* Create(const buff_proto& row, Creature* caster);

    Creature& creature;
    std::vector<BattleBuff*> buffList;
    bool hasBeenFull = false;
};

}  // namespace Hotfix
