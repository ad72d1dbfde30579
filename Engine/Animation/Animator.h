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

// Plays the clips of its controller on its object and what is below. Without a controller, or with one that
// has no clips, it does nothing. On an inactive object it stands still, and begins anew with the default
// state when that becomes active again. Disabled it doesn't advance, but can be played and evaluated by hand.
class Animator : public Behaviour {
public:
    AnimatorController* Controller() const { return controller.Get(); }
    // Begins anew with the default state.
    void SetController(AnimatorController* value);

    // Starts the state from there, also when it is the running one. The pose comes with the next animator
    // step or Evaluate. An unknown state, or a layer other than 0, is ignored.
    void Play(std::string_view state, int layer = 0, float normalizedTime = 0);
    // The same for a figure, which leaves the pose of this moment within so many seconds.
    void ChangeTo(std::string_view state, float seconds);
    // Moves on by so many seconds and applies the pose, in the call.
    void Evaluate(float seconds);
    // The same for each frame, but that a clip lets go of what it moved once it has ended.
    void Step(float seconds);
    // Of layer 0.
    AnimatorState State() const;

    // The parameters of the controller. What is set acts in the next animator step, and is forgotten when a
    // state is played before. One that the controller lacks, or has as another kind, is ignored.
    bool HasParameter(std::string_view name) const;
    void SetFloat(std::string_view name, float value) { Set(name, AnimatorParameter::Float, value); }
    void SetInt(std::string_view name, int value) {
        Set(name, AnimatorParameter::Int, static_cast<float>(value));
    }
    void SetBool(std::string_view name, bool value) { Set(name, AnimatorParameter::Bool, value); }
    void SetTrigger(std::string_view name) { Set(name, AnimatorParameter::Trigger, 1); }
    float Get(std::string_view name) const;

    // Hears the events of its clips, each in the step that passes it.
    Listeners<const std::string&> onEvent;

    float speed = 1;
    bool unscaled = false;  // by the clock's time scale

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
    bool isAtEnd = false;  // and so is what it moves
    bool rewinds = false;  // the object was inactive
    std::vector<AnimatorParameter> parameters;
    bool hasNews = false;                     // of parameters
    float changeSeconds = 0, changeLeft = 0;  // of the way from another pose
};

}  // namespace Engine
