#pragma once

#include "Engine/Render/Camera.h"
#include "Engine/Render/Material.h"
#include "Engine/Render/Mesh.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

// Takes pictures of what the cameras see, so that windows can freeze, blur or fade it.
class CaptureComponent : public Component, public SceneSingleton<CaptureComponent> {
public:
    using Picture = Engine::Handle<Engine::RenderTexture>;

    // As large as the screen. Who gets one gives it back with RenderTexture::Destroy.
    static Picture CaptureAllTexture();  // the world, and the windows over it
    static Picture CaptureTextureByCamera(Engine::Camera& camera);
    // The layer "Default" alone.
    static Picture CaptureOnlyModelTextureByCamera(const Engine::Camera& camera);
    static std::unique_ptr<Engine::Texture> CaptureGrayTexture(Engine::Camera& camera);

    // Half as large, and soft. Each call writes the same texture, which stays here. A higher `iDownSample`
    // blurs a smaller picture.
    Engine::Texture& DoCapture(Engine::Camera& camera, float fBlurSize, int iDownSample, int iBlurIterations);

    // A plane in the world that shows a picture before the main camera. Who wants one sets the object and its
    // material; without them, nothing happens here.
    Engine::Handle<Engine::SceneObject> m_kScreenPlane;
    Engine::Handle<Engine::Material> m_kRenderMaterial;
    float Distance = 1;  // at which it stands before the camera, facing it
    Engine::SceneObject* GetPlane() const { return m_kScreenPlane.Get(); }
    void SetAlpha(float fAlpha);
    void Clear();
    // The corners of the screen in the plane's own space: bottom left, bottom right, top left, top right.
    std::array<Engine::Vector3, 4> CalcVerts() const;
    std::unique_ptr<Engine::Mesh> CreateScreenPlaneMesh() const;
    // Flat on the ground, two units wide and deep.
    static std::unique_ptr<Engine::Mesh> CreatePlaneMesh();

private:
    std::unique_ptr<Engine::Material> m_kBlurMaterial;
    std::unique_ptr<Engine::Texture> m_kBlurTexture;
};

}  // namespace Hotfix
