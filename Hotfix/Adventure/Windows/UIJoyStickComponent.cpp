/*
 * Turns a drag on the root object into a direction for moving creatures in the scene. Begin stores
 * the start point and shows the stick, Pull moves it and passes the direction on, and Stop hides
 * it and ends the movement. isBeginDrag ties them together: outside a drag, Pull and Stop do
 * nothing.
 */
#include "Hotfix/Adventure/Windows/UIJoyStickComponent.h"

#include "Engine/Render/Camera.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Model/UI/MonoBaseTouch.h"

namespace Hotfix {

using Engine::PointerEvent;

void UIJoyStickComponent::Awake() {
    auto& touch = mUI().RootObject->GetOrAdd<Model::MonoBaseTouch>();
    touch.OnHandleBeginDrag = [this](const PointerEvent& event) { Begin(event); };
    touch.OnHandleDrag = [this](const PointerEvent& event) { Pull(event); };
    touch.OnHandleEndDrag = [this](const PointerEvent&) { Stop(); };
    SetActive(false);
}

void UIJoyStickComponent::SetActive(bool shown) {
    bg->SetActive(shown);
    stick->SetActive(shown);
}

void UIJoyStickComponent::Begin(const PointerEvent& event) {
    isBeginDrag = true;
    startScreenPos = event.position;
    SetActive(true);
    const auto base =
        Engine::ScreenToPlane(startScreenPos, mUI().RootObject->transform, event.pressCamera.Get());
    if (base) bg->transform.SetPosition(*base);
    Pull(event);
}

void UIJoyStickComponent::Pull(const PointerEvent& event) {
    if (!isBeginDrag) return;
    const Engine::Vector2 way = event.position - startScreenPos;
    const float distance = way.Length();
    // Begin calls Pull with the finger still at the start, where the distance is 0 and can't be
    // divided by.
    const Engine::Vector2 direction = distance > 0 ? way * (1 / distance) : Engine::Vector2();
    // The stick follows the finger up to the radius: 50 pixels away it is under the finger, at 300
    // it stays 120 from the start.
    const auto knob = Engine::ScreenToPlane(startScreenPos + direction * std::min(distance, radius),
                                            mUI().RootObject->transform, event.pressCamera.Get());
    if (knob) stick->transform.SetPosition(*knob);
    if (const auto* scene = VorrimComponent::InstanceOrNone()) scene->ControlCreatureMove(direction);
}

void UIJoyStickComponent::Stop() {
    // Clearing the flag here makes a hide after the end of a drag harmless: the scene isn't told
    // to stop twice.
    if (!std::exchange(isBeginDrag, false)) return;
    SetActive(false);
    if (const auto* scene = VorrimComponent::InstanceOrNone()) scene->StopControlCreatureMove();
}

}  // namespace Hotfix
