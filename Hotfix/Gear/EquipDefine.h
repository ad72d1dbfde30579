#pragma once

namespace Hotfix {

// The parts of the body for equipment: item_proto.sub_type.
struct EquipDefine {
    static constexpr int PART_HEAD = 1;
    static constexpr int PART_CHEST = 2;
    static constexpr int PART_PANTS = 3;
    static constexpr int PART_BOOTS = 4;
    static constexpr int PART_WEAPON = 5;
    static constexpr int PART_ARRAY[] = {1, 2, 3, 4, 5};  // in display order
};

}  // namespace Hotfix
