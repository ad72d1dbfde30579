/*
 * Names the command strings that the cheat panel lists, compares to choose special handling and
 * puts into its requests.
 */
#pragma once

namespace Hotfix {

// Cheat commands, as sent to the game server.
struct GMDefine {
    // The panel sends coins, diamonds and role experience as ADD_ITEMS with an item id, so there
    // these three strings just tell the rows apart.
    static constexpr const char* ADD_COIN = "add_sc";
    static constexpr const char* ADD_DIAMOND = "add_hc";
    static constexpr const char* ADD_PLAYER_EXP = "add_a_exp";
    static constexpr const char* ADD_ROLE_EXP = "add_r_exp";
    static constexpr const char* ADD_ITEMS = "add_items";
    static constexpr const char* ADD_ROLES = "add_roles";
    static constexpr const char* ADD_LEVEL_TIMES = "reset_ttc";
    static constexpr const char* ADD_VIP_EXP = "add_v_exp";
    static constexpr const char* ADD_RECHARGE = "set_recharge";
    static constexpr const char* SYSTEM_MAINTENANCE = "system_maintenance";
    static constexpr const char* DELETE_PLAYERPREFS = "remove_all_playerprefs";  // handled by the client
    static constexpr const char* SKIP_LEVEL = "set_level";
};

}  // namespace Hotfix
