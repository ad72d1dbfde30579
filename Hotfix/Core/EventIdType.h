#pragma once

#include <string_view>

// Events of the game logic, with the types of their arguments. The host can raise them too, with at most
// three.
namespace Hotfix {

struct EventIdType {
    // Start, connection and windows
    static constexpr std::string_view InitSceneStart = "InitSceneStart";
    static constexpr std::string_view InitSceneFinish = "InitSceneFinish";
    static constexpr std::string_view AUTO_LOGIN_FINISH = "auto_login_finish";
    static constexpr std::string_view LockScreen = "LockScreen";  // bool
    static constexpr std::string_view ON_RECONNECTED = "OnReconnected";
    static constexpr std::string_view ShowSystemTips = "ShowSystemTips";  // text (the tip)
    static constexpr std::string_view PlaySound = "PlaySound";            // int (sound id)
    static constexpr std::string_view ATLAS_LOADED = "atlas_loaded";      // sprite atlas of the engine
    static constexpr std::string_view CHECK_UI_WAITING_QUEUE = "CheckUIWaitingQueue";
    static constexpr std::string_view UI_SHOW = "UIShowEvent";               // text (window name)
    static constexpr std::string_view UI_ASYNCLOAD = "UIAsyncload";          // text (window name)
    static constexpr std::string_view UI_HIDE = "UIHideEvent";               // text (window name)
    static constexpr std::string_view UI_SHOW_ANIM_OVER = "UIShowAnimOver";  // text (window name)

    // Player, items and heroes
    static constexpr std::string_view NumbericChange = "NumbericChange";            // int, text, int, long
    static constexpr std::string_view BaseDataChange = "BaseDataChange";            // BaseData, int, long
    static constexpr std::string_view PLAYER_LEVEL_CHANGE = "PLAYER_LEVEL_CHANGE";  // long, long
    static constexpr std::string_view NEW_SYSTEM_OPEN = "new_sys_open";             // list of int
    static constexpr std::string_view ITEM_DATA_ADD = "ItemDataAdd";                // int
    static constexpr std::string_view UPDATE_ROLE_GRADE = "UpdateRoleGrade";        // text
    static constexpr std::string_view UPDATE_ROLE_SKILL = "UpdateRoleSkill";        // text

    // Battle
    static constexpr std::string_view BATTLE_START = "BattleEvent";                 // BattleConfig
    static constexpr std::string_view BATTLE_END = "BattleEnd";                     // long
    static constexpr std::string_view BATTLE_RESULT_HANDLE = "BattleResultHandle";  // battle_result
    static constexpr std::string_view BATTLE_RESULT_SHOW = "BattleResultShow";
    static constexpr std::string_view BATTLE_START_WARNING = "BattleStartWarning";  // int, Creature, Creature
    static constexpr std::string_view BOSS_INFO_WARNING = "BossInfoWarning";        // int, Creature, Creature
    static constexpr std::string_view SHOW_DMG = "ShowDmg";                         // UIDmgStruct
    static constexpr std::string_view BATTLE_CREATURE_DEAD = "BattleCreatureDead";  // Creature
    static constexpr std::string_view BATTLE_CREATURE_DEAD_FIN = "BattleCreatureDeadFin";  // Creature
    static constexpr std::string_view BOSS_PART_DEAD = "BossPartDead";                // Creature, list of int
    static constexpr std::string_view BOSS_BREAK = "CreatureBreak";                   // Creature
    static constexpr std::string_view BOSS_BREAK_FIN = "CreatureBreakFin";            // Creature
    static constexpr std::string_view STATUS_CHANGED = "StatusChanged";               // StatusInfo
    static constexpr std::string_view DISPATCH_FRAME_RESULT = "DispatchFrameResult";  // list of FrameResult
    static constexpr std::string_view START_NEW_BIG_ROUND = "StartNewBigRound";       // int
    static constexpr std::string_view START_NEW_ROLE_ROUND = "StartNewRoleRound";     // Creature, int
    static constexpr std::string_view BATTLE_BUFF_CHANGED = "BattleBuffChanged";      // Creature, BattleBuff
    static constexpr std::string_view USE_SKILL = "use_skill";                        // int, Creature
    static constexpr std::string_view USE_SKILL_FINSH = "use_skill_Finsh";            // int, Creature

    // Adventure, exploration scene and teams
    static constexpr std::string_view StartVorrim = "StartVorrim";  // int, int
    static constexpr std::string_view EndVorrim = "EndVorrim";
    static constexpr std::string_view SET_AUTO_EXPLORE = "SetAutoExplore";  // bool
    static constexpr std::string_view STOP_MOVE = "StopMove";
    static constexpr std::string_view LOAD_IDLE_SCENE_FINISH = "loadIdleSceneFinish";
    static constexpr std::string_view IDLE_REFRESH = "IdleRefresh";
    static constexpr std::string_view CHANGE_BOSSCHALLENGE_IDLE_LEVEL = "ChangeBossChallenge_IdleLevel";
    static constexpr std::string_view PVE_NODE_STATE_CHANGE = "pve_node_state_change";  // list of PveMapNode
    static constexpr std::string_view PVE_NODE_TRIGGERED = "pve_node_triggered";        // PveMapNode
    static constexpr std::string_view UPDATE_TEAM_MEMBER = "UpdateTeamMember";          // text, bool
    static constexpr std::string_view UI_BATTLE_RESULT_HIDE = "UIBattleResultHide";

