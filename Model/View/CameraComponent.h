#pragma once

#include "Engine/Render/Camera.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// The client's two cameras: the main one films the world, the other one draws the windows over that.
class CameraComponent : public Component, public Singleton<CameraComponent> {
public:
    void Awake();

    Engine::Camera* MainCamera() const { return mainCamera.Get(); }
    Engine::Camera& UICamera() const { return Engine::Camera::Interface(); }
    void SetWorldCameraEnable(bool on) const;

    // Where on the plane of a canvas an element must stand to cover a point of the world. An element of this
    // size stays on the screen.
    Engine::Vector3 WorldToUIWorld(const Engine::SceneObject& canvas, Engine::Vector3 pos, float w,
                                   float h) const;

private:
    Engine::Handle<Engine::Camera> mainCamera;
};

}  // namespace Model
