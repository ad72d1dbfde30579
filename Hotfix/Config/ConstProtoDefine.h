#pragma once

namespace Hotfix {

// The rows of `const_params`: the constants of the game's rules
struct ConstProtoDefine {
    enum : int {
        // Battle
        SKILL_ROUND_CT_COST = 1,  // action time that a turn without a command costs
        ANGER_ADD = 2,
        IDLE_TIME_INTERVAL = 4,
        SD_PARAM_ATK_TO_DAMAGE = 9,  // damage for 1000 of attack
        SD_PARAM_DEF = 10,
        SD_PARAM_SPD = 11,  // upper bound of a relative speed advantage
        SD_PARAM_CRT = 12,
        SD_PARAM_DEX = 13,
        SD_PARAM_INT = 14,
        SD_FLVL_ROLE_K = 15,
        SD_FLVL_ROLE_B = 16,
        SD_FLVL_EQUIP_K = 17,
        SD_FLVL_EQUIP_B = 18,
        SD_SPD_DISRUPT = 19,    // disturbance of the speeds at the start of a battle
        SD_ST_INIT_PARAM = 20,  // action time when the bar fills again
        SD_FLVL_SUMMON_K = 21,
        SD_FLVL_SUMMON_B = 22,
        SD_RELATE_LEVEL_1 = 23,
        SD_RELATE_LEVEL_2 = 24,
        SD_RELATE_LEVEL_3 = 25,
        SD_HP_INCREASE_VALUE = 26,
        SD_ATK_INCREASE_VALUE = 27,
        SD_DEF_INCREASE_VALUE = 28,
        SD_SPD_INCREASE_VALUE = 29,
        SD_CRT_INCREASE_VALUE = 30,
        SD_DEX_INCREASE_VALUE = 31,
        SD_INT_INCREASE_VALUE = 32,
        BREAK_RATE = 33,
        DEF_RATE_RANGE = 39,  // minimum, maximum
        CRT_RATE_RANGE = 40,  // minimum, maximum
        EV_RATE_RANGE = 41,   // minimum, maximum
        ATTACKED_COLOR = 44,
        ATTACKED_DURATION = 45,
        WAIT_ANIMATOR_PLAY_SPEED = 46,
        WAIT_DURATION = 47,
        CONST_DEAD_EFFECTID = 49,  // at the death of any unit but a boss
        CONST_DEAD_DELAY_MS = 50,
        CONST_BATTLE_SPEED_1 = 51,           // in thousandths
        CONST_BATTLE_SPEED_2 = 52,           // in thousandths
        CONST_MONSTER_DEAD_EFFECTID = 53,    // at the death of a boss
        CONST_BREAK_REDUCE_VALUE_STUN = 60,  // reduction of a boss's break gauge by each effect
        CONST_BREAK_REDUCE_VALUE_SILENCE = 61,
        CONST_BREAK_REDUCE_VALUE_PETRIFIED = 62,
        BATTLE_END_DELAY_TIME = 1057,  // in ms

        // Heroes, summoners and gear
        SUMMONER_MAX_STAR = 34,
        PET_MAX_NUM = 36,
        ROLE_PREVIEW_LEVEL = 111,
        EQUIP_STAR_OPEN = 1025,  // from this star on
        ROLE_STAR_LIMIT_STAR = 1031,
        ATTRIBUTION = 1041,  // attributes in display order

        // Levels and their tickets
        LEVEL_MAIN_START_LEVEL = 1011,
        LEVEL_MAIN_END_LEVEL = 1012,
        LEVEL_TOWER_START_LEVEL = 1013,
        LEVEL_TOWER_END_LEVEL = 1014,
        IDLE_REWARD_ADD_SECOND = 1015,
        BOSSCHALLENGE_REWARD_ADD_SECOND = 1016,
        TOWER_LEVEL_ENTERTIMES_UPPERLIMIT = 1017,
        TOWER_LEVEL_ENTERTIMES_ADDSPEED = 1018,  // seconds, tickets regained
        TOWER_LEVEL_ENTER_COSTTIMES = 1019,
        BOSS_LEVEL_ENTERTIMES_UPPERLIMIT = 1020,
        BOSS_LEVEL_ENTER_COSTTIMES = 1022,
        RESOURCE_LEVEL_ENTERTIMES_UPPERLIMIT = 1023,
        RESOURCE_LEVEL_ENTER_COSTTIMES = 1024,
        PLAY_MODEL_INDEX = 1026,  // level types in display order
        AP_PVE_ENTERTIMES_UPPERLIMIT = 1027,
        AP_PVE_ENTERTIMES_ADDSPEED = 1028,  // seconds, tickets regained
        AP_PVE_ENTER_COSTTIMES = 1029,
        GROUP_PVE_ENTER_COSTTIMES = 1030,  // item, count
        GROUP_PVE_RANK_LIST_UNTIL = 1033,
        LINE_OFF_TIME = 1056,  // in seconds

        // Friends and messages
        FRIEND_BOARD_RANK_INTERVAL = 1034,
        FRIEND_EXPLOR_INTERVAL_TIME = 1036,  // in seconds
        BATTLE_FRIEND_BOSS_COST = 1037,      // energy
        FRIEND_STRENGTH_EACH_REPLY = 1038,   // seconds for a point of energy
        FRIENDS_LIMIT = 1039,
        FRIEND_FORCE_LIMIT = 1040,
        FRIEND_SEND_MAIL_TOTAL = 1042,        // mails per day
        BOSS_DAMAGE_CONVERSION_SCORE = 1043,  // score for 100 damage
        GET_MESSAGE_DETAIL_INTERVAL = 1046,
        GET_MESSAGE_COUNT_STATE_INTERVAL = 1047,

        // Shops, tavern and purchases
        SHOP_MARKET = 1005,   // a shop
        SHOP_COMPOSE = 1006,  // a shop
        SHOP_PVE = 1032,      // a shop
        GOLD_SHOP_REFRESH_TIME = 1044,
        ACHIEVE_POINT = 1045,
        SHOP_LIST = 1048,                   // shops in tabs of one window
        BOUNTY_ORDINARY = 1049,             // an item
        BOUNTY_ADVANCED = 1050,             // an item
        BOUNTY_REFRESH_CONSUMPTION = 1051,  // item, count per bounty
        BOUNTY_MAXIMUM_TASK_PER_DAY = 1052,
        VIP_MAX_LEVEL = 1053,
        SHOP_FREE_LIMIT = 1054,
        LEVEL_REWARD_UNLOCKID = 1055,  // a purchase

        // Player
        PLAYER_PARAM_POWER = 116,
        NEW_PLAYER_ONLINE_GIFT = 118,     // minimum player level
        PLAYER_RANDOM_SURNAME = 1002,     // first and last row of surnames in player_random_name
        PLAYER_RANDOM_NAME = 1003,        // first and last row of given names
        PLAYER_NAME_LENGTH_LIMIT = 1007,  // minimum, maximum; non-ASCII characters count twice
    };
};

}  // namespace Hotfix