    // Missions, season pass, shops and turntable
    static constexpr std::string_view TASK_UPDATE_DATA = "task_update_data";  // int
    static constexpr std::string_view ACHIEVEMENT_UPDATE_POINTS = "achievement_update_points";
    static constexpr std::string_view ACHIEVEMENT_UPDATE_REWARD = "achievement_update_reward";  // int
    static constexpr std::string_view ACHIEVEMENT_UPDATE_MISSION_REWARD =
        "achievement_update_mission_reward";  // int
    static constexpr std::string_view AP_DATA_UPDATE = "Ap_Data_Update";
    static constexpr std::string_view Ap_Score_Change = "Ap_Score_Change";                  // bool, int
    static constexpr std::string_view Ap_Mission_Update = "Ap_Mission_Update";              // int
    static constexpr std::string_view Ap_Score_Reward_Collect = "Ap_Score_Reward_Collect";  // int
    static constexpr std::string_view UPDATE_SHOP_DATA = "update_shop_data";                // ShopData
    static constexpr std::string_view UPDATE_SHOPITEM_DATA = "update_shopitem_data";        // ShopItemData
    static constexpr std::string_view UPDATE_GOLDSHOPITEM_DATA = "update_goldshopitem_data";
    static constexpr std::string_view TURNTABLE_DRAW_UPDATEDATA = "TurntableDraw_UpdateData";
    static constexpr std::string_view TURNTABLE_DRAW_RESULT =
        "Turntable_Draw_Result";  // int, int, list of reward_info
    static constexpr std::string_view TURNTABLE_DRAW_REFRESH = "Turntable_Draw_Refresh";
    static constexpr std::string_view TURNTABLE_DRAW_UPDATELOG =
        "TurntableDraw_UpdateLog";  // list of TurntableLogData

    // Social
    static constexpr std::string_view UPDATE_MAIL = "UpdateMail";
    static constexpr std::string_view HERO_COMMENT_UPDATE_LIKE_STATE = "HeroCommentUpdateLikeState";  // text
    static constexpr std::string_view GUIDE_PASS = "GuidePassEvent";    // list of text
    static constexpr std::string_view GUIDE_SHOW_UI = "Guide_Show_UI";  // list of text
    static constexpr std::string_view GUIDE_UI_BUTTON_INTERACTABLE =
        "Guide_UI_Button_Interactable";  // list of text
    static constexpr std::string_view GUIDE_UI_BUTTON_UNTERACTABLE =
        "Guide_UI_Button_Unteractable";  // list of text
    static constexpr std::string_view GUIDE_UI_CHANGE_TEAM_POSITION =
        "Guide_UI_Change_Team_Position";  // list of text
    static constexpr std::string_view GUIDE_CREATE_UI_EFFECT_TYPE_S2E =
        "Guide_Create_UI_Effect_Type_S2E";  // list of text
    static constexpr std::string_view GUIDE_CREATE_UI_EFFECT_TYPE_DEFAULT =
        "Guide_Create_UI_Effect_Type_Default";  // list of text
    static constexpr std::string_view GUIDE_CREATE_UI_EFFECT_TYPE_BUBBLE =
        "Guide_Create_UI_Effect_Type_Bubble";                                             // list of text
    static constexpr std::string_view GUIDE_DELETE_UI_EFFECT = "Guide_Delete_UI_Effect";  // list of text

    // Raised for whoever may listen one day
    static constexpr std::string_view UPDATE_TEAM = "UpdateTeam";
    static constexpr std::string_view UPDATE_ROLE_ATTR_BY_EQUIP = "UpdateRoleAttrByEquip";  // text

    // Keys of the bus on which windows hear that something changed (UIEventComponent), never raised as
    // events.
    static constexpr std::string_view UPDATE_PLAYER_NAME = "UpdatePlayerName";
    static constexpr std::string_view UPDATE_PLAYER_HEAD = "UpdatePlayerHead";
    static constexpr std::string_view UPDATE_PLAYER_INFO = "UpdatePlayerInfo";
    static constexpr std::string_view PLAYER_ATTR_CHANGE = "PLAYER_ATTR_CHANGE";
    static constexpr std::string_view PLAYER_LEVEL_TIMES_CHANGE = "PlayerLevelTimesChange";
    static constexpr std::string_view UPDATE_ROLE = "UpdateRole";
    static constexpr std::string_view UPDATE_ROLE_LEVEL = "UpdateRoleLevel";
    static constexpr std::string_view UPDATE_ROLE_STAR = "UpdateRoleStar";
    static constexpr std::string_view ROLE_SIMULATE_LEVEL_UP = "Role_Simulate_LevelUp";
    static constexpr std::string_view ROLE_EQUIP_CHANGE = "role_equip_change";
    static constexpr std::string_view CURRENCY_DATA_CHANGE = "CurrencyDataChange";
    static constexpr std::string_view ITEM_DATA_CHANGE = "ItemDataChange";
    static constexpr std::string_view BAG_ITEM_CHANGE = "bagItemChange";
    static constexpr std::string_view CHIP_DATA_CHANGE = "ChipDataChange";
    static constexpr std::string_view EQUIP_DATA_CHANGE = "EquipDataChange";
    static constexpr std::string_view ARTIFACT_DATA_CHANGE = "ArtifactDataChange";
    static constexpr std::string_view SUMMONER_DATA_CHANGE = "Summonerdatachange";
    static constexpr std::string_view UPDATE_DAILY_MISSION_LIST = "UpdateDailyMissionList";
    static constexpr std::string_view UPDATE_DAILY_MISSION = "UpdateDailyMission";
    static constexpr std::string_view RED_DOT_CACHE_DATA_CHANGE = "RedDot_CacheData_Change";
    static constexpr std::string_view VIP_REWARD = "vip_reward";
};

}  // namespace Hotfix
