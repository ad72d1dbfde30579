#pragma once

#include <algorithm>
#include <vector>

#include "Hotfix/Config/Rows/Battle.h"

namespace Hotfix {

class BattleBaseEffect;
class Creature;

struct BuffDefine {
    static constexpr int BUFF_TYPE_BUFF = 1;  // the only type that immune units accept
    static constexpr int BUFF_TYPE_DOT = 2;
    static constexpr int BUFF_TYPE_CONTROL = 3;  // not on bosses
    static constexpr int BUFF_TYPE_ATTR_CHANGE = 4;
    static constexpr int BUFF_TYPE_BOSS_CONTROL = 5;  // on bosses only

    static constexpr int REPLACE_TYPE_NOT = 0;
    static constexpr int REPLACE_TYPE_REPLACE_OLD = 1;
    static constexpr int REPLACE_TYPE_REPLACE_SHORT = 2;  // keeps both if the old one is shorter
    static constexpr int REPLACE_TYPE_ADD_DURATION = 3;
    static constexpr int REPLACE_TYPE_BOTH_STAY = 4;
};

// A status that lasts for some turns of its holder. Its effects do the work. The battle owns it until the
// end, even after the unit has lost it.
class BattleBuff {
public:
    BattleBuff(const buff_proto& row, Creature& holder, int round)
        : Row(row), Holder(holder), Duration(row.duration), AddRoundNum(round) {}

    int Buffid() const { return Row.Id; }
    bool UpdateRoundNum(int roundNum) const { return roundNum - AddRoundNum <= Duration; }
    // Counts the current turn, unless the buff was added in it.
    int TurnsLeft(int roundNum) const { return std::min(Duration, AddRoundNum + Duration + 1 - roundNum); }

    const buff_proto& Row;
    Creature& Holder;
    int Duration;           // in turns of its holder
    const int AddRoundNum;  // the holder's turn in which it was added
    bool IsDisposed = false;
    std::vector<BattleBaseEffect*> Effects;
};

}  // namespace Hotfix
