#pragma once

#include <algorithm>

namespace Hotfix {

// The kind of record that attributes belong to. ROLE stands for heroes, monsters and battle units.
struct NumericType {
    static constexpr int PLAYER = 1;
    static constexpr int ROLE = 2;
    static constexpr int ITEM = 3;
    static constexpr int SUMMONER = 4;
    static constexpr int LEVEL = 5;
};

// The keys of attributes in messages, tables and records. Each group is used for its own kind of record; the
// same number may appear in several groups.
struct AttrKeyDefine {
    // For the player.
    static constexpr int PLAYER_LEVEL = 1;
    static constexpr int PLAYER_EXP = 2;
    static constexpr int PLAYER_PRIZE_GIFT_LEVEL = 3;
    static constexpr int BP_LEVEL = 4;
    static constexpr int BP_EXP = 5;
    static constexpr int VIP_LEVEL = 6;
    static constexpr int VIP_EXP = 7;

    // The player's timed counters
    static constexpr int FRIEND_GIFT_GET_TIME = 1;
    static constexpr int FRIEND_GIFT_GIVE_TIME = 2;
    static constexpr int FRIEND_SEND_MAIL_TIME = 3;
    static constexpr int PLAYER_VIP_DAILY_REWARD = 4;

    // For units. Rates and chances are per mille.
    static constexpr int LEVEL = 1;
    static constexpr int FIGHT_POWER = 2;
    static constexpr int STAR = 3;
    static constexpr int CLASS_ID = 4;
    static constexpr int GRADE = 6;
    static constexpr int MAX_HP = 10;
    static constexpr int MAX_HP_Add_PCT = 11;
    static constexpr int ATK = 20;
    static constexpr int ATK_Add_PCT = 21;
    static constexpr int SPEED = 30;
    static constexpr int SPEED_ADD_PCT = 31;
    static constexpr int AC = 40;  // against the attacker's AB
    static constexpr int AB = 50;  // armour break
    static constexpr int CR = 60;  // critical hits, against the target's CD
    static constexpr int CD = 70;  // critical resistance
    static constexpr int EV = 80;  // evasion, against the attacker's HIT
    static constexpr int HIT = 90;
    static constexpr int CRT_DMG_RATE = 100;
    static constexpr int HEAL_RATE = 110;
    static constexpr int BE_HEAL_RATE = 120;
    static constexpr int HP_SUCK_RATE = 130;
    static constexpr int REF_DMG_RATE = 140;
    static constexpr int ANGER_MAX = 150;
    static constexpr int CT_MAX = 160;  // action time
    static constexpr int INIT_ANGER = 170;
    static constexpr int DECR_EARTH = 210;  // less damage from this element
    static constexpr int DECR_WATER = 220;
    static constexpr int DECR_WIND = 230;
    static constexpr int DECR_FIRE = 240;
    static constexpr int ELE = 300;
    static constexpr int TID = 1002;
    static constexpr int ARTIFACT = 1101;  // a string: the sid of the equipped artifact
    static constexpr int SUMMONER = 1102;  // a string: the sid of the equipped summoner

    // For units in battles and windows.
    static constexpr int HP = 5001;
    static constexpr int CT = 5002;
    static constexpr int ANGER = 5003;
    static constexpr int INIT_BREAK = 5005;
    static constexpr int BREAK = 5006;
    static constexpr int BREAK_RECOVERY = 5007;  // rounds until the break bar is full again
    static constexpr int NAME = 5008;            // a string
    static constexpr int PART_HP_START = 5110;   // + the boss part, 1 to 7
    static constexpr int PART_MAXHP_START = 5120;
    static constexpr int MAX_PART = 7;
    static constexpr int QUALITY = 5135;
    static constexpr int POS = 5140;       // not 0: in a defending team
    static constexpr int LV_LIMIT = 5150;  // maximum level at the current star and grade

    // Added to a key, gives the key of its previous value.
    static constexpr int LAST_VALUE_KEY_START = 20000;

    // Returns false for keys that keep their changes when the effect that caused them ends.
    static constexpr bool IsRestored(int key) { return key != CT && key != ANGER; }
};

}  // namespace Hotfix
