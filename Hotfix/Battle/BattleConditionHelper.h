#pragma once

#include <string_view>
#include <vector>

namespace Hotfix {

class Creature;

// Decides when an effect triggers. Parses the `condition` column: "0(300)", "1(0,500)&3(20010)" (all must
// hold), or "3(20010)|0(500)" (any).
class BattleCondition {
public:
    static constexpr int CHANCE = 0;      // per mille; uses the random generator
    static constexpr int HP_RATE = 1;     // minimum and maximum, per mille of the maximum health
    static constexpr int DEAD_COUNT = 2;  // true if more units of the same side have died
    static constexpr int HAS_BUFF = 3;
    static constexpr int HAS_FLAG = 4;
    static constexpr int CLASS = 5;  // always false for bosses
    static constexpr int COUNT = 6;  // true this many times per battle

    // Logs an error if the text is invalid; the invalid part is never true.
    explicit BattleCondition(std::string_view text);

    // This changes the battle: it may use the random generator, or increase the counter of `key`. Parts after
    // the one that decides aren't evaluated.
    bool Decide(int key, Creature& unit) const { return parts.empty() || DecideParts(key, unit); }
    // Returns true if the result can change from true to false while nothing else in the battle changes.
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
