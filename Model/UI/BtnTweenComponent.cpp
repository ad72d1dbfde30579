/*
 * Shrinks an object while it is pressed and lets it grow back. OnCreated makes both tweens once,
 * paused, and they are restarted for each press. `isPress` pairs them: a press sets it, and the
 * first of release, exit or disabling clears it and plays the way back.
 */
#include "Model/UI/BtnTweenComponent.h"

#include "Engine/Ui/Button.h"

namespace Model {

using Engine::PointerKind;

void BtnTweenComponent::OnCreated() {
    Engine::SceneObject& object = Owner();
    startTween = Engine::TweenScale(object, {SCALE_MAX, SCALE_MAX, SCALE_MAX}, TWEEN_TIME).Keep().Pause();
    endTween = Engine::TweenScale(object, {1, 1, 1}, TWEEN_TIME).Keep().Pause();
    object.transform.SetLocalScale({1, 1, 1});
}

bool BtnTweenComponent::Handles(PointerKind kind) const {
    return kind == PointerKind::Down || kind == PointerKind::Up || kind == PointerKind::Exit;
}

void BtnTweenComponent::OnPointerDown(const Engine::PointerEvent&) {
    const auto* button = Owner().Get<Engine::Button>();
    // Ignores a second press during the first, and buttons that can't be used. An object without a
    // Button reacts too.
    if (isPress || (button && !(button->IsEnabled() && button->IsInteractable()))) return;
    isPress = true;
    endTween.Pause();
    // A new press may interrupt the way back, so the shrinking starts from full size again.
    Owner().transform.SetLocalScale({1, 1, 1});
    startTween.Restart();
}

void BtnTweenComponent::Release() {
    // Without the exchange, a release after an exit would play the end tween a second time.
    if (std::exchange(isPress, false)) ShowEndTween();
}

void BtnTweenComponent::ShowEndTween() {
    startTween.Pause();
    endTween.Restart();
}

}  // namespace Model
