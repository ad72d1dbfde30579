/*
 * Plays one animator state at a time and reports its end and its timed events. Play starts a
 * state, and Update then follows it every frame, raises the events that are due and finally calls
 * the callback. Callbacks may dispose this component or start another state, so `self` and `plays`
 * are checked after them.
 */
#include "Hotfix/UI/UIAnimatorComponent.h"

#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {

void UIAnimatorComponent::Awake() {
    const auto& object = GetParent<UI>()->RootObject;
    animator = object ? object->Get<Engine::Animator>() : nullptr;
    playingState.clear();
    callback = nullptr;
    isStop = true;
    eventList.clear();
    lastFrame = 0;
}

void UIAnimatorComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    callback = nullptr;
    eventList.clear();
}

bool UIAnimatorComponent::IsHasState(std::string_view state) const {
    return animator && animator->Controller() && animator->Controller()->Find(state);
}

void UIAnimatorComponent::Play(std::string_view state, std::function<void()> finished, float speed) {
    const auto& object = GetParent<UI>()->RootObject;
    // An object without an animator gets one with the common controller. Without a window there is
    // no controller, so IsHasState fails below.
    if (!animator && object) {
        animator = &object->Add<Engine::Animator>();
        if (UIAssetComponent* const assets = GetParent<UI>()->AssetComponent()) {
            animator->SetController(
                assets->GetAsset<Engine::AnimatorController>(BundleNameDefine::UIANIMATIONS, "UICommonCtrl"));
        }
    }
    // An unknown state changes nothing: the current one goes on, and `finished` is not called.
    if (!IsHasState(state)) return;
    animator->Play(state);
    animator->Evaluate(0);  // show the first frame immediately
    animator->speed = speed;
    playingState = state;
    callback = std::move(finished);
    isStop = false;
    lastFrame = 0;
    ++plays;
}

// The engine's animator forgets its state when its object becomes inactive.
bool UIAnimatorComponent::IsInterrupted() const {
    return !animator->Owner().IsActiveInHierarchy() || animator->State().name != playingState;
}

void UIAnimatorComponent::Update() {
    if (isStop || !animator || playingState.empty()) return;
    const bool isInterrupted = IsInterrupted();
    if (isInterrupted) {
        // Jumps to the end of the state, so that the object shows its last frame and the callback
        // still comes, even for a loop.
        animator->Play(playingState, 0, 1);
        animator->Evaluate(0);
    }
    const Ref<UIAnimatorComponent> self = this;
    const int play = plays;
    RaiseEvents();
    if (!self || isStop || plays != play) return;
    const Engine::AnimatorState state = animator->State();
    if (!isInterrupted && (state.loop || state.normalizedTime < 1)) return;
    isStop = true;
    playingState.clear();
    // The callback is cleared before the call, because it may call Play, which sets a new one.
    if (const auto finished = std::exchange(callback, nullptr)) finished();
}

void UIAnimatorComponent::RaiseEvents() {
    const Engine::AnimatorState state = animator->State();
    if (eventList.empty() || state.loop) return;
    const float passed = std::min(state.normalizedTime, 1.0f) * state.length;
    const auto time = static_cast<float>(Engine::RoundHalfToEven(passed * 100.0) / 100);
    const float before = std::exchange(lastFrame, time);
    const Ref<UIAnimatorComponent> self = this;
    const int play = plays;
    // Works on a copy, since an action may call AddEvent.
    for (const EventInfo& event : std::vector(eventList)) {
        if (!self || plays != play) return;
        // Includes the present time but not the previous one, so a trigger at 0.5 is raised in the
        // frame that reaches 0.5 and not again in the next.
        if (event.State == state.name && event.Trigger > before && event.Trigger <= time) event.Action();
    }
}

void UIAnimatorComponent::PauseAnimator() {
    // A second pause must not get further, or it would store 0 as the speed to resume with.
    if (isStop || !animator) return;
    isStop = true;
    stopSpeed = std::exchange(animator->speed, 0.0f);
}

void UIAnimatorComponent::RunAnimator() {
    // A finished state has an empty name and can't be resumed.
    if (!isStop || !animator || playingState.empty()) return;
    isStop = false;
    animator->speed = stopSpeed;
}

// Events stay after they were raised, and apply again whenever their state is played.
void UIAnimatorComponent::AddEvent(std::string state, float trigger, std::function<void()> action) {
    eventList.push_back({std::move(state), trigger, std::move(action)});
}

}  // namespace Hotfix
