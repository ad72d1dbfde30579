#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Light.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// Renders models for windows: a group of objects with its own camera and light, which other cameras don't
// see. The camera renders into a texture. Everything is destroyed with the stage.
class ModelStage {
public:
    // The light's direction, in degrees.
    explicit ModelStage(Engine::Vector3 sun);
    ~ModelStage();
    ModelStage(const ModelStage&) = delete;

    Engine::SceneObject* Group() const { return group.Get(); }
    Engine::Camera& Camera() const { return *camera; }
    void SetActive(bool on);

    // Creates the texture. Destroys the previous one.
    void CreateTexture(const Engine::RenderTexture::Kind& kind, const char* name);
    Engine::RenderTexture* Texture() const { return texture.Get(); }

    // Moves an object into the group.
    void AddToLayer(Engine::SceneObject& object) const;
    // Creates an inactive model in the group. Returns null if it can't be loaded, or if the stage has been
    // destroyed in the meantime.
    static Engine::Task<Body*> Make(std::weak_ptr<ModelStage> stage, Body::Look look);

private:
    Engine::Handle<Engine::SceneObject> group;
    Engine::Handle<Engine::Camera> camera;
    Engine::Handle<Engine::Light> light;
    Engine::Handle<Engine::RenderTexture> texture;
};

}  // namespace Hotfix
