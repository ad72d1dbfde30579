#pragma once

#include <tuple>

#include "Model/Config/Columns.h"

// Monsters, levels, maps and loot.
namespace Hotfix {

using Model::Columns;

// A monster in a level.
struct monster_case {
    int Id;
    int type;        // source of its attributes: 0 `value`, 1 monster_auto_value
    int value;       // a monster_attr_template
    int mould;       // a monster_res_template
    int c_hp_count;  // number of health bars
    int c_lv_count;
    std::vector<std::vector<int>> value_revise;      // added to the attributes
    std::vector<std::vector<int>> player_lv_revise;  // [attribute, per mille], for type 1
    using columns = Columns<&monster_case::Id, &monster_case::type, &monster_case::value,
                            &monster_case::mould, &monster_case::c_hp_count, &monster_case::c_lv_count,
                            &monster_case::value_revise, &monster_case::player_lv_revise>;
    static constexpr bool sliced = true;
};

struct monster_attr_template {
    int Id;
    std::vector<std::vector<int>> delta_attr;
    using columns = Columns<&monster_attr_template::Id, &monster_attr_template::delta_attr>;
    static constexpr bool sliced = true;
};

// Common data of a kind of monster.
struct monster_res_template {
    int Id, class_id;
    int type;  // 0 common, otherwise a boss
    int ele;
    std::string c_name, c_desc;
    int c_model;  // a role_model_res; for a boss a monster_model_proto
    int c_book, c_weak;
    std::vector<std::vector<int>> part_hp;   // [part, thousandths of the health, row: 0 front, 1 back]
    std::vector<std::vector<int>> weakness;  // [part, reduction of the break gauge when it is lost]
    std::vector<int> skill_list;
    int break_value;  // capacity of the break gauge
    int break_recovery;
    std::vector<std::vector<int>> level_list;
    std::vector<int> break_buff;     // applied when the gauge breaks
    std::vector<int> recovery_buff;  // applied when it recovers
    using columns =
        Columns<&monster_res_template::Id, &monster_res_template::class_id, &monster_res_template::type,
                &monster_res_template::ele, &monster_res_template::c_name, &monster_res_template::c_desc,
                &monster_res_template::c_model, &monster_res_template::c_book, &monster_res_template::c_weak,
                &monster_res_template::part_hp, &monster_res_template::weakness,
                &monster_res_template::skill_list, &monster_res_template::break_value,
                &monster_res_template::break_recovery, &monster_res_template::level_list,
                &monster_res_template::break_buff, &monster_res_template::recovery_buff>;
};

// The model of a boss.
struct monster_model_proto {
    int Id;
    std::string model;
    std::string head_icon;  // a sprite
    std::string bust_card;  // a texture
    int c_scale;            // in thousandths
    std::vector<int> c_camera_pos;
    int c_camera_size, c_rotation_default;
    int c_boss_info_dis;     // distance at which the player is warned while exploring
    int c_boss_warning_dis;  // distance at which the fight begins
    int c_y_axes;            // additional rotation in battle, in degrees
    int c_appear_switch;     // 1: has an entrance scene
    int c_hide_team;         // 1: hides the player's team during the entrance
    int c_appear_fov;        // field of view of the entrance camera
    int c_farclip, c_appear_delay;
    std::vector<int> model_effect;
    std::vector<int> c_model_pos;    // [x, y, z] in thousandths, in windows
    std::vector<int> c_model_scale;  // [x, y, z] in thousandths, in windows
    using columns =
        Columns<&monster_model_proto::Id, &monster_model_proto::model, &monster_model_proto::head_icon,
                &monster_model_proto::bust_card, &monster_model_proto::c_scale,
                &monster_model_proto::c_camera_pos, &monster_model_proto::c_camera_size,
                &monster_model_proto::c_rotation_default, &monster_model_proto::c_boss_info_dis,
                &monster_model_proto::c_boss_warning_dis, &monster_model_proto::c_y_axes,
                &monster_model_proto::c_appear_switch, &monster_model_proto::c_hide_team,
                &monster_model_proto::c_appear_fov, &monster_model_proto::c_farclip,
                &monster_model_proto::c_appear_delay, &monster_model_proto::model_effect,
                &monster_model_proto::c_model_pos, &monster_model_proto::c_model_scale>;
};

// Id: level
struct monster_auto_value {
    int Id;
    std::vector<std::vector<int>> delta_attr, delta_boss_attr;
    using columns = Columns<&monster_auto_value::Id, &monster_auto_value::delta_attr,
                            &monster_auto_value::delta_boss_attr>;
};

// Common columns of all levels
struct LevelRow {
    int Id;
    std::string c_name;
    std::string c_icon;           // a sprite; a texture in tower_level_proto
    int battle_type;              // 1: one wave, 2: several
    std::vector<int> boss_born;   // monster_case ids; windows show the first
    int c_battle_id;              // a scene_info_proto
    std::string c_battle_prefab;  // stage
    std::vector<int> pass_reward;
};

// Common columns of levels that are unlocked one after another
struct OpenedLevelRow : LevelRow {
    int c_power;                                     // recommended fight power
    std::vector<std::vector<int>> enter_conditions;  // all of [1, player level], [2, level to win]
};

// The main levels.
struct base_level_proto : OpenedLevelRow {
    int c_map_id;
    std::vector<std::vector<int>> hang_conditions;
    std::vector<int> hang_reward_token;  // idle rewards: gold and experience
    std::vector<int> hang_reward_item;   // idle rewards: items
    using columns =
        Columns<&base_level_proto::Id, &base_level_proto::c_map_id, &base_level_proto::c_name,
                &base_level_proto::c_icon, &base_level_proto::c_power, &base_level_proto::enter_conditions,
                &base_level_proto::hang_conditions, &base_level_proto::battle_type,
                &base_level_proto::boss_born, &base_level_proto::c_battle_id,
                &base_level_proto::c_battle_prefab, &base_level_proto::pass_reward,
                &base_level_proto::hang_reward_token, &base_level_proto::hang_reward_item>;
};

// The boss challenge.
struct boss_level_proto : OpenedLevelRow {
    int map_id;
    std::vector<std::vector<int>> hang_conditions;
    std::vector<int> part_list, first_pass_reward, hang_reward_token, hang_reward_item;
    std::vector<std::vector<int>> part_first_pass_reward;  // [part, loot …]
    std::vector<std::vector<int>> part_hang_reward;        // [part, loot …]
    using columns =
        Columns<&boss_level_proto::Id, &boss_level_proto::map_id, &boss_level_proto::c_name,
                &boss_level_proto::c_icon, &boss_level_proto::c_power, &boss_level_proto::enter_conditions,
                &boss_level_proto::hang_conditions, &boss_level_proto::battle_type,
                &boss_level_proto::boss_born, &boss_level_proto::part_list, &boss_level_proto::c_battle_id,
                &boss_level_proto::c_battle_prefab, &boss_level_proto::pass_reward,
                &boss_level_proto::first_pass_reward, &boss_level_proto::hang_reward_token,
                &boss_level_proto::hang_reward_item, &boss_level_proto::part_first_pass_reward,
                &boss_level_proto::part_hang_reward>;
};

struct tower_level_proto : OpenedLevelRow {
    using columns = Columns<&tower_level_proto::Id, &tower_level_proto::c_name, &tower_level_proto::c_icon,
                            &tower_level_proto::c_power, &tower_level_proto::enter_conditions,
                            &tower_level_proto::battle_type, &tower_level_proto::boss_born,
                            &tower_level_proto::c_battle_id, &tower_level_proto::c_battle_prefab,
                            &tower_level_proto::pass_reward>;
};

// The levels for gold, experience and hero chips.
struct ResourceLevelRow : OpenedLevelRow {
    using columns =
        Columns<&ResourceLevelRow::Id, &ResourceLevelRow::c_name, &ResourceLevelRow::c_icon,
                &ResourceLevelRow::c_power, &ResourceLevelRow::enter_conditions,
                &ResourceLevelRow::battle_type, &ResourceLevelRow::boss_born, &ResourceLevelRow::c_battle_id,
                &ResourceLevelRow::c_battle_prefab, &ResourceLevelRow::pass_reward>;
};
struct resource_level_coin_proto : ResourceLevelRow {};
struct resource_level_role_exp_proto : ResourceLevelRow {};
struct resource_level_role_chip_proto : ResourceLevelRow {};

// The levels of the map for one player.
struct ap_level_proto : LevelRow {
    std::string c_difficulty;  // a text key
    std::vector<std::vector<int>> part_destroy_reward;
    using columns =
        Columns<&ap_level_proto::Id, &ap_level_proto::c_name, &ap_level_proto::c_icon,
                &ap_level_proto::c_difficulty, &ap_level_proto::battle_type, &ap_level_proto::boss_born,
                &ap_level_proto::c_battle_id, &ap_level_proto::c_battle_prefab, &ap_level_proto::pass_reward,
                &ap_level_proto::part_destroy_reward>;
};

// The levels of the map for several players.
struct group_pve_proto : LevelRow {
    int c_power;
    std::vector<std::vector<int>> damage_reward, part_destroy_reward;
    using columns = Columns<&group_pve_proto::Id, &group_pve_proto::c_name, &group_pve_proto::c_icon,
                            &group_pve_proto::c_power, &group_pve_proto::battle_type,
                            &group_pve_proto::boss_born, &group_pve_proto::c_battle_id,
                            &group_pve_proto::c_battle_prefab, &group_pve_proto::pass_reward,
                            &group_pve_proto::damage_reward, &group_pve_proto::part_destroy_reward>;
};

// Id: level type
struct level_play_mode {
    int Id;
    int team_id;  // a team_proto
    std::string c_type_name;
    std::string c_type_icon;  // a texture
    int sys_proto_id;         // sys_proto that unlocks it
    using columns = Columns<&level_play_mode::Id, &level_play_mode::team_id, &level_play_mode::c_type_name,
                            &level_play_mode::c_type_icon, &level_play_mode::sys_proto_id>;
};

// The price of additional entries. Id: level type
struct level_times_price {
    int Id;
    int buy_type;  // 0 not for sale, 1 a price for each entry, 2 the same price for all
    int item_id;
    int buy_limit;  // increased by the VIP level
    std::vector<int> enter_times_price;
    using columns = Columns<&level_times_price::Id, &level_times_price::buy_type, &level_times_price::item_id,
                            &level_times_price::buy_limit, &level_times_price::enter_times_price>;
};

struct team_proto {
    int Id, team_type;
    using columns = Columns<&team_proto::Id, &team_proto::team_type>;
};

struct map_info {
    int Id;
    std::string name, unlock_conditions, desc;
    std::vector<int> level_limit;  // [first, last]
    std::vector<int> boss_level;
    std::string c_level_prefab;  // stage
    int c_scene_id;              // a scene_info_proto
    int c_region;
    using columns = Columns<&map_info::Id, &map_info::name, &map_info::unlock_conditions, &map_info::desc,
                            &map_info::level_limit, &map_info::boss_level, &map_info::c_level_prefab,
                            &map_info::c_scene_id, &map_info::c_region>;
};

struct scene_info_proto {
    int Id;
    std::string scene_name;
    int fov, battle_fov, farclip, battle_farclip;
    std::vector<int> scene_effect_list;  // attached to "GlobleEffectPos"
    int c_battle_bgm;                    // a sound
    std::string c_battle_amin;           // played at the start of a battle
    std::string c_battle_winamin;        // played after a victory
    using columns =
        Columns<&scene_info_proto::Id, &scene_info_proto::scene_name, &scene_info_proto::fov,
                &scene_info_proto::battle_fov, &scene_info_proto::farclip, &scene_info_proto::battle_farclip,
                &scene_info_proto::scene_effect_list, &scene_info_proto::c_battle_bgm,
                &scene_info_proto::c_battle_amin, &scene_info_proto::c_battle_winamin>;
};

struct pve_map_proto {
    int Id;
    std::string c_map_res;
    int map_type;                                     // 1: for one player
    int c_events_maximum;                             // columns of the grid on which the nodes are
    std::vector<std::vector<int>> completion_reward;  // [chest_proto, number of bosses to defeat]
    using columns = Columns<&pve_map_proto::Id, &pve_map_proto::c_map_res, &pve_map_proto::map_type,
                            &pve_map_proto::c_events_maximum, &pve_map_proto::completion_reward>;
};

struct pve_map_node_proto {
    int Id;
    int c_point_index;             // cell of the grid, from 1
    std::vector<int> pre_events;   // each of these nodes unlocks it
    std::vector<int> c_pre_nodes;  // the same, and a path leads from them
    int event_id;                  // an event_proto, or 0
    int node_type;                 // 1: last node; 2 in layer 1: first node
    int c_events_layer;
    using columns =
        Columns<&pve_map_node_proto::Id, &pve_map_node_proto::c_point_index, &pve_map_node_proto::pre_events,
                &pve_map_node_proto::c_pre_nodes, &pve_map_node_proto::event_id,
                &pve_map_node_proto::node_type, &pve_map_node_proto::c_events_layer>;
};

struct event_proto {
    int Id, event_type;
    int event_arg;  // level of a battle event
    using columns = Columns<&event_proto::Id, &event_proto::event_type, &event_proto::event_arg>;
};

struct chest_proto {
    int Id;
    std::vector<int> chest_reward;
    using columns = Columns<&chest_proto::Id, &chest_proto::chest_reward>;
};

// The contents of rewards.
struct loot {
    int Id, drop_pro;
    int type;                                   // type of the reward; 2 skips items with id 0
    std::vector<std::vector<int>> c_drop_list;  // [item, count]
    using columns = Columns<&loot::Id, &loot::drop_pro, &loot::type, &loot::c_drop_list>;
    static constexpr bool sliced = true;
};

using LevelsRows =
    std::tuple<monster_case, monster_attr_template, monster_res_template, monster_model_proto,
               monster_auto_value, base_level_proto, boss_level_proto, tower_level_proto,
               resource_level_coin_proto, resource_level_role_exp_proto, resource_level_role_chip_proto,
               ap_level_proto, group_pve_proto, level_play_mode, level_times_price, team_proto, map_info,
               scene_info_proto, pve_map_proto, pve_map_node_proto, event_proto, chest_proto, loot>;

}  // namespace Hotfix
