#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

class Camera;

// The picture's size in pixels, which are also the layout units of every canvas. A window of another size
// shows the same picture scaled to fit.
struct Screen {
    static Vector2 Size();
    static void SetSize(Vector2 pixels);  // at once in force
    static Rect SafeArea() { return {0, 0, Size().x, Size().y}; }
    // Pixels of the device for one of these: what is drawn from outlines, like texts, is made to fit them.
    static float PixelScale();
    static void SetPixelScale(float value);
};

// The root of drawn interface elements. Its rectangle is the screen with the origin in the centre; it stands
// before the interface camera, where 100 of its units are one world unit. Canvases draw in the order of
// `order`, then as they stand in the scene. A canvas below another one is drawn at its place there, unless it
// has an order.
//
// With an `eye` it is something in the world instead: it stays where it stands, and is drawn as that camera
// sees it, which needn't run.
class Canvas : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::Canvas;
    static constexpr float UnitsPerWorldUnit = 100;
    int order = 0;
    Handle<Camera> eye;

    // Through which an object of any canvas is seen.
    static const Camera& EyeOf(const SceneObject& object);

    void Describe(Fields& fields) override;
    void OnCreated() override { Place(); }
    void OnEnabled() override;
    void OnDisabled() override;

    // The running ones, in no order.
    static const std::vector<Canvas*>& All();
    // Puts all outermost ones before the interface camera again, which has moved, or the screen has changed.
    static void PlaceAll();

private:
    void Place();
};

// Multiplies its alpha into everything below. At 0 touches still arrive.
class OpacityGroup : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::OpacityGroup;
    float alpha = 1;
    void Describe(Fields& fields) override;
};

// Nothing below is drawn or hit outside of this object's rectangle.
class ClipArea : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::ClipArea;
};

}  // namespace Engine
