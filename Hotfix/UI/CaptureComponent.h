#pragma once

#include "Engine/Render/Camera.h"
#include "Engine/Render/Material.h"
#include "Engine/Render/Mesh.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

// Takes screenshots of single cameras or of all, so that windows can freeze, blur or fade them.
class CaptureComponent : public Component, public SceneSingleton<CaptureComponent> {
public:
    using Picture = Engine::Handle<Engine::RenderTexture>;

    // The pictures have the size of the screen. The caller must release them with RenderTexture::Destroy.
    static Picture CaptureAllTexture();  // the world, and the windows over it
    static Picture CaptureTextureByCamera(Engine::Camera& camera);
    // Renders only the layer "Default".
    static Picture CaptureOnlyModelTextureByCamera(const Engine::Camera& camera);
    static std::unique_ptr<Engine::Texture> CaptureGrayTexture(Engine::Camera& camera);

    // Returns a blurred picture of half the size. It belongs to this component, and the next call overwrites
    // it. A higher `iDownSample` blurs at a lower resolution.
    Engine::Texture& DoCapture(Engine::Camera& camera, float fBlurSize, int iDownSample, int iBlurIterations);

    // An optional plane that shows a picture in front of the main camera. The caller sets its object and its
    // material.
    Engine::Handle<Engine::SceneObject> m_kScreenPlane;
    Engine::Handle<Engine::Material> m_kRenderMaterial;
    float Distance = 1;  // from the camera, which it faces
    Engine::SceneObject* GetPlane() const { return m_kScreenPlane.Get(); }
    void SetAlpha(float fAlpha);
    void Clear();
    // The screen's corners in the plane's local space: bottom left, bottom right, top left, top right.
    std::array<Engine::Vector3, 4> CalcVerts() const;
    std::unique_ptr<Engine::Mesh> CreateScreenPlaneMesh() const;
    // Creates a horizontal plane of 2 × 2 units.
    static std::unique_ptr<Engine::Mesh> CreatePlaneMesh();

private:
    std::unique_ptr<Engine::Material> m_kBlurMaterial;
    std::unique_ptr<Engine::Texture> m_kBlurTexture;
};

}  // namespace Hotfix
