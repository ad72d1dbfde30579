#pragma once

#include <tuple>

#include "Model/Config/Columns.h"

// Missions, achievements, the season pass and activities.
namespace Hotfix {

using Model::Columns;

struct mission_proto {
    int Id;
    int type;               // selects the task counters, together with the type of the condition
    int finish_conditions;  // a mission_conditions
    std::vector<int> reward, periodic_reward;
    int player_exp;  // factor of the experience (MissionHelper::GetExpValue)
    int bp_exp, act_score;
    int accept_id;  // next mission of the chain, or 0
    std::string c_name;
    std::string c_desc;  // may have a placeholder for the target
    std::vector<int> c_trigger_dialog;
    std::vector<int> c_get_way;  // a jump_proto and its arguments
    using columns = Columns<&mission_proto::Id, &mission_proto::type, &mission_proto::finish_conditions,
                            &mission_proto::reward, &mission_proto::periodic_reward,
                            &mission_proto::player_exp, &mission_proto::bp_exp, &mission_proto::act_score,
                            &mission_proto::accept_id, &mission_proto::c_name, &mission_proto::c_desc,
                            &mission_proto::c_trigger_dialog, &mission_proto::c_get_way>;
};

struct mission_conditions {
    int Id;
    int type;                     // event type of the counter
    std::vector<int> value_list;  // [key of the counter, …, target], or only [target]
    using columns =
        Columns<&mission_conditions::Id, &mission_conditions::type, &mission_conditions::value_list>;
};

// A chain of missions.
struct achieve_proto {
    int Id, first_id, type;
    int accumulate;  // 1: shows the progress towards the target
    using columns = Columns<&achieve_proto::Id, &achieve_proto::first_id, &achieve_proto::type,
                            &achieve_proto::accumulate>;
};

struct achievement_reward_proto {
    int Id, points;
    std::string c_icon;
    std::vector<std::vector<int>> reward;
    using columns = Columns<&achievement_reward_proto::Id, &achievement_reward_proto::points,
                            &achievement_reward_proto::c_icon, &achievement_reward_proto::reward>;
};

// A season of the season pass.
struct ap_proto {
    int Id, interval_time, next_id, pve_map_id, reset_day;
    using columns = Columns<&ap_proto::Id, &ap_proto::interval_time, &ap_proto::next_id,
                            &ap_proto::pve_map_id, &ap_proto::reset_day>;
};

struct ap_achieve_proto {
    int Id, first_id;
    int accumulate;  // 1: shows the progress towards the target
    using columns =
        Columns<&ap_achieve_proto::Id, &ap_achieve_proto::first_id, &ap_achieve_proto::accumulate>;
};

// Id: level of the season pass
struct ap_point_reward_proto {
    int Id;
    int points;  // to reach the next level
    std::vector<int> reward;
    using columns =
        Columns<&ap_point_reward_proto::Id, &ap_point_reward_proto::points, &ap_point_reward_proto::reward>;
};

struct activity_proto {
    int Id;
    int activity_type;  // ActivityDefine
    std::vector<int> c_sub_id;
    int is_time, is_open, start_time, end_time;
    std::string c_icon;  // a sprite
    std::string c_name, c_desc;
    int c_sort;
    std::string c_banner;  // a texture
    using columns = Columns<&activity_proto::Id, &activity_proto::activity_type, &activity_proto::c_sub_id,
                            &activity_proto::is_time, &activity_proto::is_open, &activity_proto::start_time,
                            &activity_proto::end_time, &activity_proto::c_icon, &activity_proto::c_name,
                            &activity_proto::c_desc, &activity_proto::c_sort, &activity_proto::c_banner>;
};

// A permanent activity.
struct activity_resident_data {
    int Id;
    std::string c_name, c_icon, c_banner;
    using columns = Columns<&activity_resident_data::Id, &activity_resident_data::c_name,
                            &activity_resident_data::c_icon, &activity_resident_data::c_banner>;
};

struct sign_group {
    int Id, next_group_id;
    std::vector<int> reward_id;  // a sign_data per day
    using columns = Columns<&sign_group::Id, &sign_group::next_group_id, &sign_group::reward_id>;
};

struct sign_data {
    int Id;
    int reward;  // a loot id
    using columns = Columns<&sign_data::Id, &sign_data::reward>;
};

struct n_day_login {
    int Id, day;
    std::vector<std::vector<int>> reward;
    std::string c_title, name, c_banner;
    std::string pic;      // a sprite
    std::string effects;  // on the tab; may be empty
    using columns =
        Columns<&n_day_login::Id, &n_day_login::day, &n_day_login::reward, &n_day_login::c_title,
                &n_day_login::name, &n_day_login::c_banner, &n_day_login::pic, &n_day_login::effects>;
};

struct n_day_task {
    int Id;
    int active_day;  // day on which its missions are unlocked
    std::vector<int> task_id;
    std::string name;
    std::string pic;  // a sprite
    using columns = Columns<&n_day_task::Id, &n_day_task::active_day, &n_day_task::task_id, &n_day_task::name,
                            &n_day_task::pic>;
};

// A reward for staying online.
struct on_offline {
    int Id;
    int time;  // in seconds
    std::vector<std::vector<int>> reward;
    using columns = Columns<&on_offline::Id, &on_offline::time, &on_offline::reward>;
};

struct deals_data {
    int Id, purchasable;
    std::vector<int> reward;
    int recharge_id;  // purchase that pays for the deal
    using columns =
        Columns<&deals_data::Id, &deals_data::purchasable, &deals_data::reward, &deals_data::recharge_id>;
};

// The deals of a week or a month.
struct DealGroup {
    int Id, next_group_id;
    std::vector<int> reward_id;  // deals_data ids
    using columns = Columns<&DealGroup::Id, &DealGroup::next_group_id, &DealGroup::reward_id>;
};
struct weekly_deals : DealGroup {};
struct monthly_deals : DealGroup {};

// Rewards of the level fund. Id: player level
struct level_reward {
    int Id, ordinary_reward;
    std::vector<int> advanced_reward;  // two loot ids
    using columns =
        Columns<&level_reward::Id, &level_reward::ordinary_reward, &level_reward::advanced_reward>;
};

struct mission_daily_lib {
    int Id, lv_min, lv_max, count;
    std::vector<std::vector<int>> mission_weight_list;
    using columns = Columns<&mission_daily_lib::Id, &mission_daily_lib::lv_min, &mission_daily_lib::lv_max,
                            &mission_daily_lib::count, &mission_daily_lib::mission_weight_list>;
};

struct conditions_type {
    int Id;
    std::vector<std::vector<int>> match_funs;
    using columns = Columns<&conditions_type::Id, &conditions_type::match_funs>;
};

struct bp_level {
    int Id, bp_exp;
    std::vector<std::vector<int>> free_reward, pay_reward;
    int c_great_reward;
    using columns = Columns<&bp_level::Id, &bp_level::bp_exp, &bp_level::free_reward, &bp_level::pay_reward,
                            &bp_level::c_great_reward>;
};

struct bp_purch {
    int Id;
    std::vector<std::vector<int>> cost;
    int exp;
    using columns = Columns<&bp_purch::Id, &bp_purch::cost, &bp_purch::exp>;
};

using MissionsRows =
    std::tuple<mission_proto, mission_conditions, achieve_proto, achievement_reward_proto, ap_proto,
               ap_achieve_proto, ap_point_reward_proto, activity_proto, activity_resident_data, sign_group,
               sign_data, n_day_login, n_day_task, on_offline, deals_data, weekly_deals, monthly_deals,
               level_reward, mission_daily_lib, conditions_type, bp_level, bp_purch>;

}  // namespace Hotfix
