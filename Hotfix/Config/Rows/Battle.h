#pragma once

#include <tuple>

#include "Model/Config/Columns.h"

// Skills, buffs and the effects of battles.
namespace Hotfix {

using Model::Columns;

struct skill_proto {
    int Id;
    int cast_id;  // a skill_cast_proto
    int lv_skill;
    std::string c_name, c_des, c_skill_icon;
    int type;  // determines which skill a unit selects
    int init_cd, cd;
    int cost_ct;  // action time
    int cost_anger, gain_anger, target_type;
    int target_strategy;  // a skill_target_strategy
    int target_count;
    std::vector<int> dmg_rate_list;     // selected by skill_frame_proto.dmg_rate_index
    std::vector<int> buff_list;         // selected by skill_frame_proto.buff_id
    std::vector<int> c_dmg_rate_bylvl;  // [slope, offset]; no window shows it
    std::vector<int> passive_buffs;     // active from the start of the battle
    std::vector<std::vector<int>> passive_attr_add;
    int skillpower;  // contribution to the fight power
    int cast_part;
    using columns =
        Columns<&skill_proto::Id, &skill_proto::cast_id, &skill_proto::lv_skill, &skill_proto::c_name,
                &skill_proto::c_des, &skill_proto::c_skill_icon, &skill_proto::type, &skill_proto::init_cd,
                &skill_proto::cd, &skill_proto::cost_ct, &skill_proto::cost_anger, &skill_proto::gain_anger,
                &skill_proto::target_type, &skill_proto::target_strategy, &skill_proto::target_count,
                &skill_proto::dmg_rate_list, &skill_proto::buff_list, &skill_proto::c_dmg_rate_bylvl,
                &skill_proto::passive_buffs, &skill_proto::passive_attr_add, &skill_proto::skillpower,
                &skill_proto::cast_part>;
};

// The animation of a skill. A frame is 33 ms.
struct skill_cast_proto {
    int Id, need_move, attack_range;
    std::string action_name;
    std::vector<int> key_frame;  // frames at which something happens, each with a skill_frame_proto
    int total_frame;
    int c_feature;  // a battle_feature_proto, or 0
    using columns =
        Columns<&skill_cast_proto::Id, &skill_cast_proto::need_move, &skill_cast_proto::attack_range,
                &skill_cast_proto::action_name, &skill_cast_proto::key_frame, &skill_cast_proto::total_frame,
                &skill_cast_proto::c_feature>;
};

// A key frame of a skill. Id: "{cast}_{frame}", as in skill_cast_proto.key_frame
struct skill_frame_proto {
    std::string Id;
    int type;    // 1: no damage
    int effect;  // shown at the caster
    int vitro_type;
    int vitro_id;          // a vitro_proto, or 0
    int be_attack_effect;  // shown at each target that is hit
    int be_attack_effect_scale, delay;
    int dmg_rate_index;  // index in the skill's dmg_rate_list
    std::vector<int> dmg_rate_bylvl;
    int dmg_eletype;               // element of the damage
    std::vector<int> featureList;  // battle_feature_proto ids
    std::vector<int> buff_id;      // indices in the skill's buff_list
    using columns = Columns<&skill_frame_proto::Id, &skill_frame_proto::type, &skill_frame_proto::effect,
                            &skill_frame_proto::vitro_type, &skill_frame_proto::vitro_id,
                            &skill_frame_proto::be_attack_effect, &skill_frame_proto::be_attack_effect_scale,
                            &skill_frame_proto::delay, &skill_frame_proto::dmg_rate_index,
                            &skill_frame_proto::dmg_rate_bylvl, &skill_frame_proto::dmg_eletype,
                            &skill_frame_proto::featureList, &skill_frame_proto::buff_id>;
};

struct skill_target_strategy {
    int Id;
    int type;                             // meaning of the keys in param
    std::vector<std::vector<int>> param;  // [key, weight]
    using columns =
        Columns<&skill_target_strategy::Id, &skill_target_strategy::type, &skill_target_strategy::param>;
};

struct buff_proto {
    int Id;
    int reselect_target;  // 1: the buff selects its own targets, with the next three columns
    int target_type, target_strategy, target_count;
    int buff_prob;  // in per mille
    int type;       // 3: not on bosses; 5: only on bosses; all but 1 are blocked by immunity
    int flag_type, duration;
    int replace_type;  // what happens if the target has the buff already
    int can_clear;
    int effect_con;               // 1: active only if the conditions of all effects are met
    std::vector<int> add_effect;  // battle_effect_proto ids
    int effect_id;                // shown while the buff is active
    std::string c_icon, c_name, c_desc;
    using columns =
        Columns<&buff_proto::Id, &buff_proto::reselect_target, &buff_proto::target_type,
                &buff_proto::target_strategy, &buff_proto::target_count, &buff_proto::buff_prob,
                &buff_proto::type, &buff_proto::flag_type, &buff_proto::duration, &buff_proto::replace_type,
                &buff_proto::can_clear, &buff_proto::effect_con, &buff_proto::add_effect,
                &buff_proto::effect_id, &buff_proto::c_icon, &buff_proto::c_name, &buff_proto::c_desc>;
};

struct battle_effect_proto {
    int Id;
    int type;  // type of the effect class
    std::string condition;
    std::vector<int> values;  // parameters of the effect class
    using columns = Columns<&battle_effect_proto::Id, &battle_effect_proto::type,
                            &battle_effect_proto::condition, &battle_effect_proto::values>;
};

// Staging: slow motion, camera shake, a dark room.
struct battle_feature_proto {
    int Id;
    int type;  // type of the feature class
    int duration;
    int is_hide;  // 1: the other units are hidden
    std::vector<std::string> str_paramsList;
    std::vector<int> int_paramsList;
    using columns = Columns<&battle_feature_proto::Id, &battle_feature_proto::type,
                            &battle_feature_proto::duration, &battle_feature_proto::is_hide,
                            &battle_feature_proto::str_paramsList, &battle_feature_proto::int_paramsList>;
};

// Id: element of the attack
struct ele_damage_proto {
    int Id;
    // [element of the target, damage in per mille]; the default is 1000
    std::vector<std::vector<int>> fix_params;
    using columns = Columns<&ele_damage_proto::Id, &ele_damage_proto::fix_params>;
};

// A projectile. A frame is 33 ms.
struct vitro_proto {
    int Id, effect_id, type;
    int fly_time;  // in frames
    int affect_time, affect_interval, affect_times;
    int pos_type;  // where it starts: a VitroDefine::POS_TYPE_…
    using columns = Columns<&vitro_proto::Id, &vitro_proto::effect_id, &vitro_proto::type,
                            &vitro_proto::fly_time, &vitro_proto::affect_time, &vitro_proto::affect_interval,
                            &vitro_proto::affect_times, &vitro_proto::pos_type>;
};

// An event of an animation. Id: "{model}-{animation state}-{frame}"
struct anim_event_proto {
    std::string Id;
    int type;  // 1 effects, 2 sounds, 3 camera shake, 4 show windows, 5 hide windows
    std::vector<std::string> str_param_list;  // window names
    // effect or sound ids, or [duration in ms, strength in thousandths, count] of the shake
    std::vector<int> int_param_list;
    using columns = Columns<&anim_event_proto::Id, &anim_event_proto::type, &anim_event_proto::str_param_list,
                            &anim_event_proto::int_param_list>;
};

struct weapon_poro {
    int Id;
    int type;  // a single weapon or a pair
    std::string left_res, right_res;
    int scale;
    using columns = Columns<&weapon_poro::Id, &weapon_poro::type, &weapon_poro::left_res,
                            &weapon_poro::right_res, &weapon_poro::scale>;
};

// The part of a texture that is shown as a portrait, in thousandths. Id: name of the texture
struct portrait_correct_rawimage {
    std::string Id;
    int uv_rect_x, uv_rect_y, uv_rect_u, uv_rect_v;
    using columns = Columns<&portrait_correct_rawimage::Id, &portrait_correct_rawimage::uv_rect_x,
                            &portrait_correct_rawimage::uv_rect_y, &portrait_correct_rawimage::uv_rect_u,
                            &portrait_correct_rawimage::uv_rect_v>;
};

struct battle_test {
    int Id, posid, type, roleid, level, star, flvl;
    std::vector<std::vector<int>> delta_attr;
    std::vector<int> skill_list;
    using columns = Columns<&battle_test::Id, &battle_test::posid, &battle_test::type, &battle_test::roleid,
                            &battle_test::level, &battle_test::star, &battle_test::flvl,
                            &battle_test::delta_attr, &battle_test::skill_list>;
};

struct damage_range {
    int Id;
    std::vector<int> range_values;
    using columns = Columns<&damage_range::Id, &damage_range::range_values>;
};

using BattleRows =
    std::tuple<skill_proto, skill_cast_proto, skill_frame_proto, skill_target_strategy, buff_proto,
               battle_effect_proto, battle_feature_proto, ele_damage_proto, vitro_proto, anim_event_proto,
               weapon_poro, portrait_correct_rawimage, battle_test, damage_range>;

}  // namespace Hotfix
