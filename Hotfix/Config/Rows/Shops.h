#pragma once

#include <tuple>

#include "Model/Config/Columns.h"

// Shops, draws, wheels of fortune, bounties and VIP levels.
namespace Hotfix {

using Model::Columns;

struct shop_proto {
    int Id, shop_type, open_condition;
    std::string c_shop_name;
    int refresh_reset;  // how it gets new goods (ShopDefine): 0 never, 1 from the server, 2 by the player
    int time;
    int refresh_time;  // in seconds, for each free refresh that is regained
    int max;           // refreshes per day
    int regain_time;
    std::vector<int> display_currency;  // shown in the top bar
    std::vector<int> init_shop;         // shop_drop_list ids of the gold exchange; the first offer is free
    std::string c_bg, c_fg;
    std::string c_npc;  // the shopkeeper
    std::vector<int> c_npc_scale;
    using columns = Columns<&shop_proto::Id, &shop_proto::shop_type, &shop_proto::open_condition,
                            &shop_proto::c_shop_name, &shop_proto::refresh_reset, &shop_proto::time,
                            &shop_proto::refresh_time, &shop_proto::max, &shop_proto::regain_time,
                            &shop_proto::display_currency, &shop_proto::init_shop, &shop_proto::c_bg,
                            &shop_proto::c_fg, &shop_proto::c_npc, &shop_proto::c_npc_scale>;
};

// The price of a refresh. Id: "{shop}_{number of the refresh, from 1}"
struct shop_cast {
    std::string Id;
    int cast;  // the currency
    int num;   // the price
    using columns = Columns<&shop_cast::Id, &shop_cast::cast, &shop_cast::num>;
};

// An offer of a shop.
struct shop_drop_list {
    int Id, type, item_id;
    int num;  // per purchase; the gold exchange gives more to higher levels
    int buy_type;
    int c_show_limit_buy;  // 1: shows how many can still be bought
    int refresh_time;
    int limit_buy_num;                               // 0: unlimited
    int one_buy_num;                                 // purchases per period in the gold exchange
    std::vector<std::vector<int>> money_type_price;  // only the first [currency, price] is used
    int c_sort;                                      // descending
    int c_discount_price;                            // in per mille of the full price
    std::vector<int> battlePass_limit;
    using columns =
        Columns<&shop_drop_list::Id, &shop_drop_list::type, &shop_drop_list::item_id, &shop_drop_list::num,
                &shop_drop_list::buy_type, &shop_drop_list::c_show_limit_buy, &shop_drop_list::refresh_time,
                &shop_drop_list::limit_buy_num, &shop_drop_list::one_buy_num,
                &shop_drop_list::money_type_price, &shop_drop_list::c_sort, &shop_drop_list::c_discount_price,
                &shop_drop_list::battlePass_limit>;
};

struct drawcard {
    int Id;
    std::string c_draw_name;
    std::vector<std::vector<int>> one_draw, ten_draw;
    int free_time;  // 0: no free draws
    std::vector<std::vector<int>> draw_score;
    std::string c_draw_resource;
    std::vector<std::vector<int>> group_id;
    int first_no_time, first_is_loot, first_group_id;
    using columns =
        Columns<&drawcard::Id, &drawcard::c_draw_name, &drawcard::one_draw, &drawcard::ten_draw,
                &drawcard::free_time, &drawcard::draw_score, &drawcard::c_draw_resource, &drawcard::group_id,
                &drawcard::first_no_time, &drawcard::first_is_loot, &drawcard::first_group_id>;
};

struct draw_score_reawrd {
    int Id;
    int draw_score;  // required score
    std::vector<std::vector<int>> reward;
    int limit_bp;
    std::string c_reward_name, c_reward_icon;
    using columns = Columns<&draw_score_reawrd::Id, &draw_score_reawrd::draw_score,
                            &draw_score_reawrd::reward, &draw_score_reawrd::limit_bp,
                            &draw_score_reawrd::c_reward_name, &draw_score_reawrd::c_reward_icon>;
};

// A wheel of fortune. Id: TurntableDefine
struct turntable_proto {
    int Id;
    std::string c_draw_name;
    std::vector<std::vector<int>> one_turntable, ten_turntable;
    int free_time;                               // seconds between free refreshes
    std::vector<std::vector<int>> refresh_cast;  // only the first [currency, price] is used
    std::vector<std::vector<int>> turntable_score;
    std::string c_draw_resource;
    int log_max;  // number of log entries to keep
    using columns =
        Columns<&turntable_proto::Id, &turntable_proto::c_draw_name, &turntable_proto::one_turntable,
                &turntable_proto::ten_turntable, &turntable_proto::free_time, &turntable_proto::refresh_cast,
                &turntable_proto::turntable_score, &turntable_proto::c_draw_resource,
                &turntable_proto::log_max>;
};

// A prize of a wheel of fortune.
struct turntable_drop_list {
    int Id, type, item_id, num, weight;
    int max_num;  // how often it can be won; 0: unlimited
    int log;
    int is_blling;  // 1: has an effect
    using columns =
        Columns<&turntable_drop_list::Id, &turntable_drop_list::type, &turntable_drop_list::item_id,
                &turntable_drop_list::num, &turntable_drop_list::weight, &turntable_drop_list::max_num,
                &turntable_drop_list::log, &turntable_drop_list::is_blling>;
};

// A bounty.
struct bounty_task {
    int Id, star;
    std::string name;
    int task_num;   // required heroes
    int task_star;  // minimum star of one of them, or 0
    std::vector<int> task_conditions;
    int task_time;               // in seconds
    std::vector<int> task_cast;  // [item, count] for speeding up; empty: free
    std::vector<int> task_reward;
    using columns = Columns<&bounty_task::Id, &bounty_task::star, &bounty_task::name, &bounty_task::task_num,
                            &bounty_task::task_star, &bounty_task::task_conditions, &bounty_task::task_time,
                            &bounty_task::task_cast, &bounty_task::task_reward>;
};

// Id: VIP level
struct vip_proto {
    int Id, vip_exp;
    std::vector<int> vip_level_reward, vip_daily_reward;
    std::string vip_res;  // a sprite
    using columns = Columns<&vip_proto::Id, &vip_proto::vip_exp, &vip_proto::vip_level_reward,
                            &vip_proto::vip_daily_reward, &vip_proto::vip_res>;
};

// Additions to the limits of all players. Id: VIP level
struct vip_privilege {
    int Id, bounty_open, drawTurntable_open, shop_free_limit;
    int bounty_maximum_task_per_day, buy_limit, friends_limit;
    int ap_pve_enter_times_limit, gold_add, exp_add;
    std::vector<int> diamond_reward;
    using columns =
        Columns<&vip_privilege::Id, &vip_privilege::bounty_open, &vip_privilege::drawTurntable_open,
                &vip_privilege::shop_free_limit, &vip_privilege::bounty_maximum_task_per_day,
                &vip_privilege::buy_limit, &vip_privilege::friends_limit,
                &vip_privilege::ap_pve_enter_times_limit, &vip_privilege::gold_add, &vip_privilege::exp_add,
                &vip_privilege::diamond_reward>;
};

struct shop_group_list {
    int Id;
    std::vector<std::vector<int>> shop_list;
    using columns = Columns<&shop_group_list::Id, &shop_group_list::shop_list>;
};

struct shop_limit_level {
    int Id, shop_id, low_level, max_level;
    std::vector<std::vector<int>> shop_group;
    int sale_num;
    using columns =
        Columns<&shop_limit_level::Id, &shop_limit_level::shop_id, &shop_limit_level::low_level,
                &shop_limit_level::max_level, &shop_limit_level::shop_group, &shop_limit_level::sale_num>;
};

struct draw_drop_list {
    int Id, type, item_id, num, weight;
    using columns = Columns<&draw_drop_list::Id, &draw_drop_list::type, &draw_drop_list::item_id,
                            &draw_drop_list::num, &draw_drop_list::weight>;
};

struct draw_group_list {
    int Id, is_random;
    std::vector<int> loot_id;
    using columns = Columns<&draw_group_list::Id, &draw_group_list::is_random, &draw_group_list::loot_id>;
};

struct bounty_proto {
    int Id;
    std::vector<std::vector<int>> star_id;
    using columns = Columns<&bounty_proto::Id, &bounty_proto::star_id>;
};

struct bounty_star {
    int Id;
    std::vector<std::vector<int>> task_id;
    using columns = Columns<&bounty_star::Id, &bounty_star::task_id>;
};

struct bounty_conditions {
    int Id, extractions;
    std::vector<std::vector<int>> library;
    using columns =
        Columns<&bounty_conditions::Id, &bounty_conditions::extractions, &bounty_conditions::library>;
};

using ShopsRows =
    std::tuple<shop_proto, shop_cast, shop_drop_list, drawcard, draw_score_reawrd, turntable_proto,
               turntable_drop_list, bounty_task, vip_proto, vip_privilege, shop_group_list, shop_limit_level,
               draw_drop_list, draw_group_list, bounty_proto, bounty_star, bounty_conditions>;

}  // namespace Hotfix
