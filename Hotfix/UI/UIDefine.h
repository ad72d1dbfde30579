#pragma once

#include <string_view>

#include "Engine/Animation/Ease.h"

namespace Hotfix {

// Animation clips of windows. The animators' states have the same names.
struct ClipNameDefine {
    static constexpr std::string_view SHOW = "UIShow";
    static constexpr std::string_view HIDE = "UIHide";
    static constexpr std::string_view WINDOWSHOW = "UIWindowShow";
    static constexpr std::string_view UIBOSSSHOW = "UIBossShow";
    static constexpr std::string_view EQUIP_OPEN = "equip_open";
    static constexpr std::string_view EQUIP_STAR = "equip_star";
    static constexpr std::string_view EQUIP_MAGIC_ROTATE = "equip_rotation";
};

// Times are in seconds.
struct TweenDefine {
    static constexpr float UILOADING_TRANSFER_IN_TIME = 0;
    static constexpr float UILOADING_TRANSFER_OUT_TIME = 0.25f;
    static constexpr float UI_OPEN_SCALE = 0.8f;
    static constexpr float UI_OPEN_DURATION = 0.3f;
    static constexpr int UI_OPEN_DURATION_INT = 300;  // ms
    static constexpr Engine::Ease UI_OPEN_EASE = Engine::Ease::OutBack;
};

// Scale factors for icons that are shown at another size than they were drawn.
struct ScaleDefine {
    static constexpr float Common136To116 = 0.853f;
    static constexpr float Common136To78 = 0.574f;
    static constexpr float Common136To100 = 0.735f;
    static constexpr float Common134To130 = 0.97f;
    static constexpr float Common134To80 = 0.597f;
    static constexpr float Common134To68 = 0.507f;
    static constexpr float Common134To70 = 0.522f;
    static constexpr float Common95To116 = 1.22f;
};

}  // namespace Hotfix
