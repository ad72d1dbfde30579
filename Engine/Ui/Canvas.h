#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

class Camera;

// The size of the rendered image in pixels, which are also the layout units of every canvas. If the window
// has another size, the image is scaled to fit.
struct Screen {
    static Vector2 Size();
    static void SetSize(Vector2 pixels);
    static Rect SafeArea() { return {0, 0, Size().x, Size().y}; }
    // Device pixels per layout unit. Texts and other vector graphics are rasterized at this resolution.
    static float PixelScale();
    static void SetPixelScale(float value);
};

// The root of UI elements. Its rectangle is the screen, with the origin in the centre. It lies in front of
// the UI camera, where 100 of its units are one world unit. Canvases are drawn by `order`, then in the order
// of the scene hierarchy. A nested canvas is drawn at its place in the hierarchy, unless it has an order.
//
// A canvas with an `eye` is in world space instead: it stays where it is, and is drawn as seen by that
// camera, which may be disabled.
class Canvas : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::Canvas;
    static constexpr float UnitsPerWorldUnit = 100;
    int order = 0;
    Handle<Camera> eye;

    // Returns the camera that the object's canvas is seen by.
    static const Camera& CameraOf(const SceneObject& object);

    void Describe(Fields& fields) override;
    void OnCreated() override { Place(); }
    void OnEnabled() override;
    void OnDisabled() override;

    // Returns all active canvases in no particular order.
    static const std::vector<Canvas*>& All();
    // Moves all root canvases in front of the UI camera. Needed after the camera or the screen has changed.
    static void PlaceAll();

private:
    void Place();
};

// Multiplies the alpha of everything below it. At 0, touches are still received.
class OpacityGroup : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::OpacityGroup;
    float alpha = 1;
    void Describe(Fields& fields) override;
};

// Clips everything below it to its rectangle, for drawing and for touches.
class ClipArea : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::ClipArea;
};

}  // namespace Engine
