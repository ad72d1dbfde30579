#pragma once

#include "Engine/Render/Camera.h"
#include "Model/View/EasyDrag.h"

namespace Model {

// Lets the player move and zoom its object's camera over a map. Needs an EasyTouch and an EasyDrag on the
// same object. Ignores touches that start on windows.
class PveCameraTouch : public Engine::Behaviour {
public:
    using Vector2 = Engine::Vector2;

    float minFov = 40, maxFov = 75, defaultFov = 45;
    // Limits of the camera's position at the default field of view. Zooming in extends them.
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
