/*
 * Computes attributes from the tables and the arguments alone: a piece's base value plus its
 * growth by level, then the enchantment, and separately the bonuses of suits.
 */
#include "Hotfix/Gear/GearRules.h"

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

using namespace Arithmetic;

int GearRules::BaseValue(int tid, int attrId, int level) const {
    const auto& equip = tables.GetOrEmpty<equip_proto>(tid);
    const auto* base = FindRow(equip.delta_attr, attrId);
    // Growth is found by the piece's strengthen group and level together.
    const auto& growth = tables.GetOrEmpty<equip_level>(JoinKey(equip.equip_strengthen, level)).groth_value;
    return Add(base ? At(*base, 1) : 0, ToInt(SumOf(growth, attrId)));
}

GearRules::Attributes GearRules::FinalAttrs(int tid, int level, const Attributes& enchantment) const {
    Attributes all;
    const auto add = [&all](int key, std::int64_t value) { all.Set(key, Add(all.Get(key), value)); };
    // Only attributes in the piece's own row are visited, so growth of any other attribute doesn't
    // count.
    for (const auto& row : tables.GetOrEmpty<equip_proto>(tid).delta_attr) {
        const int value = BaseValue(tid, At(row, 0), level);
        if (value != 0) add(At(row, 0), value);
    }
    for (const int key : enchantment.Keys()) {
        // Enchantment values of zero or less are left out.
        if (enchantment.Get(key) > 0) add(key, enchantment.Get(key));
    }
    return all;
}

Model::ListMap<int, RowList> GearRules::SuitAttrs(const std::vector<int>& wornTids) const {
    Model::ListMap<int, int> counts;
    for (const int tid : wornTids) {
        const int suit = tables.GetOrEmpty<equip_proto>(tid).equip_suit;
        if (suit > 0) counts.Set(suit, counts.Get(suit) + 1);
    }
    Model::ListMap<int, RowList> all;
    for (const int suit : counts.Keys()) {
        const auto& row = tables.GetOrEmpty<equip_suit>(suit);
        RowList bonuses;
        int pieces = 0;
        for (const RowList* tier : {&row.property_id1, &row.property_id2, &row.property_id3,
                                    &row.property_id4, &row.property_id5}) {
            // Tier n needs n pieces, and the tiers add up: with 3 pieces the first three are
            // appended, and the fourth stops the loop as 3 < 4.
            if (counts.Get(suit) < ++pieces) break;
            bonuses.insert(bonuses.end(), tier->begin(), tier->end());
        }
        all.Add(suit, std::move(bonuses));
    }
    return all;
}

}  // namespace Hotfix
