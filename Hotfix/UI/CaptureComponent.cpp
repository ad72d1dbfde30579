/*
 * Renders cameras into temporary render textures. Some methods hand out such a picture, which the
 * caller releases; others read it back into an ordinary texture and release it here. ScreenKind
 * sets the size, so that pictures taken for one screen size fit each other. The last methods serve
 * an optional plane in front of the main camera, whose object and material are set from outside.
 */
#include "Hotfix/UI/CaptureComponent.h"

#include "Engine/Ui/Canvas.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/ShaderManager.h"
#include "Model/Core/LayerNames.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {
namespace {

using Engine::Camera;
using Engine::RenderTexture;

// Rounds to whole pixels before it applies the share, then rounds up: 1125 pixels at a share of
// 0.5 give 563. Without the first rounding, 1080.0001 would become 1081.
RenderTexture::Kind ScreenKind(float share, int depthBits) {
    // In device pixels: high-resolution screens have more of them than layout units.
    const auto pixels = [share](float units) {
        return Engine::ToInt(std::ceil(std::round(units * Engine::Screen::PixelScale()) * share));
    };
    const Engine::Vector2 screen = Engine::Screen::Size();
    return {pixels(screen.x), pixels(screen.y), depthBits};
}

// Leaves the camera without a target, whatever it had before, so that later frames don't go into
// the picture.
void Render(Camera& camera, const CaptureComponent::Picture& picture) {
    camera.target = picture;
    camera.Render();
    camera.target = nullptr;
}

// Copies the picture to a texture of its size and releases it.
void ReadInto(Engine::Texture& texture, const CaptureComponent::Picture& picture) {
    picture->Read({0, 0, static_cast<float>(texture.Width()), static_cast<float>(texture.Height())}, texture);
    RenderTexture::Destroy(picture);
}

std::unique_ptr<Engine::Texture> TextureFor(const RenderTexture::Kind& kind) {
    return std::make_unique<Engine::Texture>(Engine::Bitmap(kind.width, kind.height));
}

}  // namespace

CaptureComponent::Picture CaptureComponent::CaptureAllTexture() {
    const Picture picture = RenderTexture::Take(ScreenKind(1, 0));
    const auto& cameras = Model::CameraComponent::Instance();
    // The order matters: the second camera draws over what the first has left in the same picture.
    if (Camera* world = cameras.MainCamera()) Render(*world, picture);
    Render(cameras.UICamera(), picture);
    return picture;
}

CaptureComponent::Picture CaptureComponent::CaptureTextureByCamera(Camera& camera) {
    const Picture picture = RenderTexture::Take(ScreenKind(1, 24));
    Render(camera, picture);
    return picture;
}

CaptureComponent::Picture CaptureComponent::CaptureOnlyModelTextureByCamera(const Camera& camera) {
    Engine::SceneObject& object = Engine::SceneObject::Create("TempCamera");
    object.transform.SetPosition(camera.Owner().transform.Position());
    object.transform.SetRotation(camera.Owner().transform.Rotation());
    Camera& copy = object.Add<Camera>();
    copy.CopySettings(camera);
    // Set after CopySettings, so that the copied settings can't replace it. The shift makes a mask
    // of one bit: layer 3 gives 8.
    copy.layers = 1u << Model::LayerNames::GetLayerInt(Model::LayerNames::DEFAULT);
    const Picture picture = CaptureTextureByCamera(copy);
    object.DestroyImmediately();
    return picture;
}

std::unique_ptr<Engine::Texture> CaptureComponent::CaptureGrayTexture(Camera& camera) {
    const RenderTexture::Kind kind = ScreenKind(1, 0);
    const Picture source = CaptureTextureByCamera(camera), copy = RenderTexture::Take(kind);
    Engine::Material material(ShaderManager::GetShader(ShaderDefine::SHADER_UI_DEFAULT));
    Engine::Blit(*source, *copy, &material);
    RenderTexture::Destroy(source);
    auto texture = TextureFor(kind);
    ReadInto(*texture, copy);
    return texture;
}

