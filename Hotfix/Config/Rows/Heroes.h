#pragma once

#include <tuple>

#include "Model/Config/Columns.h"

// Heroes, their attributes and levels, the player, and the lobby's walkers.
namespace Hotfix {

using Model::Columns;

// A hero as it comes: its `tid` is the Id.
struct role_proto {
    int Id;
    int c_official_data;  // 1: among the heroes that the GM panel gives at once
    int role_class;       // a class_levelup
    int ele;              // the element
    int quality, star, max_star;
    std::string c_name, c_draw;
    std::vector<std::vector<int>> delta_attr;  // its attributes when it is new
    std::vector<std::vector<int>> hp_delta_para, atk_delta_para;
    using columns = Columns<&role_proto::Id, &role_proto::c_official_data, &role_proto::role_class,
                            &role_proto::ele, &role_proto::quality, &role_proto::star, &role_proto::max_star,
                            &role_proto::c_name, &role_proto::c_draw, &role_proto::delta_attr,
                            &role_proto::hp_delta_para, &role_proto::atk_delta_para>;
};

// By hero level.
struct role_level {
    int Id;
    std::vector<std::vector<int>> level_cost;  // of raising a hero from this level
    int flvl_g;
    using columns = Columns<&role_level::Id, &role_level::level_cost, &role_level::flvl_g>;
};

// By grade.
struct role_grade {
    int Id;
    std::vector<std::vector<int>> grade_item_cost;  // of the next grade
    using columns = Columns<&role_grade::Id, &role_grade::grade_item_cost>;
};

// By "{hero}_{star}".
struct role_star {
    std::string Id;
    int role_id;
    int star;                                        // the one reached by this step
    int mix_way;                                     // 2: raised in the hero window's star tab
    std::vector<std::vector<int>> role_main_cost;    // [hero, star]; a fusion needs the first
    std::vector<std::vector<int>> role_second_cost;  // [hero, star, count]
    std::vector<std::vector<int>> role_any_cost;     // [element, star, count]: any hero of that kind
    using columns =
        Columns<&role_star::Id, &role_star::role_id, &role_star::star, &role_star::mix_way,
                &role_star::role_main_cost, &role_star::role_second_cost, &role_star::role_any_cost>;
};

// By "{quality}_{star}_{grade}".
struct role_lv_limit {
    std::string Id;
    int quality, star, grade, max_grade;
    int lv_limit;  // names the row of role_skill_up, too
    using columns = Columns<&role_lv_limit::Id, &role_lv_limit::quality, &role_lv_limit::star,
                            &role_lv_limit::grade, &role_lv_limit::max_grade, &role_lv_limit::lv_limit>;
};

// By "{hero}_{level cap}".
struct role_skill_up {
    std::string Id;
    int role_id, lv_limit;
    std::vector<int> skill_up;  // all skills at this cap
    std::vector<std::vector<int>> delta_attr;
    using columns = Columns<&role_skill_up::Id, &role_skill_up::role_id, &role_skill_up::lv_limit,
                            &role_skill_up::skill_up, &role_skill_up::delta_attr>;
};

// What heroes can be fused to; the keys mean nothing.
struct role_fuse {
    std::string Id;
    int role_id;
    int star;     // with role_id, the role_star whose costs it takes
    int sort_id;  // lowest first
    using columns = Columns<&role_fuse::Id, &role_fuse::role_id, &role_fuse::star, &role_fuse::sort_id>;
};

// By quality.
struct role_compose {
    int Id, cost_num, rate;
    std::vector<std::vector<int>> success_rate, weight, add_weight;
    using columns = Columns<&role_compose::Id, &role_compose::cost_num, &role_compose::rate,
                            &role_compose::success_rate, &role_compose::weight, &role_compose::add_weight>;
};

// By "{hero}_{star}".
struct role_model {
    std::string Id;
    int model;  // a role_model_res
    using columns = Columns<&role_model::Id, &role_model::model>;
};

// How a hero or a common monster looks.
struct role_model_res {
    int Id;
    std::string c_model;
    int c_weapon;             // a weapon_poro, 0 for none
    int c_scale;              // of the weapon, in thousandths
    std::string c_card;       // a texture
    std::string c_role_icon;  // a sprite
    std::vector<int> c_camera_pos;
    int c_rotation_default, c_camera_size;
    std::vector<int> model_effect;  // effects that the model always wears
    using columns = Columns<&role_model_res::Id, &role_model_res::c_model, &role_model_res::c_weapon,
                            &role_model_res::c_scale, &role_model_res::c_card, &role_model_res::c_role_icon,
                            &role_model_res::c_camera_pos, &role_model_res::c_rotation_default,
                            &role_model_res::c_camera_size, &role_model_res::model_effect>;
};

// A class in the class tree.
struct class_levelup {
    int Id, level;
    std::string job_name, job_feature, c_desc, c_icon, c_class_icon, c_bg, c_stage;
    std::vector<int> skill_id;
    int level_increase, rate_increase;
    std::vector<std::vector<int>> rate_attr;  // what a hero gains while it is in this class
    int lv_limit;                             // hero level that the class asks for
    int quality_limit;                        // hero quality that the class asks for
    std::vector<std::vector<int>> item_cost, reset_cost;
    std::vector<int> next_job_id;  // empty for the last class of a branch
    std::vector<std::vector<int>> recover_back;
    using columns =
        Columns<&class_levelup::Id, &class_levelup::level, &class_levelup::job_name,
                &class_levelup::job_feature, &class_levelup::c_desc, &class_levelup::c_icon,
                &class_levelup::c_class_icon, &class_levelup::c_bg, &class_levelup::c_stage,
                &class_levelup::skill_id, &class_levelup::level_increase, &class_levelup::rate_increase,
                &class_levelup::rate_attr, &class_levelup::lv_limit, &class_levelup::quality_limit,
                &class_levelup::item_cost, &class_levelup::reset_cost, &class_levelup::next_job_id,
                &class_levelup::recover_back>;
};

// A unit attribute, by its key.
struct attr_proto {
    int Id;
    int init;  // on every unit
    std::string c_name;
    int c_is_rate;  // 1: shown as a rate
    // [from, to, factor]: worth value × factor / 100 of fight power in the first range that holds it
    std::vector<std::vector<int>> power_para;
    using columns = Columns<&attr_proto::Id, &attr_proto::init, &attr_proto::c_name, &attr_proto::c_is_rate,
                            &attr_proto::power_para>;
};

// By chip item.
struct chips_compose {
    int Id, compose_type;
    std::vector<int> itresource_id;
    int chips_count;  // for one hero or item
    int c_star, c_race, c_get_type;
    using columns = Columns<&chips_compose::Id, &chips_compose::compose_type, &chips_compose::itresource_id,
                            &chips_compose::chips_count, &chips_compose::c_star, &chips_compose::c_race,
                            &chips_compose::c_get_type>;
};

// By player level.
struct player_level {
    int Id;
    int exp;  // that fills this level's bar
    using columns = Columns<&player_level::Id, &player_level::exp>;
};

// One half of a name. The constants 1002 and 1003 say which rows are surnames.
struct player_random_name {
    int Id;
    std::string name;
    using columns = Columns<&player_random_name::Id, &player_random_name::name>;
};

// A group of heroes that walks through the lobby.
struct squad {
    int Id;
    std::vector<int> count;        // how many may walk …
    std::vector<int> chance;       // … and how likely each number is, in per cent
    int amount;                    // walkers are fewer than this
    std::vector<int> blank;        // space between two walkers, an entry each
    std::vector<int> waitingtime;  // an entry each
    int flashtime;                 // until the next group comes
    int mindelaytime;              // between two walkers
    int maxdelaytime;              // never reached
    std::vector<int> S_Grade;      // squadrole ids
    std::vector<int> A_Grade, B_Grade;
    std::vector<int> graderate;   // weights of the grades S, A and B
    std::vector<int> coordinate;  // where they may stop
    using columns =
        Columns<&squad::Id, &squad::count, &squad::chance, &squad::amount, &squad::blank, &squad::waitingtime,
                &squad::flashtime, &squad::mindelaytime, &squad::maxdelaytime, &squad::S_Grade,
                &squad::A_Grade, &squad::B_Grade, &squad::graderate, &squad::coordinate>;
};

// One figure of the lobby's walkers.
struct squadrole {
    int Id;
    std::string resourcepath;             // its skeletal animation
    int time;                             // of a step, in ms
    std::vector<std::string> languageID;  // what it may say
    using columns =
        Columns<&squadrole::Id, &squadrole::resourcepath, &squadrole::time, &squadrole::languageID>;
};

struct role_resolve_reward {
    int Id;
    std::vector<std::vector<int>> resolve_reward;
    using columns = Columns<&role_resolve_reward::Id, &role_resolve_reward::resolve_reward>;
};

struct role_resolve_exchange_reward {
    int Id, type, item_id, item_num;
    std::vector<int> reward_loot;
    using columns = Columns<&role_resolve_exchange_reward::Id, &role_resolve_exchange_reward::type,
                            &role_resolve_exchange_reward::item_id, &role_resolve_exchange_reward::item_num,
                            &role_resolve_exchange_reward::reward_loot>;
};

struct chips_loot {
    int Id, type, item_id, num, weight;
    using columns = Columns<&chips_loot::Id, &chips_loot::type, &chips_loot::item_id, &chips_loot::num,
                            &chips_loot::weight>;
};

struct player_avatar {
    int Id;
    std::string avatar;
    using columns = Columns<&player_avatar::Id, &player_avatar::avatar>;
};

struct player_name {
    int Id;
    std::string name;
    using columns = Columns<&player_name::Id, &player_name::name>;
};

using HeroesRows =
    std::tuple<role_proto, role_level, role_grade, role_star, role_lv_limit, role_skill_up, role_fuse,
               role_compose, role_model, role_model_res, class_levelup, attr_proto, chips_compose,
               player_level, player_random_name, squad, squadrole, role_resolve_reward,
               role_resolve_exchange_reward, chips_loot, player_avatar, player_name>;

}  // namespace Hotfix
