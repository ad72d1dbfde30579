#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Plays an opening animation, then starts the login. The player can skip it. Not used by default: to enable
// it, show this window instead of calling Init::StartLogin.
class UILoginAnimationComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    void PlayNext();
    void Finish();

    Part<SceneObject> blockBtn = Require("blockBtn");  // covers the screen between two clips
    Ref<UI> scene;
    std::size_t index = 0;  // of the next clip
};

}  // namespace Hotfix
