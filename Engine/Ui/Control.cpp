/*
 * Derives one state from a control's flags and shows it as a tint or an animation. Pointer events
 * and setters all go through Change(), which shows the new state if the control is running.
 * Subclasses can replace ShowState() and still use Tint() for their graphics.
 */
#include "Engine/Ui/Control.h"

#include "Engine/Animation/Animator.h"

namespace Engine {

const Color& StateColors::Of(ControlState state) const {
    switch (state) {
        case ControlState::Highlighted:
            return highlighted;
        case ControlState::Pressed:
            return pressed;
        case ControlState::Disabled:
            return disabled;
        default:
            return normal;
    }
}

void Control::Describe(Fields& fields) {
    fields("interactable", interactable)("highlighted", highlighted)("transition", transition)("target",
                                                                                               target);
    fields("normalColor", colors.normal)("highlightedColor", colors.highlighted);
    fields("pressedColor", colors.pressed)("disabledColor", colors.disabled);
    fields("colorMultiplier", colors.multiplier)("fadeSeconds", colors.fadeSeconds);
}

// Leaves early if nothing changes, so that repeated events don't restart a fade or an animation.
// While the control isn't running, the value is only stored; OnEnabled() shows it later.
void Control::Change(bool& setting, bool value) {
    if (setting == value) return;
    setting = value;
    if (IsRunning()) ShowState(State(), false);
}

// The order of the checks is the priority: a control that is disabled while pressed shows
// Disabled.
ControlState Control::State() const {
    if (!interactable) return ControlState::Disabled;
    if (pressed) return ControlState::Pressed;
    return highlighted ? ControlState::Highlighted : ControlState::Normal;
}

Graphic* Control::TargetGraphic() const { return target ? target.Get() : Owner().Get<Graphic>(); }

// Shown at once, as there is no earlier state to fade from.
void Control::OnEnabled() { ShowState(State(), true); }

// Ends a press that may never get its Up event. The flag is set directly, since there is nothing
// to show now.
void Control::OnDisabled() { pressed = false; }

bool Control::Handles(PointerKind kind) const {
    return kind == PointerKind::Down || kind == PointerKind::Up || kind == PointerKind::Exit ||
           kind == PointerKind::Click;
}

void Control::ShowState(ControlState state, bool instant) {
    if (transition == Transition::Tint) {
        if (Graphic* graphic = TargetGraphic()) Tint(*graphic, state, instant);
    } else if (transition == Transition::Animation) {
        // Indexed by ControlState, so the names must stay in the order of the enum.
        static constexpr std::string_view names[] = {"Normal", "Highlighted", "Pressed", "Disabled"};
        if (auto* animator = Owner().Get<Animator>()) animator->Play(names[static_cast<int>(state)]);
    }
}

void Control::Tint(Graphic& graphic, ControlState state, bool instant) const {
    const Color& color = colors.Of(state);
    const float m = colors.multiplier;
    // The multiplier applies to alpha too: a disabled alpha of 0.5 with a multiplier of 2 gives 1.
    graphic.CrossFadeColor({color.r * m, color.g * m, color.b * m, color.a * m},
                           instant ? 0 : colors.fadeSeconds);
}

}  // namespace Engine
