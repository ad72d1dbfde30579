#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

// A horizontal slider, or a progress bar if it isn't interactable.
class Slider : public Control {
public:
    Slider() { transition = Transition::None; }

    float Value() const { return value; }
    // Clamps the value; NaN becomes the minimum. Raises onChanged only if the value changes.
    void SetValue(float newValue);
    void SetMaximum(float newMaximum);
    void SetWholeNumbers(bool whole);
    float Share() const;  // from 0 at the minimum to 1 at the maximum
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
    // The fill reaches from the left edge of its parent to the value. The handle is placed at the value.
    Handle<SceneObject> fill, handle;
};

}  // namespace Engine
