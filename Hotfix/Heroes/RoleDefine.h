#pragma once

#include "Hotfix/Heroes/AttrKeyDefine.h"

namespace Hotfix {

struct RoleDefine {
    static constexpr int QUALITY_NULL = -1;
    static constexpr int QUALITY_C = 2;
    static constexpr int QUALITY_B = 3;
    static constexpr int QUALITY_A = 4;
    static constexpr int QUALITY_S = 5;
    static constexpr int QUALITY_SS = 6;
    static constexpr int QUALITY_SSS = 7;

    static constexpr int CLASS_WARRIOR = 1;
    static constexpr int CLASS_MAGE = 2;
    static constexpr int CLASS_PRIEST = 3;
    static constexpr int CLASS_ARROW = 4;
    static constexpr int CLASS_ROGUE = 5;
    static constexpr int CLASS_KNIGHT = 6;
    static constexpr int CLASS_FORGER = 7;
    static constexpr int CLASS_TRAINER = 8;

    static constexpr int Element_All = 0;
    static constexpr int Element_Earth = 1;
    static constexpr int Element_Water = 2;
    static constexpr int Element_Wind = 3;
    static constexpr int Element_Fire = 4;
    static constexpr int MAX_Element_ID = 4;
    static constexpr int RACE_LIST[] = {1, 2, 3, 4};
    static constexpr int RACE_ARRAY[] = {0, 1, 2, 3, 4};  // with the tab of all

    // How a hero reaches its next star
    static constexpr int STAR_UP_TYPE_NONE = 0;
    static constexpr int STAR_UP_TYPE_FUSE = 1;
    static constexpr int STAR_UP_TYPE_AWAKEN = 2;

    static constexpr int ROLE_BASE_ATTR_LIST[] = {10, 20, 30};
    static constexpr int BASE_SHOW_ATTR_LIST[] = {10, 20, 30};
    // What fight power counts and previews compute. The first three also grow by a rate of their own.
    static constexpr int ROLE_FIGHT_ATTR_LIST[] = {10, 20, 30,  40,  50,  60,  70,
                                                   80, 90, 100, 110, 120, 130, 140};
    static constexpr int ADDITION_ATTR_LIST[] = {11, 21, 31};
    // What a preview takes over from the hero besides those.
    static constexpr int NEED_COPY_ATTR_LIST[] = {1, 3, 4, 6, 5150, 2};
};

}  // namespace Hotfix
