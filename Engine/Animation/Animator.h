#pragma once

#include "Engine/Animation/AnimatorController.h"
#include "Engine/Assets/AssetField.h"

namespace Engine {

// What an animator is playing.
struct AnimatorState {
    std::string_view name;  // empty: nothing
    float length = 0;       // in seconds
    bool loop = false;
    float normalizedTime = 0;  // 1 is the clip's end; grows past it
    bool inTransition = false;
};

// Plays the clips of its controller on its object and what is below. Without a controller, or with one that
// has no clips, it does nothing. On an inactive object it stands still, and begins anew with the default
// state when that becomes active again. Disabled it doesn't advance, but can be played and evaluated by hand.
class Animator : public Behaviour {
public:
    AnimatorController* Controller() const { return controller.Get(); }
    // Begins anew with the default state.
    void SetController(AnimatorController* value);

    // Starts the state from there, also when it is the running one. An unknown one is ignored.
    void Play(std::string_view state, int layer = 0, float normalizedTime = 0);
    // Moves on by so many seconds and applies the pose, in the call.
    void Evaluate(float seconds);
    // Of layer 0. The name lives as long as the controller.
    AnimatorState State() const;

    float speed = 1;
    bool unscaled = false;  // of the clock's time scale

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Handle<AnimatorController> controller;
    const AnimationClip* clip = nullptr;
    float normalizedTime = 0;
};

}  // namespace Engine
