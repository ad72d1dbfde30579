#include "Engine/Animation/Animator.h"

#include "Engine/Animation/Animations.h"

namespace Engine {

void Animator::Describe(Fields& fields) {
    fields("controller", controller)("speed", speed)("unscaled", unscaled);
}

void Animator::SetController(AnimatorController* value) {
    controller = value;
    clip = nullptr;
    PlayDefault();
}

void Animator::Play(std::string_view state, int layer, float startTime) {
    AnimationClip* const found = controller && layer == 0 ? controller->Find(state) : nullptr;
    if (!found) return;
    clip = found;
    normalizedTime = startTime;
    isAtEnd = false;
}

void Animator::Evaluate(float seconds) {
    Advance(seconds);
    if (!clip) return;
    const float place = clip->loop ? normalizedTime - std::floor(normalizedTime) : Clamp01(normalizedTime);
    isAtEnd = !clip->loop && normalizedTime >= 1;
    clip->Apply(Owner(), place * clip->length);
}

void Animator::Step(float seconds) { isAtEnd ? Advance(seconds) : Evaluate(seconds); }

void Animator::Advance(float seconds) {
    if (clip) normalizedTime += clip->length > 0 ? seconds / clip->length : 1;
}

AnimatorState Animator::State() const {
    if (!clip) return {};
    return {clip->Name(), clip->length, clip->loop, normalizedTime, false};
}

void Animator::OnCreated() {
    if (!clip) PlayDefault();
}

void Animator::OnEnabled() {
    Animations::Current().animators.push_back(this);
    if (!std::exchange(rewinds, false)) return;
    clip = nullptr;
    PlayDefault();
}

void Animator::OnDisabled() {
    std::erase(Animations::Current().animators, this);
    rewinds = !Owner().IsActiveInHierarchy();
}

}  // namespace Engine
