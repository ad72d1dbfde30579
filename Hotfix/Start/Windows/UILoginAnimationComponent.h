#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Opens the game with a scene, and goes on to the login after it, or as soon as the player skips it. The
// start leads to the login directly: who wants the scene before it shows this window in its place.
class UILoginAnimationComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    void PlayNext();
    void GoOn();

    Part<SceneObject> blockBtn = Require("blockBtn");  // the whole screen, between two clips
    Ref<UI> scene;
    std::size_t index = 0;  // of the next clip
};

}  // namespace Hotfix
