/*
 * Keeps the screen's size and the list of enabled canvases, and fits root canvases to the UI
 * camera. Enabling a canvas or changing the screen size leads to Place(), which sets up both the
 * camera and the canvas so that one canvas unit covers one pixel.
 */
#include "Engine/Ui/Canvas.h"

#include "Engine/Core/Log.h"
#include "Engine/Render/Camera.h"
#include "Engine/Scene/Fields.h"

namespace Engine {
namespace {

Vector2 screenSize{750, 1334};
float pixelScale = 1;
std::vector<Canvas*> canvases;

// Has to lie between the UI camera's near and far planes, since VisibleGraphics() drops what is
// outside them.
constexpr float DistanceFromCamera = 100;

}  // namespace

Vector2 Screen::Size() { return screenSize; }

void Screen::SetSize(Vector2 pixels) {
    // Sizes below one pixel are ignored, which keeps the orthographic size positive: the painter
    // divides by it.
    if (pixels == screenSize || pixels.x < 1 || pixels.y < 1) return;
    screenSize = pixels;
    Canvas::PlaceAll();
}

float Screen::PixelScale() { return pixelScale; }

void Screen::SetPixelScale(float value) {
    if (value > 0) pixelScale = value;
}

void Canvas::Describe(Fields& fields) { fields("order", order)("eye", eye); }

const Camera& Canvas::CameraOf(const SceneObject& object) {
    // A canvas without an eye defers to the next canvas above it; the UI camera is used if none
    // has one.
    for (const auto* canvas = object.GetInParents<Canvas>(); canvas;) {
        if (canvas->eye) return *canvas->eye;
        const SceneObject* const above = canvas->Owner().Parent();
        canvas = above ? above->GetInParents<Canvas>() : nullptr;
    }
    return Camera::Interface();
}

const std::vector<Canvas*>& Canvas::All() { return canvases; }

void Canvas::PlaceAll() {
    // Loops over a copy, so that changes to the list can't invalidate the iteration.
    for (Canvas* canvas : std::vector(canvases)) canvas->Place();
}

void Canvas::OnEnabled() {
    canvases.push_back(this);
    Place();
}

void Canvas::OnDisabled() { std::erase(canvases, this); }

void Canvas::Place() {
    if (eye) return;
    const SceneObject* parent = Owner().Parent();
    // A nested canvas moves with its root.
    if (parent && parent->GetInParents<Canvas>()) return;
    Transform& transform = Owner().transform;
    if (!transform.HasRect()) {
        WriteLog(LogLevel::Error, "The canvas '" + Owner().Name() + "' needs a layout rectangle");
        return;
    }
    Camera& camera = Camera::Interface();
    camera.orthographic = true;
    // Half the screen height in world units: 1334 pixels give 6.67. With the scale of 0.01 below,
    // a canvas 1334 units high fills the view exactly.
    camera.orthographicSize = screenSize.y / 2 / UnitsPerWorldUnit;
    const Transform& eye = camera.Owner().transform;
    const Quaternion rotation = eye.Rotation();
    transform.SetPivot({0.5f, 0.5f});
    transform.SetSize(screenSize);
    transform.SetRotation(rotation);
    transform.SetPosition(eye.Position() + rotation * Vector3{0, 0, DistanceFromCamera});
    const float scale = 1 / UnitsPerWorldUnit;
    transform.SetLocalScale({scale, scale, scale});
}

void OpacityGroup::Describe(Fields& fields) { fields("alpha", alpha); }

}  // namespace Engine
