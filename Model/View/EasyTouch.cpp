/*
 * Turns touches, the held mouse button and the wheel into drag and zoom callbacks. ReadTouches
 * classifies the input of a frame, and OnFrame compares it with the frame before to begin or end a
 * drag.
 */
#include "Model/View/EasyTouch.h"

#include "Engine/Ui/Input.h"

namespace Model {

using Engine::Input;

// Returns 1 for a drag, 2 for zooming, or 0.
int EasyTouch::ReadTouches() {
    scrollDelta = 0;
    const auto touches = Input::Touches();
    if (touches.empty()) {
        if (const auto held = Input::Held()) {
            position = *held;
            return 1;
        }
        scrollDelta = Input::Wheel();
        return std::abs(scrollDelta) > 0.0001f ? 2 : 0;
    }
    if (touches.size() == 1) {
        position = touches[0];
        return 1;
    }
    // A change needs an earlier distance. Fingers that go from 100 to 130 pixels apart report 30.
    if (lastTouchCount == 2) {
        scrollDelta = (touches[0] - touches[1]).Length() - (lastPositions[0] - lastPositions[1]).Length();
    }
    lastPositions[0] = touches[0];
    lastPositions[1] = touches[1];
    return 2;
}

void EasyTouch::OnFrame() {
    const int count = ReadTouches();
    const int before = std::exchange(lastTouchCount, count);
    // Clears `dragging` before the call, so the end is reported once.
    if (count != 1 && std::exchange(dragging, false) && onDragEnd) onDragEnd();
    if (count == 1 && before == 0) {
        dragging = true;
        beginPosition = position;
        if (onDragBegin) onDragBegin(beginPosition);
    }
    if (dragging && onDrag) onDrag(position);
    if (count == 2 && onZoom) onZoom(scrollDelta);
}

}  // namespace Model
