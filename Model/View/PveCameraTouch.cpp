/*
 * Turns zoom input into the camera's field of view and keeps its position within limits that
 * depend on it. OnCreated puts handlers into the drag and touch components; each accepted zoom
 * then recomputes the limits and hands them to EasyDrag as `from` and `to`. OnStart does the same
 * once, so they also hold without a zoom.
 */
#include "Model/View/PveCameraTouch.h"

#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Input.h"
#include "Model/Core/LayerNames.h"

namespace Model {
namespace {

constexpr float ZOOM_SPEED_TOUCH = 0.1f, ZOOM_SPEED_MOUSE = 10;  // degrees for each pixel, or wheel unit

// Returns true if there is nothing at the point, except for parts of the map.
bool IsPointer3DUI(Engine::Vector2 point) {
    const int layer = LayerNames::GetLayerInt(LayerNames::UI3D);
    // With no objects at the point this is true as well, so the bare map counts as free.
    return std::ranges::all_of(Engine::ObjectsAt(point),
                               [&](const Engine::SceneObject* object) { return object->Layer() == layer; });
}

}  // namespace

void PveCameraTouch::Describe(Engine::Fields& fields) {
    fields("minFov", minFov)("maxFov", maxFov)("defaultFov", defaultFov)("boundsX", boundsX)("boundsZ",
                                                                                             boundsZ);
}

void PveCameraTouch::OnCreated() {
    camera = Owner().Get<Engine::Camera>();
    drag = Owner().Get<EasyDrag>();
    if (drag) drag->dragVerify = IsPointer3DUI;
    if (auto* const touch = Owner().Get<EasyTouch>()) {
        touch->onZoom = [this](float offset) {
            // If a window covers the map, the gesture is meant for that.
            if (IsPointer3DUI(Engine::Screen::Size() / 2)) Zoom(offset);
        };
    }
}

void PveCameraTouch::Zoom(float offset) {
    if (!camera || std::abs(offset) < 0.0001f) return;
    const float speed = Engine::Input::Touches().empty() ? ZOOM_SPEED_MOUSE : ZOOM_SPEED_TOUCH;
    // A positive offset zooms in: half a wheel unit takes 45 degrees to 40.
    camera->fieldOfView = std::clamp(camera->fieldOfView - speed * offset, minFov, maxFov);
    CalcCameraMoveBounds();
}

void PveCameraTouch::CalcCameraMoveBounds() {
    if (!camera || !drag) return;
    // At 60 degrees and a default of 45 the factor is 0.75, so -1060 to 100 shrinks around its
    // middle, -480, to -915 to -45.
    const float factor = defaultFov / camera->fieldOfView;
    const auto scaled = [&](Vector2 range) {
        const float middle = (range.x + range.y) / 2, half = factor * (range.y - range.x) / 2;
        return Vector2{middle - half, middle + half};
    };
    const Vector2 x = scaled(boundsX), z = scaled(boundsZ);
    drag->from = {x.x, z.x};
    drag->to = {x.y, z.y};
    // After zooming out the camera may be outside the narrower limits, so it is moved back in. Its
    // height stays.
    const Engine::Vector3 place = Owner().transform.Position();
    Owner().transform.SetPosition({std::clamp(place.x, x.x, x.y), place.y, std::clamp(place.z, z.x, z.y)});
}

}  // namespace Model