Engine::Texture& CaptureComponent::DoCapture(Camera& camera, float fBlurSize, int iDownSample,
                                             int iBlurIterations) {
    const RenderTexture::Kind kind = ScreenKind(0.5f, 16);
    const Picture source = RenderTexture::Take(kind);
    Render(camera, source);

    if (!m_kBlurMaterial) {
        m_kBlurMaterial =
            std::make_unique<Engine::Material>(ShaderManager::GetShader(ShaderDefine::SHADER_UI_BLUR));
    }
    // Keeps the shift between 0 and 31, since larger ones are undefined for an int. At a shift of
    // 1, 563 pixels become 281.
    const int shift = iDownSample & 31;
    const RenderTexture::Kind small{kind.width >> shift, kind.height >> shift};
    const Picture soft = RenderTexture::Take(small), smeared = RenderTexture::Take(small);
    Engine::Blit(*source, *soft, m_kBlurMaterial.get(), 0);
    for (int i = 0; i < iBlurIterations; ++i) {
        // A blur size of 3 at a shift of 1 gives 1.5, 2.5, 3.5 and so on. The two passes go to
        // `smeared` and back, so the result is in `soft` after any number of iterations, even
        // none.
        m_kBlurMaterial->Set("_Parameter", std::ldexp(fBlurSize, -shift) + static_cast<float>(i));
        Engine::Blit(*soft, *smeared, m_kBlurMaterial.get(), 1);
        Engine::Blit(*smeared, *soft, m_kBlurMaterial.get(), 2);
    }
    Engine::Blit(*soft, *source);
    RenderTexture::Destroy(soft);
    RenderTexture::Destroy(smeared);

    // The screen size may have changed.
    if (!m_kBlurTexture || m_kBlurTexture->Width() != kind.width || m_kBlurTexture->Height() != kind.height) {
        // This destroys the old texture, so references from earlier calls end when the size
        // changes.
        m_kBlurTexture = TextureFor(kind);
    }
    ReadInto(*m_kBlurTexture, source);
    return *m_kBlurTexture;
}

void CaptureComponent::SetAlpha(float fAlpha) {
    if (m_kRenderMaterial) m_kRenderMaterial->Set("_alpha", fAlpha);
}

void CaptureComponent::Clear() {
    if (m_kScreenPlane) m_kScreenPlane->SetActive(false);
}

// The result depends on where the camera and the plane are now. A mesh made from it must be
// rebuilt when one moves against the other, or when Distance changes.
std::array<Engine::Vector3, 4> CaptureComponent::CalcVerts() const {
    const Camera* const camera = Model::CameraComponent::Instance().MainCamera();
    if (!camera || !m_kScreenPlane)
        throw std::logic_error("CaptureComponent has no screen plane, or there is no main camera");
    const Engine::Vector2 screen = Engine::Screen::Size();
    const auto corner = [&](float x, float y) {
        return m_kScreenPlane->transform.ToLocal(camera->ScreenToWorld({x, y, Distance}));
    };
    return {corner(0, 0), corner(screen.x, 0), corner(0, screen.y), corner(screen.x, screen.y)};
}

std::unique_ptr<Engine::Mesh> CaptureComponent::CreateScreenPlaneMesh() const {
    auto mesh = std::make_unique<Engine::Mesh>();
    const auto corners = CalcVerts();
    mesh->vertices.assign(corners.begin(), corners.end());
    mesh->textureCoordinates = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    // Both triangles run clockwise as the camera sees them. The indices rely on the order of the
    // corners in CalcVerts.
    mesh->triangles = {1, 0, 3, 3, 0, 2};
    return mesh;
}

std::unique_ptr<Engine::Mesh> CaptureComponent::CreatePlaneMesh() {
    auto mesh = std::make_unique<Engine::Mesh>();
    mesh->vertices = {{1, 0, 1}, {1, 0, -1}, {-1, 0, 1}, {-1, 0, -1}};
    mesh->textureCoordinates = {{1, 1}, {1, 0}, {0, 1}, {0, 0}};
    mesh->triangles = {0, 1, 2, 2, 1, 3};
    return mesh;
}

}  // namespace Hotfix
