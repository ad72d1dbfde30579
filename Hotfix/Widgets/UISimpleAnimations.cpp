/*
 * Runs linear animations on frame time. A derived class's Start stores its end points and calls
 * Begin; Update then turns the elapsed time into a progress from 0 to 1 and passes it to Apply.
 * The action runs when the progress reaches 1 or when End stops a running animation.
 */
#include "Hotfix/Widgets/UISimpleAnimations.h"

#include "Engine/Scene/SceneObject.h"

namespace Hotfix {

void UISimpleAnimation::Begin(int newDuration, Callback<void()> newAction) {
    procTime = 0;
    duration = newDuration;
    action = std::move(newAction);
    isPlaying = true;
}

void UISimpleAnimation::Update(int frameTime) {
    if (!isPlaying) return;
    procTime += frameTime;
    // 250 of 1000 ms gives 0.25. A duration of zero or less gives 1 at the first Update, without a
    // division by zero.
    const float progress =
        procTime < duration ? static_cast<float>(procTime) / static_cast<float>(duration) : 1;
    Apply(progress);
    if (progress < 1) return;
    // The state is settled before the action runs, because the action may call Start or End.
    // Setting it afterwards would undo that. Time beyond the duration is dropped: a round of 100
    // ms that ends at 112 starts the next one at 0.
    procTime = 0;
    isPlaying = isLoop;
    action();
}

void UISimpleAnimation::End() {
    // Clearing the flag first means that a repeated End, even from within the action, doesn't call
    // the action again.
    if (!std::exchange(isPlaying, false)) return;
    action();
}

void UIAlphaSimpleAnim::Start(Engine::SceneObject& node, float newStart, float newTarget, int duration,
                              Callback<void()> action) {
    canvasGroup = &node.GetOrAdd<Engine::OpacityGroup>();
    start = newStart;
    target = newTarget;
    Begin(duration, std::move(action));
}

void UIAlphaSimpleAnim::Apply(float progress) {
    // If the object is gone, the animation still runs its time and calls the action.
    if (canvasGroup) canvasGroup->alpha = Engine::Lerp(start, target, progress);
}

void UIRotateSimpleAnim::Start(Engine::SceneObject& newSelf, Engine::Vector3 newStart,
                               Engine::Vector3 newTarget, int duration, Turns turns,
                               Callback<void()> action) {
    self = &newSelf;
    start = newStart;
    target = newTarget;
    // Set on each Start, since an earlier endless turn would otherwise make this one loop too.
    isLoop = turns == Turns::ForEver;
    Begin(duration, std::move(action));
}

void UIRotateSimpleAnim::Apply(float progress) {
    if (self) self->transform.SetLocalEulerAngles(Engine::Lerp(start, target, progress));
}

void UIMoveToTransfromSimpleAnim::Start(Engine::SceneObject& newSelf, const Engine::SceneObject& newTarget,
                                        int duration, Callback<void()> action) {
    self = &newSelf;
    start = newSelf.transform.Position();
    // Copied once, so the path doesn't change if the target moves later.
    target = newTarget.transform.Position();
    Begin(duration, std::move(action));
}

void UIMoveToTransfromSimpleAnim::Apply(float progress) {
    if (self) self->transform.SetPosition(Engine::Lerp(start, target, progress));
}

}  // namespace Hotfix
