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
    if (bOpenSelectHighLight && aHighMaterial) {
        const bool pressed = state == ControlState::Pressed;
        if (pressed == std::exchange(bIsPressed, pressed)) return;
        EachTarget([&](Graphic& graphic) { graphic.SetMaterial(pressed ? aHighMaterial.Get() : nullptr); });
    } else if (arrTargetGraphic.empty() || !Owner().IsActiveInHierarchy()) {
        Button::ShowState(state, instant);
    } else if (transition == Transition::Tint) {
        EachTarget([&](Graphic& graphic) { Tint(graphic, state, instant); });
    }
}
