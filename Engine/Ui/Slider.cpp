/*
 * Keeps a number within a range and shows it through the anchors of the fill and the handle.
 * Touches, setters and OnEnabled all end in SetValue, the one place that rounds, limits, shows and
 * reports the value.
 */
#include "Engine/Ui/Slider.h"

#include "Engine/Render/Camera.h"

namespace Engine {

void Slider::Describe(Fields& fields) {
    Control::Describe(fields);
    fields("minimum", minimum)("maximum", maximum)("value", value)("wholeNumbers", wholeNumbers);
    fields("fill", fill)("handle", handle);
}

void Slider::SetValue(float newValue) {
    if (wholeNumbers) newValue = std::round(newValue);
    // Not std::clamp: NaN and an empty range must give the minimum.
    newValue = newValue > minimum ? std::max(std::min(newValue, maximum), minimum) : minimum;
    const bool changed = newValue != value;
    // Stored before the listeners run, so they can read it. Show is needed even for an unchanged
    // value: if the maximum goes from 10 to 20, a value of 8 moves from 0.8 to 0.4.
    value = newValue;
    Show();
    if (changed) onChanged.Raise(value);
}

void Slider::SetMaximum(float newMaximum) {
    maximum = newMaximum;
    SetValue(value);
}

void Slider::SetWholeNumbers(bool whole) {
    wholeNumbers = whole;
    SetValue(value);
}

float Slider::Share() const { return maximum > minimum ? (value - minimum) / (maximum - minimum) : 0; }

void Slider::OnEnabled() {
    Control::OnEnabled();
    // Describe gives access to the fields without any check, so the value is brought into its
    // range here.
    SetValue(value);
}

void Slider::Show() {
    const float share = Share();
    if (fill) fill->transform.SetAnchors({0, 0}, {share, 1});
    if (handle) {
        handle->transform.SetAnchors({share, handle->transform.AnchorMin().y},
                                     {share, handle->transform.AnchorMax().y});
    }
}

bool Slider::Handles(PointerKind kind) const {
    return IsInteractable() && (Control::Handles(kind) || kind == PointerKind::Drag);
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
    // The handle moves within its parent's rectangle.
    const SceneObject& track = handle && handle->Parent() ? *handle->Parent() : Owner();
    const auto point = ScreenToLocal(event.position, track.transform, event.pressCamera.Get());
    const Rect area = track.transform.LocalRect();
    // On a track from 0 to 200 with values from 0 to 10, a touch at 50 gives 2.5, or 3 with whole
    // numbers.
    if (!point || area.width <= 0) return;
    SetValue(minimum + (maximum - minimum) * Clamp01((point->x - area.x) / area.width));
}

}  // namespace Engine
