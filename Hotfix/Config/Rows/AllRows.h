#pragma once

#include <tuple>

#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Model/Config/HostRows.h"

namespace Hotfix {

// Every table of the game. The pack builder and the tests go through this list: a row struct that isn't in it
// has no table.
//
// What the columns of all tables have in common:
//   names and descriptions   keys of language_script_proto
//   rewards                  ids of loot, or [item, count] where each is a list of its own
//   costs and prices         [item, count]
//   delta_attr and the like  [attribute, value]
using AllRows = std::tuple<
    Model::effect_proto, Model::sound_info, const_params, role_proto, role_level, role_grade, role_star,
    role_lv_limit, role_skill_up, role_fuse, role_compose, role_model, role_model_res, class_levelup,
    attr_proto, chips_compose, player_level, player_random_name, squad, squadrole, role_resolve_reward,
    role_resolve_exchange_reward, chips_loot, player_avatar, player_name, skill_proto, skill_cast_proto,
    skill_frame_proto, skill_target_strategy, buff_proto, battle_effect_proto, battle_feature_proto,
    ele_damage_proto, vitro_proto, anim_event_proto, weapon_poro, portrait_correct_rawimage, battle_test,
    damage_range, monster_case, monster_attr_template, monster_res_template, monster_model_proto,
    monster_auto_value, base_level_proto, boss_level_proto, tower_level_proto, resource_level_coin_proto,
    resource_level_role_exp_proto, resource_level_role_chip_proto, ap_level_proto, group_pve_proto,
    level_play_mode, level_times_price, team_proto, map_info, scene_info_proto, pve_map_proto,
    pve_map_node_proto, event_proto, chest_proto, loot, item_proto, equip_proto, equip_level, equip_star,
    equip_suit, enchantment_star_value, artifact_proto, artifact_compound, level_star, summoner_proto,
    equip_show_star, equip_enchantment, enchantment_part_value, summoner_rate_compose, summoner_same_compose,
    summone_resolve_exchange_reward, shop_proto, shop_cast, shop_drop_list, drawcard, draw_score_reawrd,
    turntable_proto, turntable_drop_list, bounty_task, vip_proto, vip_privilege, shop_group_list,
    shop_limit_level, draw_drop_list, draw_group_list, bounty_proto, bounty_star, bounty_conditions,
    mission_proto, mission_conditions, achieve_proto, achievement_reward_proto, ap_proto, ap_achieve_proto,
    ap_point_reward_proto, activity_proto, activity_resident_data, sign_group, sign_data, n_day_login,
    n_day_task, on_offline, deals_data, weekly_deals, monthly_deals, level_reward, mission_daily_lib,
    conditions_type, bp_level, bp_purch, friend_boss_level, friend_board_rank, chat_proto, mail_set,
    illegal_words, award_evaluation, guide_proto, guide_node_proto, guide_poster, guide_branch_btn_white_list,
    story_group, story_dialogue, story_condition, language_proto, language_script_proto, server_code_language,
    loading_tips_proto, package_language_proto, sys_proto, jump_proto, ui_atlas_proto>;

}  // namespace Hotfix
