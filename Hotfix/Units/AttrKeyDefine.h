#pragma once

#include <algorithm>

namespace Hotfix {

// The kind of record that a numeric store belongs to. Heroes, monsters and battle units are all ROLE.
struct NumericType {
    static constexpr int PLAYER = 1;
    static constexpr int ROLE = 2;
    static constexpr int ITEM = 3;
    static constexpr int SUMMONER = 4;
    static constexpr int LEVEL = 5;
};

// The numbers by which the server, the tables and the records name attributes. Each group is read in its own
// place only; some numbers appear in several.
struct AttrKeyDefine {
    // Of the player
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

    // Of units. Rates and chances are per mille.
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
    static constexpr int ARTIFACT = 1101;  // text: the sid of the worn artifact
    static constexpr int SUMMONER = 1102;  // text: the sid of the worn summoner

    // Of units in battles and windows
    static constexpr int HP = 5001;
    static constexpr int CT = 5002;
    static constexpr int ANGER = 5003;
    static constexpr int INIT_BREAK = 5005;
    static constexpr int BREAK = 5006;
    static constexpr int BREAK_RECOVERY = 5007;  // rounds until the break gauge is full again
    static constexpr int NAME = 5008;            // text
    static constexpr int PART_HP_START = 5110;   // + the boss part, 1 to 7
    static constexpr int PART_MAXHP_START = 5120;
    static constexpr int MAX_PART = 7;
    static constexpr int QUALITY = 5135;
    static constexpr int POS = 5140;       // other than 0: stands in a defending team
    static constexpr int LV_LIMIT = 5150;  // the level cap at the current star and grade

    // What a key had before its last change lies under its own number and this.
    static constexpr int LAST_VALUE_KEY_START = 20000;

    // Spent in the battle: stays when an effect that changed it ends.
    static constexpr bool IsRestored(int key) { return key != CT && key != ANGER; }
};

}  // namespace Hotfix
