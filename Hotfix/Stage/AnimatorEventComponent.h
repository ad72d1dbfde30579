#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class Body;

// What happens around a body while it acts: effects, sounds, a shaking camera and windows, by the frames of
// its actions in `anim_event_proto`. Nothing in a battle depends on it.
class AnimatorEventComponent : public Component {
public:
    void Awake();
    // Films it the way that its model carries, until the present action ends.
    void PlayCameraAnim(int fov, int farClip, void (*then)());

    void Dispose() override;

private:
    void OnFrame(const std::string& state, int frame);

    Ref<Body> body;
    std::vector<std::int64_t> effectList;
};

}  // namespace Hotfix
