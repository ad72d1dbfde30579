#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Material.h"

namespace Engine {
class MeshRenderer;
}

namespace Model {

// A post-processing effect. Belongs on a camera's object. Only for scenes that bring it along: those of the
// practice world don't use it.
class PostEffectsBase : public Engine::Behaviour {
public:
    Engine::Handle<Engine::Shader> targetShader;

    void Describe(Engine::Fields& fields) override { fields("targetShader", targetShader); }
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    Engine::Camera* MainCamera() const { return Owner().Get<Engine::Camera>(); }
    // Created on first use. Null without the shader.
    Engine::Material* TargetMaterial() {
        return CheckShaderAndCreateMaterial(targetShader.Get(), targetMaterial);
    }
    static Engine::Material* CheckShaderAndCreateMaterial(Engine::Shader* shader,
                                                          std::unique_ptr<Engine::Material>& material);
    // Called when the camera was rendered to `picture`.
    virtual void OnRenderImage(Engine::Camera& camera, Engine::RenderTexture& picture) = 0;

private:
    std::unique_ptr<Engine::Material> targetMaterial;
    Engine::Handle<Engine::Camera> camera;
    Engine::Listeners<>::Id listening = 0;
};

// Draws one line around everything that a second camera renders. The shader `drawOccupied` marks these
// pixels, and `targetShader` draws the line around them. It is visible through objects in front of it.
class OccupiedOutline : public PostEffectsBase {
public:
    Engine::Handle<Engine::Shader> drawOccupied;
    Engine::Color outlineColor;
    int outlineWidth = 1;  // in pixels
    int iterations = 1;    // number of rings of this width

    void Describe(Engine::Fields& fields) override;

protected:
    virtual Engine::Camera* AdditionalCamera(const Engine::Camera& camera) = 0;
    virtual std::vector<const Engine::MeshRenderer*> Bodies(const Engine::Camera& camera,
                                                            const Engine::Camera& additional) const = 0;
    void OnRenderImage(Engine::Camera& camera, Engine::RenderTexture& picture) override;

private:
    std::unique_ptr<Engine::Material> occupiedMaterial;
};

// Outlines everything on the layer "PostEffect". The second camera is on the main camera's child
// "PostCamera". Without it, nothing is drawn.
class DrawOutline : public OccupiedOutline {
public:
    DrawOutline() { outlineColor = {0, 0, 0, 1}; }

protected:
    Engine::Camera* AdditionalCamera(const Engine::Camera& camera) override;
    std::vector<const Engine::MeshRenderer*> Bodies(const Engine::Camera& camera,
                                                    const Engine::Camera& additional) const override;
};

// Outlines `targets`, by a slightly larger copy in one colour behind each of them. Objects in front of it
// hide it.
class DrawOutline2 : public PostEffectsBase {
public:
    std::vector<Engine::Handle<Engine::SceneObject>> targets;
    float width = 0.05f;  // in world units
    Engine::Color color{0, 1, 0, 1};

    void Describe(Engine::Fields& fields) override;

protected:
    void OnRenderImage(Engine::Camera& camera, Engine::RenderTexture& picture) override;
};

// Outlines `targets`, visible through other objects.
class DrawOutline3 : public OccupiedOutline {
public:
    DrawOutline3();
    Engine::Handle<Engine::Camera> additionalCamera;
    std::vector<Engine::Handle<Engine::SceneObject>> targets;

    void Describe(Engine::Fields& fields) override;

protected:
    Engine::Camera* AdditionalCamera(const Engine::Camera& camera) override;
    std::vector<const Engine::MeshRenderer*> Bodies(const Engine::Camera& camera,
                                                    const Engine::Camera& additional) const override;
};

}  // namespace Model
