#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Scene/Fields.h"
#include "Engine/Ui/PointerHandler.h"

namespace Engine {

// Lets the player move a content that is larger than its viewport. Past the edges it gives way and springs
// back; let go in motion it runs on. Disabled, it doesn't scroll.
class ScrollView : public Behaviour, public PointerHandler {
public:
    bool horizontal = false, vertical = true;

    SceneObject* Content() const { return content.Get(); }
    void SetContent(SceneObject* value) { content = value; }
    // None: the view's own object.
    SceneObject& Viewport() const;
    void SetViewport(SceneObject* value) { viewport = value; }

    // From (0, 0) at the left and bottom end to (1, 1) at the right and top end. Code may as well move the
    // content's own transform, to anywhere.
    virtual Vector2 Position() const;
    virtual void SetPosition(Vector2 value);
    void StopMovement() { velocity = {}; }
    // The position, whoever changed it.
    Listeners<Vector2> onMoved;

    void Describe(Fields& fields) override;
    void OnLateFrame() override;
    void OnDisabled() override;
    // Also called by others, who pass a drag on.
    bool Handles(PointerKind kind) const override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    // Both in the units of the viewport, x right, y up.
    virtual void MoveContent(Vector2 way);
    // How far the content would have to move to fill the viewport again.
    virtual Vector2 Gap() const;

private:
    Handle<SceneObject> content, viewport;
    Vector2 velocity;
    Vector2 lastPosition;
    bool dragging = false;
};

}  // namespace Engine
