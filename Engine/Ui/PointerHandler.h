#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Core/Object.h"

namespace Engine {

class Camera;

enum class PointerKind { Down, Up, Exit, Click, BeginDrag, Drag, EndDrag };

// Points are pixels of the screen from its bottom left corner.
struct PointerEvent {
    Vector2 position;
    Vector2 pressPosition;
    Vector2 movement;  // since the last step
    Handle<Camera> pressCamera;
};

// A behaviour that also derives from this gets the pointer's events on its object. An event goes to the
// nearest object, from the touched one upwards, on which somebody handles its kind; there all who do get it.
//
// A press gives down, then up and, when released over the same object, click; exit when the pointer leaves
// the object with everything below it. After 10 pixels of way a drag begins. Whoever takes it from the
// pressed object (a list from its buttons) ends the press: up, and no click. At release: up, click, end of
// drag.
class PointerHandler {
public:
    // Asked each time, so that a relay without a callback lets the event pass upwards.
    virtual bool Handles(PointerKind kind) const = 0;

    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
    virtual void OnPointerClick(const PointerEvent&) {}
    // A press that this one would take, should it become a drag, whoever is pressed.
    virtual void OnDragPossible(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}

protected:
    ~PointerHandler() = default;
};

}  // namespace Engine
