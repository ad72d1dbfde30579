/*
 * Changes a unit's attributes and keeps a record of the additions that can be taken back. Changes
 * go through Update, which compares the value as GetByKey reads it, stores the new one and then
 * notifies the unit.
 */
#include "Hotfix/Battle/CreatureNumbers.h"

#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Units/BattleDefine.h"

namespace Hotfix {

using namespace Arithmetic;

// Creates a missing key with 0. Use the reference at once, because a later insertion into others
// can invalidate it.
std::int64_t& CreatureNumbers::Place(int key) {
    if (const auto* found = Find(key)) return const_cast<std::int64_t&>(*found);
    return others.emplace_back(key, 0).second;
}

void CreatureNumbers::Update(int key, std::int64_t value) {
    const std::int64_t old = GetByKey(key);
    if (value == old) return;
    Place(key) = value;
    unit.OnChanged(key, old);
}

void CreatureNumbers::AddValue(int key, std::int64_t value) {
    const std::int64_t current = GetByKey(key);
    // If neither number is positive, 0 is passed, so an attribute that already reads as 0 causes
    // no notification.
    Update(key, value > 0 || current > 0 ? Add(current, value) : 0);
}

void CreatureNumbers::UpdateAdd(int key, std::int64_t value) {
    const auto found = std::ranges::find(additions, key, &std::pair<int, std::int64_t>::first);
    auto& addition = found == additions.end() ? additions.emplace_back(key, 0) : *found;
    addition.second = Add(addition.second, value);
    const std::int64_t sum = Add(GetByKey(key), value);
    if (sum >= 0) Update(key, sum);
}

// Takes back the whole recorded sum of a key and doesn't read the values in the list: after
// additions of 10 and 5, one call subtracts 15. A key that isn't restored keeps its value and its
// record.
void CreatureNumbers::RemoveAddAttr(const std::vector<int>& addAttrList) {
    for (std::size_t i = 0; i < addAttrList.size(); i += 2) {
        const int key = addAttrList[i];
        const auto found = std::ranges::find(additions, key, &std::pair<int, std::int64_t>::first);
        if (found == additions.end() || !AttrKeyDefine::IsRestored(key)) continue;
        Update(key, Subtract(GetByKey(key), found->second));
        std::erase_if(additions, [key](const auto& each) { return each.first == key; });
    }
}

int CreatureNumbers::GetPartKey(int part) {
    return BattleDefine::IsPart(part) ? AttrKeyDefine::PART_HP_START + part : AttrKeyDefine::HP;
}

double CreatureNumbers::GetPartHpPer(int part) const {
    return static_cast<double>(GetPartHp(part)) / static_cast<double>(GetPartMaxHp(part));
}

double CreatureNumbers::GetHpPer() const {
    // Converted before dividing, since integer division would drop the fraction.
    return static_cast<double>(GetByKey(AttrKeyDefine::HP)) /
           static_cast<double>(GetByKey(AttrKeyDefine::MAX_HP));
}

}  // namespace Hotfix
