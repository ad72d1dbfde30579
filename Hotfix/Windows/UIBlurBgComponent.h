#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The companion behind full-screen windows.
class UIBlurBgComponent : public AUIBaseComponent {
    Part<SceneObject> UIBlurBg = Require("UIBlurBg");
};

}  // namespace Hotfix
