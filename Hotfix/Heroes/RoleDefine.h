#pragma once

#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {

// The numbers of qualities, classes and elements in tables and messages, and lists of attributes by purpose.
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
    static constexpr int RACE_ARRAY[] = {0, 1, 2, 3, 4};  // 0: the tab with all elements

    // How a hero gains its next star.
    static constexpr int STAR_UP_TYPE_NONE = 0;
    static constexpr int STAR_UP_TYPE_FUSE = 1;
    static constexpr int STAR_UP_TYPE_AWAKEN = 2;

    using Key = AttrKeyDefine;
    static constexpr int ROLE_BASE_ATTR_LIST[] = {Key::MAX_HP, Key::ATK, Key::SPEED};
    static constexpr int BASE_SHOW_ATTR_LIST[] = {Key::MAX_HP, Key::ATK, Key::SPEED};
    // Attributes that count for fight power and that previews compute. The first three also have a rate.
    static constexpr int ROLE_FIGHT_ATTR_LIST[] = {
        Key::MAX_HP,    Key::ATK,          Key::SPEED,        Key::AC,          Key::AB,
        Key::CR,        Key::CD,           Key::EV,           Key::HIT,         Key::CRT_DMG_RATE,
        Key::HEAL_RATE, Key::BE_HEAL_RATE, Key::HP_SUCK_RATE, Key::REF_DMG_RATE};
    static constexpr int ADDITION_ATTR_LIST[] = {Key::MAX_HP_Add_PCT, Key::ATK_Add_PCT, Key::SPEED_ADD_PCT};
    // Attributes that previews copy from the hero, in addition to those.
    static constexpr int NEED_COPY_ATTR_LIST[] = {Key::LEVEL, Key::STAR,     Key::CLASS_ID,
                                                  Key::GRADE, Key::LV_LIMIT, Key::FIGHT_POWER};
};

}  // namespace Hotfix
