#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Core/Object.h"

namespace Engine {

class Camera;

enum class PointerKind { Down, Up, Exit, Click, BeginDrag, Drag, EndDrag };

// Points are in screen pixels from the bottom left corner.
struct PointerEvent {
    Vector2 position;
    Vector2 pressPosition;
    Vector2 movement;  // since the last step
    Handle<Camera> pressCamera;
};

// Lets a behaviour handle the pointer's events on its object. An event goes to the first object, from the
// touched one upwards, that has a handler for its kind, and there to all such handlers.
//
// A press raises down, then up and, if it is released over the same object, click. Exit is raised when the
// pointer leaves the object and everything below it. After 10 pixels a drag begins. If another object takes
// it (a list from its buttons), the pressed object gets up, but no click. The order at release is up, click,
// end of drag.
class PointerHandler {
public:
    // Called for each event, so that an object without a callback can pass events on to its parents.
    virtual bool Handles(PointerKind kind) const = 0;

    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
    virtual void OnPointerClick(const PointerEvent&) {}
    // Called for each press that could become a drag of this object, even if another object was pressed.
    virtual void OnDragPossible(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}

protected:
    ~PointerHandler() = default;
};

}  // namespace Engine
