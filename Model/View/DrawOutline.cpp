/*
 * Draws outlines into a camera's finished picture. While enabled, an effect listens to its
 * camera's onRendered, which leads to OnRenderImage with the camera's own target or the screen.
 * OccupiedOutline then copies the picture, paints the chosen bodies into a mask and lets the
 * outline shader combine both, while its subclasses supply the second camera and the bodies.
 * DrawOutline2 needs no mask and paints widened bodies straight into the picture.
 */
#include "Model/View/DrawOutline.h"

#include "Engine/Render/Graphics.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Render/WorldPainter.h"
#include "Engine/Scene/Layers.h"

namespace Model {
namespace {

using Engine::MeshRenderer;
using Engine::RenderTexture;

constexpr Engine::Color Black{0, 0, 0, 1};

std::vector<const MeshRenderer*> BodiesOf(const std::vector<Engine::Handle<Engine::SceneObject>>& targets,
                                          std::uint32_t layers) {
    std::vector<const MeshRenderer*> bodies;
    for (const auto& target : targets) {
        if (!target) continue;
        for (const MeshRenderer* body : target->GetAll<MeshRenderer>(Engine::Including::ActiveOnly)) {
            // The shift brings the bit of the object's layer to the lowest place. With a mask of
            // binary 1000, layer 3 gives 1 and passes, while layer 2 gives binary 10, whose lowest
            // bit is 0.
            if (body->IsRunning() && layers >> body->Owner().Layer() & 1) bodies.push_back(body);
        }
    }
    return bodies;
}

// A temporary render target of the same size.
class Temporary {
public:
    explicit Temporary(const RenderTexture& like)
        : texture(RenderTexture::Take({.width = like.Width(), .height = like.Height()})) {}
    ~Temporary() { RenderTexture::Release(texture); }
    // A copy would release the same texture a second time.
    Temporary(const Temporary&) = delete;
    RenderTexture& operator*() const { return *texture; }

private:
    Engine::Handle<RenderTexture> texture;
};

}  // namespace

void PostEffectsBase::OnEnabled() {
    camera = MainCamera();
    if (!camera) return;
    // The listener captures `this`, so OnDisabled must remove it before the effect is destroyed.
    listening = camera->onRendered.Add([this] {
        Engine::Graphics* const graphics = Engine::Graphics::Current();
        // This check lets the OnRenderImage methods dereference Graphics::Current() without one of
        // their own.
        if (graphics) OnRenderImage(*camera, camera->target ? *camera->target : graphics->ScreenTarget());
    });
}

void PostEffectsBase::OnDisabled() {
    if (camera) camera->onRendered.Remove(listening);
}

Engine::Material* PostEffectsBase::CheckShaderAndCreateMaterial(Engine::Shader* shader,
                                                                std::unique_ptr<Engine::Material>& material) {
    if (!shader) return nullptr;
    // The material is kept between frames and replaced when the shader changes. Values set on the
    // old one are lost then, so OnRenderImage sets them on each use.
    if (!material || material->GetShader() != shader) material = std::make_unique<Engine::Material>(shader);
    return material.get();
}

void OccupiedOutline::Describe(Engine::Fields& fields) {
    PostEffectsBase::Describe(fields);
    fields("drawOccupied", drawOccupied)("outlineColor", outlineColor)("outlineWidth", outlineWidth);
    fields("iterations", iterations);
}

void OccupiedOutline::OnRenderImage(Engine::Camera& camera, RenderTexture& picture) {
    Engine::Material* const outline = TargetMaterial();
    Engine::Material* const occupied = CheckShaderAndCreateMaterial(drawOccupied.Get(), occupiedMaterial);
    Engine::Camera* const additional = AdditionalCamera(camera);
    if (!outline || !occupied || !additional) return;
    const auto bodies = Bodies(camera, *additional);
    if (bodies.empty()) return;

    const Temporary scene(picture), covered(picture);
    // The last Blit overwrites `picture`, so the outline material gets the scene from this copy.
    Engine::Blit(picture, *scene);
    Engine::Graphics& graphics = *Engine::Graphics::Current();
    // What `occupied` doesn't paint stays black. As the mask holds only these bodies, objects in
    // front can't hide them.
    graphics.Clear(*covered, &Black);
    graphics.Draw(Engine::WorldPainter::Instance().Paint(*additional, bodies, *occupied), *covered);
    outline->Set("_SceneTex", Engine::Handle<Engine::Texture>(&*scene));
    outline->Set("_Color", outlineColor);
    outline->Set("_Width", outlineWidth);
    outline->Set("_Iterations", iterations);
    Engine::Blit(*covered, picture, outline);
}

Engine::Camera* DrawOutline::AdditionalCamera(const Engine::Camera& camera) {
    const Engine::SceneObject* const object = camera.Owner().Find("PostCamera");
    auto* const additional = object ? object->Get<Engine::Camera>() : nullptr;
    if (!additional) return nullptr;
    additional->CopySettings(camera);
    // Set after CopySettings, so that the copied settings can't replace this mask.
    additional->layers = 1u << Engine::LayerNumber("PostEffect");
    return additional;
}

// Goes through the WorldPainter's own list, so an object gets or loses its outline by changing its
// layer alone.
std::vector<const MeshRenderer*> DrawOutline::Bodies(const Engine::Camera&,
                                                     const Engine::Camera& additional) const {
    std::vector<const MeshRenderer*> bodies;
    for (const MeshRenderer* body : Engine::WorldPainter::Instance().renderers) {
        if (additional.layers >> body->Owner().Layer() & 1) bodies.push_back(body);
    }
    return bodies;
}

void DrawOutline2::Describe(Engine::Fields& fields) {
    PostEffectsBase::Describe(fields);
    fields("targets", targets)("width", width)("color", color);
}

void DrawOutline2::OnRenderImage(Engine::Camera& camera, RenderTexture& picture) {
    Engine::Material* const material = TargetMaterial();
    if (!material) return;
    material->Set("_Color", color);
    const auto bodies = BodiesOf(targets, camera.layers);
    Engine::Graphics::Current()->Draw(
        Engine::WorldPainter::Instance().Paint(camera, bodies, *material, width), picture);
}

DrawOutline3::DrawOutline3() {
    outlineColor = {0, 1, 0, 1};
    outlineWidth = 4;
}

void DrawOutline3::Describe(Engine::Fields& fields) {
    OccupiedOutline::Describe(fields);
    fields("additionalCamera", additionalCamera)("targets", targets);
}

// Without an assigned camera this is null, and OccupiedOutline leaves the picture unchanged.
// Bodies selects by `targets` and the main camera's layers, so it doesn't consult this camera's
// mask.
Engine::Camera* DrawOutline3::AdditionalCamera(const Engine::Camera& camera) {
    if (additionalCamera) additionalCamera->CopySettings(camera);
    return additionalCamera.Get();
}

std::vector<const MeshRenderer*> DrawOutline3::Bodies(const Engine::Camera& camera,
                                                      const Engine::Camera&) const {
    return BodiesOf(targets, camera.layers);
}

}  // namespace Model
