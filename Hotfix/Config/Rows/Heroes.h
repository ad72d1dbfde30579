#pragma once

#include <tuple>

#include "Model/Config/Columns.h"

// Heroes, their attributes and levels, the player, and the heroes who walk through the lobby.
namespace Hotfix {

using Model::Columns;

// A hero. Id: the `tid` of the messages
struct role_proto {
    int Id;
    int c_official_data;  // 1: given by the GM panel's button for all heroes
    int role_class;       // a class_levelup
    int ele;              // the element
    int quality, star, max_star;
    std::string c_name, c_draw;
    std::vector<std::vector<int>> delta_attr;  // of a new hero
    std::vector<std::vector<int>> hp_delta_para, atk_delta_para;
    using columns = Columns<&role_proto::Id, &role_proto::c_official_data, &role_proto::role_class,
                            &role_proto::ele, &role_proto::quality, &role_proto::star, &role_proto::max_star,
                            &role_proto::c_name, &role_proto::c_draw, &role_proto::delta_attr,
                            &role_proto::hp_delta_para, &role_proto::atk_delta_para>;
};

// Id: hero level
struct role_level {
    int Id;
    std::vector<std::vector<int>> level_cost;  // to raise a hero from this level
    int flvl_g;
    using columns = Columns<&role_level::Id, &role_level::level_cost, &role_level::flvl_g>;
};

// Id: grade
struct role_grade {
    int Id;
    std::vector<std::vector<int>> grade_item_cost;  // for the next grade
    using columns = Columns<&role_grade::Id, &role_grade::grade_item_cost>;
};

// Id: "{hero}_{star}"
struct role_star {
    std::string Id;
    int role_id;
    int star;                                        // star after this step
    int mix_way;                                     // 2: raised in the star tab of the hero window
    std::vector<std::vector<int>> role_main_cost;    // [hero, star]; needed for a fusion
    std::vector<std::vector<int>> role_second_cost;  // [hero, star, count]
    std::vector<std::vector<int>> role_any_cost;     // [element, star, count]: any hero who matches
    using columns =
        Columns<&role_star::Id, &role_star::role_id, &role_star::star, &role_star::mix_way,
                &role_star::role_main_cost, &role_star::role_second_cost, &role_star::role_any_cost>;
};

// Id: "{quality}_{star}_{grade}"
struct role_lv_limit {
    std::string Id;
    int quality, star, grade, max_grade;
    int lv_limit;  // level cap; also part of the id of role_skill_up
    using columns = Columns<&role_lv_limit::Id, &role_lv_limit::quality, &role_lv_limit::star,
                            &role_lv_limit::grade, &role_lv_limit::max_grade, &role_lv_limit::lv_limit>;
};

// Id: "{hero}_{level cap}"
struct role_skill_up {
    std::string Id;
    int role_id, lv_limit;
    std::vector<int> skill_up;  // all skills at this level cap
    std::vector<std::vector<int>> delta_attr;
    using columns = Columns<&role_skill_up::Id, &role_skill_up::role_id, &role_skill_up::lv_limit,
                            &role_skill_up::skill_up, &role_skill_up::delta_attr>;
};

// Possible results of a fusion. The ids have no meaning.
struct role_fuse {
    std::string Id;
    int role_id;
    int star;     // with role_id: the role_star row with the costs
    int sort_id;  // ascending
    using columns = Columns<&role_fuse::Id, &role_fuse::role_id, &role_fuse::star, &role_fuse::sort_id>;
};

// Id: quality
struct role_compose {
    int Id, cost_num, rate;
    std::vector<std::vector<int>> success_rate, weight, add_weight;
    using columns = Columns<&role_compose::Id, &role_compose::cost_num, &role_compose::rate,
                            &role_compose::success_rate, &role_compose::weight, &role_compose::add_weight>;
};

// Id: "{hero}_{star}"
struct role_model {
    std::string Id;
    int model;  // a role_model_res
    using columns = Columns<&role_model::Id, &role_model::model>;
};

// The model of a hero or a common monster.
struct role_model_res {
    int Id;
    std::string c_model;
    int c_weapon;             // a weapon_poro, or 0
    int c_scale;              // of the weapon, in thousandths
    std::string c_card;       // a texture
    std::string c_role_icon;  // a sprite
    std::vector<int> c_camera_pos;
    int c_rotation_default, c_camera_size;
    std::vector<int> model_effect;  // permanent effects of the model
    using columns = Columns<&role_model_res::Id, &role_model_res::c_model, &role_model_res::c_weapon,
                            &role_model_res::c_scale, &role_model_res::c_card, &role_model_res::c_role_icon,
                            &role_model_res::c_camera_pos, &role_model_res::c_rotation_default,
                            &role_model_res::c_camera_size, &role_model_res::model_effect>;
};

// A class of the class tree.
struct class_levelup {
    int Id, level;
    std::string job_name, job_feature, c_desc, c_icon, c_class_icon, c_bg, c_stage;
    std::vector<int> skill_id;
    int level_increase, rate_increase;
    std::vector<std::vector<int>> rate_attr;  // attributes that a hero gains in this class
    int lv_limit;                             // required hero level
    int quality_limit;                        // required hero quality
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

// Id: key of a unit attribute
struct attr_proto {
    int Id;
    int init;  // initial value of every unit
    std::string c_name;
    int c_is_rate;  // 1: shown as a rate
    // [from, to, factor]: the first matching range adds value × factor / 100 to the fight power
    std::vector<std::vector<int>> power_para;
    using columns = Columns<&attr_proto::Id, &attr_proto::init, &attr_proto::c_name, &attr_proto::c_is_rate,
                            &attr_proto::power_para>;
};

// Id: chip item
struct chips_compose {
    int Id, compose_type;
    std::vector<int> itresource_id;
    int chips_count;  // needed for one hero or item
    int c_star, c_race, c_get_type;
    using columns = Columns<&chips_compose::Id, &chips_compose::compose_type, &chips_compose::itresource_id,
                            &chips_compose::chips_count, &chips_compose::c_star, &chips_compose::c_race,
                            &chips_compose::c_get_type>;
};

// Id: player level
struct player_level {
    int Id;
    int exp;  // to reach the next level
    using columns = Columns<&player_level::Id, &player_level::exp>;
};

// A surname or a given name: see PLAYER_RANDOM_SURNAME and PLAYER_RANDOM_NAME in ConstProtoDefine.
struct player_random_name {
    int Id;
    std::string name;
    using columns = Columns<&player_random_name::Id, &player_random_name::name>;
};

// A group of heroes who walk through the lobby.
struct squad {
    int Id;
    std::vector<int> count;        // possible numbers of walkers
    std::vector<int> chance;       // probability of each number, in per cent
    int amount;                    // maximum of two groups together
    std::vector<int> blank;        // distance between walkers, for each entry of `count`
    std::vector<int> waitingtime;  // for each entry of `count`
    int flashtime;                 // until the next group
    int mindelaytime;              // delay of the second group
    int maxdelaytime;              // exclusive
    std::vector<int> S_Grade;      // squadrole ids
    std::vector<int> A_Grade, B_Grade;
    std::vector<int> graderate;   // weights of the grades S, A and B
    std::vector<int> coordinate;  // possible stops
    using columns =
        Columns<&squad::Id, &squad::count, &squad::chance, &squad::amount, &squad::blank, &squad::waitingtime,
                &squad::flashtime, &squad::mindelaytime, &squad::maxdelaytime, &squad::S_Grade,
                &squad::A_Grade, &squad::B_Grade, &squad::graderate, &squad::coordinate>;
};

// A walker of the lobby.
struct squadrole {
    int Id;
    std::string resourcepath;             // skeletal animation
    int time;                             // duration of a step, in ms
    std::vector<std::string> languageID;  // texts of speech bubbles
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
