#pragma once

#include "Engine/Animation/AnimatorController.h"
#include "Engine/Assets/AssetField.h"
#include "Engine/Core/Listeners.h"

namespace Engine {

// What an animator is playing.
struct AnimatorState {
    std::string name;  // empty: nothing
    float length = 0;  // in seconds
    bool loop = false;
    float normalizedTime = 0;  // 1 is the clip's end; grows past it
    bool inTransition = false;
};

// Plays the clips of its controller on its object and its descendants. Does nothing without clips. Stops
// while its object is inactive, and then restarts with the default state. While it is disabled, it doesn't
// advance by itself, but Play and Evaluate work.
class Animator : public Behaviour {
public:
    AnimatorController* Controller() const { return controller.Get(); }
    // Restarts with the default state.
    void SetController(AnimatorController* value);

    // Starts a state, even if it is playing already. The pose is applied in the next animator step or
    // Evaluate. Ignores unknown states, and layers other than 0.
    void Play(std::string_view state, int layer = 0, float normalizedTime = 0);
    // Starts a state and blends from the figure's current pose for this time.
    void BlendTo(std::string_view state, float seconds);
    // Advances by this time and applies the pose immediately.
    void Evaluate(float seconds);
    // Called in every frame. Like Evaluate, but a clip that has ended no longer changes any objects.
    void Step(float seconds);
    // Returns the state of layer 0.
    AnimatorState State() const;

    // The controller's parameters. Changes take effect in the next animator step, unless Play is called
    // before. Parameters that the controller lacks or has with another type are ignored.
    bool HasParameter(std::string_view name) const;
    void SetFloat(std::string_view name, float value) { Set(name, AnimatorParameter::Float, value); }
    void SetInt(std::string_view name, int value) {
        Set(name, AnimatorParameter::Int, static_cast<float>(value));
    }
    void SetBool(std::string_view name, bool value) { Set(name, AnimatorParameter::Bool, value); }
    void SetTrigger(std::string_view name) { Set(name, AnimatorParameter::Trigger, 1); }
    float Get(std::string_view name) const;

    // Raised for each event of a clip, in the step that passes it.
    Listeners<const std::string&> onEvent;

    float speed = 1;
    bool unscaled = false;  // ignores the clock's time scale

    void Describe(Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Advance(float seconds);
    void PlayDefault() { Play(controller ? controller->defaultState : std::string()); }
    void Set(std::string_view name, AnimatorParameter::Kind kind, float value);
    void FollowParameters();
    void RaiseEvents(float from, float to);
    float StateSpeed() const;

    Handle<AnimatorController> controller;
    Handle<AnimationClip> clip;
    float normalizedTime = 0;
    bool isAtEnd = false;   // the clip has ended, and its last pose was applied
    bool restarts = false;  // the object was inactive
    std::vector<AnimatorParameter> parameters;
    bool hasNewParameters = false;          // parameters were set
    float blendSeconds = 0, blendLeft = 0;  // total and remaining time
};

}  // namespace Engine
