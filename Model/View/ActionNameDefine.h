#pragma once

#include <string_view>

namespace Model {

// Names that models, tables and both layers share.
struct ActionNameDefine {
    // Animator controllers of a model's bundle.
    static constexpr std::string_view NormalController = "normal";
    static constexpr std::string_view BattleController = "battle";
    // Their parameters.
    static constexpr std::string_view STATE = "state";
    static constexpr std::string_view MOTION_SPEED = "MotionSpeed";

    static constexpr std::string_view IDLE = "idle";
    static constexpr std::string_view RUN = "run";
    static constexpr std::string_view BREAK_IDLE = "break_idle";
    static constexpr std::string_view STUN = "stun";
    // Continuous states. A state's index here is its value of the parameter "state".
    static constexpr std::string_view ACTION_NAME_LIST[] = {IDLE, RUN, BREAK_IDLE, STUN};

    static constexpr std::string_view ATTACK = "attack";
    static constexpr std::string_view ACTIVE_SKILL = "active_skill";
    static constexpr std::string_view ULTI_SKILL = "ulti_skill";
    static constexpr std::string_view HURT = "hit";
    static constexpr std::string_view DEAD = "die";
    static constexpr std::string_view WIN = "victory";
    static constexpr std::string_view RUSH = "rush";
    static constexpr std::string_view BACK = "back";
    static constexpr std::string_view SHOW = "show";
    static constexpr std::string_view LIMB = "limb";

    // Types of animation events.
    static constexpr int ANIM_EVENT_TYPE_ADD_EFFECT = 1;
    static constexpr int ANIM_EVENT_TYPE_PLAY_SOUND = 2;
    static constexpr int ANIM_EVENT_TYPE_SHAKE_CAMERA = 3;
    static constexpr int ANIM_EVENT_TYPE_SHOW_UI = 4;
    static constexpr int ANIM_EVENT_TYPE_HIDE_UI = 5;
};

}  // namespace Model
