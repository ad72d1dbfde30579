#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The companion behind windows that fill the screen.
class UIBlurBgComponent : public AUIBaseComponent {
    Part<SceneObject> UIBlurBg = Require("UIBlurBg");
};

}  // namespace Hotfix
