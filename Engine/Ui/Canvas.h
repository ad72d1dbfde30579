#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

class Graphic;

// The picture's size in pixels, which are also the layout units of every canvas. A window of another size shows the
// same picture scaled to fit.
struct Screen {
    static Vector2 Size();
    static void SetSize(Vector2 pixels);
    static Rect SafeArea() { return {0, 0, Size().x, Size().y}; }
};

// The root of drawn interface elements. Its rectangle is the screen with the origin in the centre. Canvases draw in the
// order of `order`, then as they stand in the scene.
class Canvas : public Behaviour {
public:
    int order = 0;
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Multiplies its alpha into everything below. At 0 touches still arrive.
class OpacityGroup : public Behaviour {
public:
    float alpha = 1;
    void Describe(Fields& fields) override;
};

// Nothing below is drawn or hit outside of this object's rectangle.
class ClipArea : public Behaviour {};

// What the canvases show, back to front: a parent before its children, siblings in their order. The painter draws it,
// and the pointer searches it from the end.
struct Shown {
    Graphic* graphic;
    float alpha;
    Rect clip;  // in screen pixels from the bottom left corner
};
const std::vector<Shown>& ShownGraphics();

}  // namespace Engine
