#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The frame of many windows. Each window adjusts its size.
class UIWindowBgComponent : public AUIBaseComponent {
public:
    void SetWindow(Engine::Vector2 anchoredPosition, Engine::Vector2 sizeDelta);

private:
    Part<SceneObject> window = Require("window");
};

}  // namespace Hotfix
