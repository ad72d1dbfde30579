#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {

class Creature;

// The numbers of a battle's unit by the keys of AttrKeyDefine, with a layer of additions on top that effects
// make and take back. Read values are never below 0. The unit hears of every change.
class CreatureNumbers {
public:
    explicit CreatureNumbers(Creature& unit) : unit(unit) {}
    CreatureNumbers(const CreatureNumbers&) = delete;

    std::int64_t GetByKey(int key) const {
        const std::int64_t* value = Find(key);
        return value ? std::max<std::int64_t>(0, *value) : 0;
    }
    // A value that reads as before changes nothing.
    void Update(int key, std::int64_t value);
    // A sum below 0 reads 0, as every value does, and the next addition starts from there.
    void AddValue(int key, std::int64_t value);

    // Remembers the addition also where it would bring the value below 0 and so leaves it alone.
    void UpdateAdd(int key, std::int64_t value);
    // What was added, in the form [key, value, key, value …].
    void RemoveAddAttr(const std::vector<int>& addAttrList);

    // Of a boss' parts, 1 to 7. Any other number means the unit itself.
    std::int64_t GetPartHp(int part) const { return GetByKey(GetPartKey(part)); }
    void UpdatePartHp(int part, std::int64_t value) { Update(GetPartKey(part), value); }
    std::int64_t GetPartMaxHp(int part) const { return GetByKey(AttrKeyDefine::PART_MAXHP_START + part); }
    // Shares of the maximum; no number when that is 0.
    double GetPartHpPer(int part) const;
    double GetHpPer() const;

private:
    // Nearly all keys are in two ranges, which rules read all the time.
    static constexpr int LowKeys = 301;
    static constexpr int FirstHighKey = 5001;
    static constexpr int HighKeys = 150;

    static int GetPartKey(int part);
    static int PlaceOf(int key);
    const std::int64_t* Find(int key) const;
    std::int64_t& Place(int key);

    Creature& unit;
    std::array<std::int64_t, LowKeys + HighKeys> values{};
    std::vector<std::pair<int, std::int64_t>> others;
    std::vector<std::pair<int, std::int64_t>> additions;
};

inline int CreatureNumbers::PlaceOf(int key) {
    if (key >= 0 && key < LowKeys) return key;
    const bool high = key >= FirstHighKey && key < FirstHighKey + HighKeys;
    return high ? key - FirstHighKey + LowKeys : -1;
}

inline const std::int64_t* CreatureNumbers::Find(int key) const {
    if (const int place = PlaceOf(key); place >= 0) return &values[static_cast<std::size_t>(place)];
    const auto found = std::ranges::find(others, key, &std::pair<int, std::int64_t>::first);
    return found == others.end() ? nullptr : &found->second;
}

}  // namespace Hotfix
