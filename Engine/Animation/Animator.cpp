/*
 * Plays one clip at a time on an object and switches clips when parameters ask for it. In each
 * frame Step first follows new parameters, then Advance moves the time and raises the events it
 * passes, and then Evaluate applies the pose. Once a clip that doesn't loop has applied its last
 * pose, only the time goes on. Other ways to start a state go through Play, which resets the
 * progress. An enabled animator is in the list of Animations, which calls Step.
 */
#include "Engine/Animation/Animator.h"

#include "Engine/Animation/Animations.h"
#include "Engine/Figures/Skeleton.h"

namespace Engine {

void Animator::Describe(Fields& fields) {
    fields("controller", controller)("speed", speed)("unscaled", unscaled);
}

// The clip is cleared first because Play ignores unknown states: without a default state, the old
// controller's clip would go on. The parameters are copied, so setting them doesn't change the
// shared controller.
void Animator::SetController(AnimatorController* value) {
    controller = value;
    clip = nullptr;
    parameters = value ? value->parameters : std::vector<AnimatorParameter>();
    PlayDefault();
}

void Animator::Play(std::string_view state, int layer, float startTime) {
    AnimationClip* const found = controller && layer == 0 ? controller->Find(state) : nullptr;
    if (!found) return;
    clip = found;
    normalizedTime = startTime;
    isAtEnd = false;
    hasNewParameters = false;
    blendLeft = 0;
}

// The pose must be stored before the new clip changes it. The blend times are set after Play,
// which clears them. With 0 seconds, Evaluate returns before it divides by blendSeconds.
void Animator::BlendTo(std::string_view state, float seconds) {
    auto* const skeleton = Owner().Get<Skeleton>();
    if (skeleton && seconds > 0) skeleton->StorePose();
    Play(state);
    blendSeconds = blendLeft = seconds;
}

void Animator::Evaluate(float seconds) {
    Advance(seconds);
    // Checked again after Advance, because a listener may have removed the clip.
    if (!clip) return;
    // At 2.25 a looping clip is at 0.25 of its length; any other clip stays at 1.
    const float place = clip->loop ? normalizedTime - std::floor(normalizedTime) : Clamp01(normalizedTime);
    isAtEnd = !clip->loop && normalizedTime >= 1;
    clip->Apply(Owner(), place * clip->length);
    if (blendLeft <= 0) return;
    // The share of the stored pose falls smoothly from 1 to 0. With 0.1 of 0.4 seconds left it is
    // 0.25, which gives a weight of about 0.16.
    const float share = blendLeft / blendSeconds;
    if (auto* skeleton = Owner().Get<Skeleton>()) skeleton->BlendStoredPose(share * share * (3 - 2 * share));
}

void Animator::Step(float seconds) {
    if (hasNewParameters) FollowParameters();
    isAtEnd ? Advance(seconds) : Evaluate(seconds);
}

void Animator::Advance(float seconds) {
    if (!clip) return;
    // Blending takes plain seconds; the state's speed affects only the clip.
    blendLeft -= seconds;
    const float from = normalizedTime;
    // At normal speed, 0.5 seconds of a clip of 2 seconds add 0.25. A clip without length ends at
    // once.
    normalizedTime += clip->length > 0 ? seconds * StateSpeed() / clip->length : 1;
    if (!clip->events.empty()) RaiseEvents(from, normalizedTime);
}

// Raises the events between two normalized times, which keep counting through the rounds of a
// loop. From 0.9 to 1.3, an event at 0.25 of the clip is tried at 0.25 and 1.25, and is raised
// once, for 1.25.
void Animator::RaiseEvents(float from, float to) {
    // A listener may play another clip, or unload this one.
    const Handle<AnimationClip> playing = clip;
    // Names are collected before any is raised, because a listener may destroy the clip and its
    // events.
    std::vector<std::string> passed;
    const float length = playing->length;
    // The limit of 3 keeps a very long step from raising the events of every round it skips.
    const int rounds = playing->loop ? static_cast<int>(std::min(to - from, 3.0f)) + 1 : 0;
    const float start = playing->loop ? std::floor(from) : 0;
    for (int round = 0; round <= rounds; ++round) {
        for (const AnimationClip::Event& event : playing->events) {
            // The range excludes its start and includes its end, so an event on the border of two
            // steps is raised once.
            const float at = start + static_cast<float>(round) + (length > 0 ? event.time / length : 0);
            // An event at time 0 belongs to the first step.
            if ((at > from || (at == 0 && from == 0)) && at <= to) passed.push_back(event.name);
        }
    }
    for (const std::string& name : passed) {
        // Once a listener has started another clip, the remaining events of this one are dropped.
        if (clip == playing) onEvent.Raise(name);
    }
}

// The first transition whose condition holds decides, even if its state is unknown or already
// playing. An unknown parameter counts as 0.
void Animator::FollowParameters() {
    hasNewParameters = false;
    if (!controller) return;
    for (const AnimatorTransition& transition : controller->transitions) {
        if (Get(transition.when) != transition.is) continue;
        const auto parameter = std::ranges::find(parameters, transition.when, &AnimatorParameter::name);
        // A trigger is used up by the match, whether or not the state changes.
        if (parameter != parameters.end() && parameter->kind == AnimatorParameter::Trigger)
            parameter->value = 0;
        AnimationClip* const next = controller->Find(transition.to);
        // Without this, setting any parameter could restart the clip that is playing.
        if (!next || clip == next) return;
        BlendTo(transition.to, transition.seconds);
        return;
    }
}

// Needs a clip, which Advance has checked. The first transition to this state that names a speed
// parameter counts.
float Animator::StateSpeed() const {
    if (!controller) return 1;
    for (const AnimatorTransition& transition : controller->transitions) {
        if (!transition.speed.empty() && clip->Name() == transition.to) return Get(transition.speed);
    }
    return 1;
}

bool Animator::HasParameter(std::string_view name) const {
    return std::ranges::find(parameters, name, &AnimatorParameter::name) != parameters.end();
}

float Animator::Get(std::string_view name) const {
    const auto found = std::ranges::find(parameters, name, &AnimatorParameter::name);
    return found == parameters.end() ? 0 : found->value;
}

void Animator::Set(std::string_view name, AnimatorParameter::Kind kind, float value) {
    const auto found = std::ranges::find(parameters, name, &AnimatorParameter::name);
    if (found == parameters.end() || found->kind != kind) return;
    found->value = value;
    // Set even if the value is the same, so the transitions are checked again.
    hasNewParameters = true;
}

AnimatorState Animator::State() const {
    if (!clip) return {};
    return {clip->Name(), clip->length, clip->loop, normalizedTime, blendLeft > 0};
}

void Animator::OnCreated() {
    if (!clip) SetController(controller.Get());
}

void Animator::OnEnabled() {
    Animations::Current().animators.push_back(this);
    // After the object was inactive, the default state starts over. If only the animator was
    // disabled, its clip goes on where it was.
    if (!std::exchange(restarts, false)) return;
    clip = nullptr;
    PlayDefault();
}

void Animator::OnDisabled() {
    std::erase(Animations::Current().animators, this);
    restarts = !Owner().IsActiveInHierarchy();
}

}  // namespace Engine
