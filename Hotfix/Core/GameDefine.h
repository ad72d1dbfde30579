#pragma once

#include <string_view>

namespace Hotfix {

struct GameDefine {
    static constexpr std::string_view TAG_BATTLE_COMMON = "BattleCommon";
    static constexpr float MIN_ARRIVAL_DIS = 0.01f;
    static constexpr int FRAME_TIME_MS = 33;  // at 30 frames a second and time scale 1
    static constexpr int VIEW_GAMEOBJECT_SHOW_WAIT_MS = 33;
    static constexpr float DO_ASYNC_LOAD_TEXTURE_ALPHA = 0.05f;
};

}  // namespace Hotfix
