#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shortcuts for developers, in the lobby of development builds. The template is "UITemporaryEnter".
class UITemporaryEnterComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    void CreateTemporaryEnter(const std::string& name, std::function<void()> action);

    Part<SceneObject> temporaryEnter = Require("TemporaryEnter"), root = Require("TemporaryEnterRoot"),
                      switchBtn = Require("TemporaryEnterSwitch");
};

}  // namespace Hotfix
