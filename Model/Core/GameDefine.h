#pragma once

#include <string_view>

namespace Model {

struct GameDefine {
    static constexpr int FRAME_TIME_MS = 33;  // at 30 frames a second and time scale 1
    static constexpr float CAMERA_ANIM_FOV = 75;
    static constexpr float MIN_ARRIVAL_DIS = 0.01f;
    static constexpr std::string_view BATTLE_FEATURE = "BATTLE_FEATURE";  // key of a saved camera pose
    static constexpr int DES_WIDTH = 750;
    static constexpr int DES_HEIGHT = 1334;
};

struct SceneDefine {
    static constexpr std::string_view INIT_SCENE = "Init";
    static constexpr std::string_view EMPTY_SCENE = "Empty";
};

}  // namespace Model
