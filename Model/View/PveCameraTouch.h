#pragma once

#include "Engine/Render/Camera.h"
#include "Model/View/EasyDrag.h"

namespace Model {

// Lets the player move and zoom the camera that it stands on, over a map. Beside it stand an EasyTouch and an
// EasyDrag. A touch that begins on a window is none of its business.
class PveCameraTouch : public Engine::Behaviour {
public:
    using Vector2 = Engine::Vector2;

    float minFov = 40, maxFov = 75, defaultFov = 45;
    // Where the camera may be at the default field of view. Who looks closer may go farther.
    Vector2 boundsX{-360, 360}, boundsZ{-1060, 100};

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnStart() override { CalcCameraMoveBounds(); }

private:
    void Zoom(float offset);
    void CalcCameraMoveBounds();

    Engine::Handle<Engine::Camera> camera;
    Engine::Handle<EasyDrag> drag;
};

}  // namespace Model
