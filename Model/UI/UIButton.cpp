/*
 * Shows the button's state on its own target graphic and those in arrTargetGraphic, either by a
 * shared highlight material while pressed or by tinting. With the highlight active, tints are
 * skipped altogether.
 */
#include "Model/UI/UIButton.h"

using namespace Engine;

void UIButton::Describe(Fields& fields) {
    Button::Describe(fields);
    fields("arrTargetGraphic", arrTargetGraphic)("bOpenSelectHighLight", bOpenSelectHighLight);
}

void UIButton::SetUpHighMaterial(Material* aMaterial) {
    aHighMaterial = aMaterial;
    if (aMaterial) bOpenSelectHighLight = true;
}

void UIButton::OnDestroyed() { aHighMaterial = nullptr; }

template <class F>
void UIButton::EachTarget(const F& visit) const {
    if (Graphic* own = TargetGraphic()) visit(*own);
    for (const auto& graphic : arrTargetGraphic) {
        if (graphic) visit(*graphic);
    }
}

void UIButton::ShowState(ControlState state, bool instant) {
    const bool lights = bOpenSelectHighLight && aHighMaterial;
    const bool lit = lights && state == ControlState::Pressed;
    // Touches materials only when the highlight goes on or off. Null takes the highlight material
    // off again.
    if (lit != std::exchange(bIsPressed, lit)) {
        EachTarget([&](Graphic& graphic) { graphic.SetMaterial(lit ? aHighMaterial.Get() : nullptr); });
    }
    if (lights) return;
    // Without further graphics, or while the object is inactive, the base class shows the state.
    if (arrTargetGraphic.empty() || !Owner().IsActiveInHierarchy()) {
        Button::ShowState(state, instant);
    } else if (transition == Transition::Tint) {
        EachTarget([&](Graphic& graphic) { Tint(graphic, state, instant); });
    }
}
