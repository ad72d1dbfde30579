#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

// A value between two ends, from left to right: a progress bar, or with `interactable` something to drag.
class Slider : public Control {
public:
    Slider() { transition = Transition::None; }

    float Value() const { return value; }
    // Clamped; what is no number counts as the minimum. Listeners hear of changes only.
    void SetValue(float newValue);
    float Maximum() const { return maximum; }
    void SetMaximum(float newMaximum);
    void SetWholeNumbers(bool whole);
    float Share() const;  // of the way from minimum to maximum
    Listeners<float> onChanged;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    bool Handles(PointerKind kind) const override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    void Follow(const PointerEvent& event);
    void Show();

    float minimum = 0, maximum = 1, value = 0;
    bool wholeNumbers = false;
    // The fill reaches from the left end of its parent to the value, the handle stands at it.
    Handle<SceneObject> fill, handle;
};

}  // namespace Engine
