#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Scene/Fields.h"
#include "Engine/Ui/PointerHandler.h"

namespace Engine {

// Lets the player scroll content that is larger than its viewport, with inertia and elastic edges. Doesn't
// scroll while it is disabled. Its object receives touches also between the elements of the content.
class ScrollView : public Behaviour, public PointerHandler {
public:
    bool horizontal = false, vertical = true;

    SceneObject* Content() const { return content.Get(); }
    void SetContent(SceneObject* value) { content = value; }
    // Returns the viewport, by default the view's own object.
    const SceneObject& Viewport() const { return viewport ? *viewport : Owner(); }

    // The scroll position, from (0, 0) at the left and bottom to (1, 1) at the right and top. The content's
    // transform can also be moved directly, to anywhere.
    virtual Vector2 Position() const;
    virtual void SetPosition(Vector2 value);
    virtual void StopMovement() { velocity = rolled = {}; }
    // Scrolls by notches of the mouse wheel, to the right and up, but not beyond the edges.
    void Roll(Vector2 notches);
    // Raised with the new position after the content was moved, for any reason.
    Listeners<Vector2> onMoved;

    void Describe(Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    bool Handles(PointerKind kind) const override;
    void OnDragPossible(const PointerEvent&) override { StopMovement(); }
    // Other objects may forward their drags to these.
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    // Distances are in the viewport's local space.
    virtual void MoveContent(Vector2 way);
    // Returns the movement that would bring the content back to the edges that it has left.
    virtual Vector2 WayBack() const;
    bool IsDragged() const { return dragging; }

private:
    void RunOn(float delta);
    void Report();

    Handle<SceneObject> content, viewport;
    bool dragging = false;
    Vector2 pointer;  // last position of the drag, in the viewport
    Vector2 dragged;  // since the last frame
    Vector2 velocity;
    Vector2 rolled;  // remaining distance from the mouse wheel
    Vector2 reportedPosition, reportedPlace;
};

}  // namespace Engine
