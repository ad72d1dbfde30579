#pragma once

namespace Hotfix {

// item_proto.type. Determines where the bag keeps an item.
struct ItemTypeDefine {
    static constexpr int ITEM = 2;
    static constexpr int EQUIP = 4;
    static constexpr int TOKEN = 5;  // a currency
    static constexpr int PET = 7;    // a summoner
    static constexpr int ARTIFACT = 8;
    static constexpr int CHIP = 10;  // a fragment of a hero or an item
};

// item_proto.sub_type of items and fragments.
struct ItemSubTypeDefine {
    static constexpr int ITEM_ENCHANTMENT = 3;  // material for enchanting equipment
    static constexpr int ITEM_GIFT = 12;
    static constexpr int CHIP_ROLE = 20;
    static constexpr int CHIP_PET = 21;
    static constexpr int CHIP_ITEM = 22;
    static constexpr int CHIP_ARTIFACT = 23;
};

// Currencies, by their row of item_proto.
struct CurrencyDefine {
    static constexpr int Gold = 1010001;
    static constexpr int Diamond = 1010002;
    static constexpr int PlayerExp = 1010003;
    static constexpr int RoleExp = 1010004;
    static constexpr int TURNTABLEDRAW_SCORE = 1010006;
    static constexpr int PrizeDrawScore = 1010009;
    static constexpr int AchievePoint = 1010013;
    static constexpr int ApScore = 1010014;
    static constexpr int FriendHeart = 1020004;
    static constexpr int LotteryNormal = 1040001;
    static constexpr int LotterySupreme = 1040002;
    static constexpr int TURNTABLEDRAW_NORMAL_TICKET = 1040003;
    static constexpr int TURNTABLEDRAW_HIGH_TICKET = 1040004;
    static constexpr int RoleGrade = 1050007;

    // Returns true for currencies that lists of drops omit.
    static constexpr bool ItemFilter(int tid) { return tid == Gold || tid == Diamond || tid == RoleExp; }
};

struct CommonQuality {
    static constexpr int WHITE = 1;
    static constexpr int GREEN = 2;
    static constexpr int BLUE = 3;
    static constexpr int PURPLE = 4;
    static constexpr int ORANGE = 5;
    static constexpr int RED = 6;
};

}  // namespace Hotfix
