#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Light.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// Where models stand that windows show: a group with a camera and a light of their own, which no other
// camera sees. What the camera films is a texture for the window. They go with it.
class ModelStage {
public:
    // The light's direction, in degrees.
    explicit ModelStage(Engine::Vector3 sun);
    ~ModelStage();
    ModelStage(const ModelStage&) = delete;

    Engine::SceneObject* Group() const { return group.Get(); }
    Engine::Camera& Eye() const { return *camera; }
    void SetActive(bool on);

    // Later calls do nothing.
    void MakePicture(const Engine::RenderTexture::Kind& kind, const char* name);
    Engine::RenderTexture* Picture() const { return picture.Get(); }

    // Into the group, where only this camera sees it.
    void Take(Engine::SceneObject& object) const;
    // A new model in the group, still switched off. None when it can't be loaded, or when the stage has gone
    // meanwhile.
    static Engine::Task<Body*> Make(std::weak_ptr<ModelStage> stage, Body::Look look);

private:
    Engine::Handle<Engine::SceneObject> group;
    Engine::Handle<Engine::Camera> camera;
    Engine::Handle<Engine::Light> light;
    Engine::Handle<Engine::RenderTexture> picture;
};

}  // namespace Hotfix
