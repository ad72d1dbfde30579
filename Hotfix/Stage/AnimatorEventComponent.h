#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class Body;

// Plays the effects, sounds, camera shakes and windows that `anim_event_proto` defines for the frames of a
// body's actions. The battle rules don't depend on it.
class AnimatorEventComponent : public Component {
public:
    void Awake();
    // Lets the camera follow the path in the model's current animation. Calls `then` at the end.
    void PlayCameraAnim(int fov, int farClip, void (*then)());

    void Dispose() override;

private:
    void OnFrame(const std::string& state, int frame);

    Ref<Body> body;
    std::vector<std::int64_t> effectList;
};

}  // namespace Hotfix
