#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Material.h"

namespace Engine {
class MeshRenderer;
}

namespace Model {

// Something that a camera's picture still gets before anybody sees it. It stands beside the camera, in scenes
// that bring it along; those of the practice world don't.
class PostEffectsBase : public Engine::Behaviour {
public:
    Engine::Handle<Engine::Shader> targetShader;

    void Describe(Engine::Fields& fields) override { fields("targetShader", targetShader); }
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    Engine::Camera* MainCamera() const { return Owner().Get<Engine::Camera>(); }
    // Made when it is first asked for; none without the shader.
    Engine::Material* TargetMaterial() {
        return CheckShaderAndCreateMaterial(targetShader.Get(), targetMaterial);
    }
    static Engine::Material* CheckShaderAndCreateMaterial(Engine::Shader* shader,
                                                          std::unique_ptr<Engine::Material>& material);
    // The camera has drawn into `picture`.
    virtual void OnRenderImage(Engine::Camera& camera, Engine::RenderTexture& picture) = 0;

private:
    std::unique_ptr<Engine::Material> targetMaterial;
    Engine::Handle<Engine::Camera> camera;
    Engine::Listeners<>::Id listening = 0;
};

// Draws a line around what covers the picture of a second camera: the shader `drawOccupied` says where that
// is, and `targetShader` puts the line around it. It goes around all of it as one, and shows through whatever
// stands before it.
class OccupiedOutline : public PostEffectsBase {
public:
    Engine::Handle<Engine::Shader> drawOccupied;
    Engine::Color outlineColor;
    int outlineWidth = 1;  // in pixels
    int iterations = 1;    // so many times

    void Describe(Engine::Fields& fields) override;

protected:
    virtual Engine::Camera* AdditionalCamera(const Engine::Camera& camera) = 0;
    virtual std::vector<const Engine::MeshRenderer*> Bodies(const Engine::Camera& camera,
                                                            const Engine::Camera& additional) const = 0;
    void OnRenderImage(Engine::Camera& camera, Engine::RenderTexture& picture) override;

private:
    std::unique_ptr<Engine::Material> occupiedMaterial;
};

// Around everything on the layer "PostEffect". The second camera stands on the main camera's child
// "PostCamera"; without it the picture stays as it is.
class DrawOutline : public OccupiedOutline {
public:
    DrawOutline() { outlineColor = {0, 0, 0, 1}; }

protected:
    Engine::Camera* AdditionalCamera(const Engine::Camera& camera) override;
    std::vector<const Engine::MeshRenderer*> Bodies(const Engine::Camera& camera,
                                                    const Engine::Camera& additional) const override;
};

// Around chosen objects: each gets a somewhat larger body of one colour behind it, which is hidden by what
// stands before it.
class DrawOutline2 : public PostEffectsBase {
public:
    std::vector<Engine::Handle<Engine::SceneObject>> targets;
    float width = 0.05f;  // in world units
    Engine::Color color{0, 1, 0, 1};

    void Describe(Engine::Fields& fields) override;

protected:
    void OnRenderImage(Engine::Camera& camera, Engine::RenderTexture& picture) override;
};

// Around chosen objects, wherever they stand.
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
