#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Scene/Fields.h"
#include "Engine/Ui/PointerHandler.h"

namespace Engine {

// Lets the player move a content that is larger than its viewport. Past the edges it gives way and springs
// back; let go in motion it runs on. Disabled, it doesn't scroll. Its object takes touches, also where the
// content has gaps.
class ScrollView : public Behaviour, public PointerHandler {
public:
    bool horizontal = false, vertical = true;

    SceneObject* Content() const { return content.Get(); }
    void SetContent(SceneObject* value) { content = value; }
    // None: the view's own object.
    const SceneObject& Viewport() const { return viewport ? *viewport : Owner(); }

    // From (0, 0) at the left and bottom end to (1, 1) at the right and top end. Code may as well move the
    // content's own transform, to anywhere.
    virtual Vector2 Position() const;
    virtual void SetPosition(Vector2 value);
    virtual void StopMovement() { velocity = rolled = {}; }
    // The wheel: so many notches to the right and up, as far as there is something to see.
    void Roll(Vector2 notches);
    // The position, whoever moved the content.
    Listeners<Vector2> onMoved;

    void Describe(Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    bool Handles(PointerKind kind) const override;
    void OnDragPossible(const PointerEvent&) override { StopMovement(); }
    // Others may pass their drags on to these.
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    // The ways below are in the space of the viewport.
    virtual void MoveContent(Vector2 way);
    // The way that would bring the content back to the edges that it has left.
    virtual Vector2 WayBack() const;
    bool IsDragged() const { return dragging; }

private:
    void RunOn(float delta);
    void Report();

    Handle<SceneObject> content, viewport;
    bool dragging = false;
    Vector2 pointer;  // where the drag was last, in the viewport
    Vector2 dragged;  // since the last frame
    Vector2 velocity;
    Vector2 rolled;  // still to go
    Vector2 reportedPosition, reportedPlace;
};

}  // namespace Engine
