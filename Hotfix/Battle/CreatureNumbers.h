#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {

class Creature;

// The attributes of a unit by the keys of AttrKeyDefine, and the additions that effects make and take back.
// Values below 0 read as 0. The unit is notified of every change.
class CreatureNumbers {
public:
    explicit CreatureNumbers(Creature& unit) : unit(unit) {}
    CreatureNumbers(const CreatureNumbers&) = delete;

    std::int64_t GetByKey(int key) const {
        const std::int64_t* value = Find(key);
        return value ? std::max<std::int64_t>(0, *value) : 0;
    }
    // Does nothing if the value is the same as GetByKey returns.
    void Update(int key, std::int64_t value);
    // Sums below 0 become 0; the next addition starts from there.
    void AddValue(int key, std::int64_t value);

    // Stores the addition even if the value would fall below 0 and is therefore left unchanged.
    void UpdateAdd(int key, std::int64_t value);
    // Removes additions, given as [key, value, key, value …].
    void RemoveAddAttr(const std::vector<int>& addAttrList);

    // For the parts of a boss, 1 to 7. Other numbers stand for the unit itself.
    std::int64_t GetPartHp(int part) const { return GetByKey(GetPartKey(part)); }
    void UpdatePartHp(int part, std::int64_t value) { Update(GetPartKey(part), value); }
    std::int64_t GetPartMaxHp(int part) const { return GetByKey(AttrKeyDefine::PART_MAXHP_START + part); }
    // Returns the fraction of the maximum, NaN if that is 0.
    double GetPartHpPer(int part) const;
    double GetHpPer() const;

private:
    // Nearly all keys are in these two ranges, which are stored in an array because they are read very often.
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
