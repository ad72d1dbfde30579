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
    lastState.clear();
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
    if (!animator && object) {
        animator = &object->Add<Engine::Animator>();
        if (UIAssetComponent* const assets = GetParent<UI>()->AssetComponent()) {
            animator->SetController(
                assets->GetAsset<Engine::AnimatorController>(BundleNameDefine::UIANIMATIONS, "UICommonCtrl"));
        }
    }
    if (!IsHasState(state)) return;
    animator->Play(state);
    animator->Evaluate(0);  // the first pose shows at once
    animator->speed = speed;
    playingState = state;
    callback = std::move(finished);
    isStop = false;
}

bool UIAnimatorComponent::HasFinished() const {
    if (!animator->Owner().IsActiveInHierarchy()) return true;
    const Engine::AnimatorState state = animator->State();
    return !state.loop && (state.normalizedTime >= 1 || state.inTransition);
}

void UIAnimatorComponent::Update() {
    if (isStop || !animator || playingState.empty()) return;
    if (!HasFinished()) return RaiseEvents();
    isStop = true;
    playingState.clear();
    if (const auto finished = std::exchange(callback, nullptr)) finished();
}

void UIAnimatorComponent::RaiseEvents() {
    const Engine::AnimatorState state = animator->State();
    if (eventList.empty() || state.loop || state.name != playingState) return;
    const auto time =
        static_cast<float>(Engine::RoundHalfToEven(state.normalizedTime * state.length * 100.0) / 100);
    if (playingState == lastState && std::abs(time - lastFrame) < 0.001f) return;
    const float before = lastFrame;
    lastFrame = time;
    lastState = playingState;
    const Ref<UIAnimatorComponent> self = this;
    for (const EventInfo& event : std::vector(eventList)) {
        if (!self) return;
        if (event.State == state.name && event.Trigger > before && event.Trigger <= time) event.Action();
    }
}

void UIAnimatorComponent::PauseAnimator() {
    if (isStop || !animator) return;
    isStop = true;
    stopSpeed = std::exchange(animator->speed, 0.0f);
}

void UIAnimatorComponent::RunAnimator() {
    if (!isStop || !animator || playingState.empty()) return;
    isStop = false;
    animator->speed = stopSpeed;
}

void UIAnimatorComponent::AddEvent(std::string state, float trigger, std::function<void()> action) {
    eventList.push_back({std::move(state), trigger, std::move(action)});
}

}  // namespace Hotfix
