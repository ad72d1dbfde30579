#pragma once

#include <string_view>
#include <vector>

namespace Hotfix {

class Creature;

// When an effect triggers, as its row's `condition` says: "0(300)", all of "1(0,500)&3(20010)", or any of
// "3(20010)|0(500)".
class BattleCondition {
public:
    static constexpr int CHANCE = 0;      // per mille; draws
    static constexpr int HP_RATE = 1;     // from and to, per mille of the maximum
    static constexpr int DEAD_COUNT = 2;  // more of the unit's own side have died
    static constexpr int HAS_BUFF = 3;
    static constexpr int HAS_FLAG = 4;
    static constexpr int CLASS = 5;  // never of a boss
    static constexpr int COUNT = 6;  // holds so often in a battle

    // What can't be read never holds, with a line in the log.
    explicit BattleCondition(std::string_view text);

    // Asking is part of the battle: it may draw, and may count for the key. What the first parts decide is
    // not asked of the others.
    bool Decide(int key, Creature& unit) const { return parts.empty() || DecideParts(key, unit); }
    // Whether it can hold now and not a moment later, with nothing else changed.
    bool CanEnd() const;

private:
    struct Part {
        int kind, first, second;
    };
    static Part Parse(std::string_view text);
    static bool Holds(const Part& part, int key, Creature& unit);
    bool DecideParts(int key, Creature& unit) const;

    std::vector<Part> parts;
    bool any = false;
};

}  // namespace Hotfix
