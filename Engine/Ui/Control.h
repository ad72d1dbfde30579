#pragma once

#include "Engine/Scene/Fields.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/PointerHandler.h"

namespace Engine {

enum class ControlState { Normal, Highlighted, Pressed, Disabled };

// How a control shows its state.
enum class Transition {
    None,
    Tint,      // fades the target graphic to the state's colour
    Animation  // plays the animator's state of the same name
};
template <>
struct EnumNames<Transition> {
    static constexpr std::string_view names[] = {"None", "Tint", "Animation"};
};

struct StateColors {
    Color normal, highlighted{0.96f, 0.96f, 0.96f, 1}, pressed{0.78f, 0.78f, 0.78f, 1};
    Color disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float multiplier = 1;
    float fadeSeconds = 0.1f;

    const Color& Of(ControlState state) const;
};

// Base class of interactive widgets. They show their state, and can be disabled while they stay visible.
class Control : public Behaviour, public PointerHandler {
public:
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value) { Change(interactable, value); }
    bool CanReact() const { return interactable && IsRunning(); }
    // Shows the highlighted state, unless the control is pressed or disabled.
    void SetHighlighted(bool value) { Change(highlighted, value); }
    ControlState State() const;

    Transition transition = Transition::Tint;
    StateColors colors;
    // Returns the graphic that shows the state: `target`, or by default the one on the control's own object.
    Graphic* TargetGraphic() const;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    bool Handles(PointerKind kind) const override;
    void OnPointerDown(const PointerEvent&) override { Change(pressed, true); }
    void OnPointerUp(const PointerEvent&) override { Change(pressed, false); }
    void OnPointerExit(const PointerEvent&) override { Change(pressed, false); }

protected:
    virtual void ShowState(ControlState state, bool instant);
    void Tint(Graphic& graphic, ControlState state, bool instant) const;

private:
    void Change(bool& setting, bool value);
    bool interactable = true;
    bool highlighted = false;
    bool pressed = false;
    Handle<Graphic> target;
};

}  // namespace Engine
