/*
 * Draws a particle system's shapes into a canvas mesh. While enabled, it flags the system on the
 * same object as being in a window. Building the mesh lets the system draw through a pen in world
 * space, then brings the vertices back into the object's local space and flattens them.
 */
#include "Engine/Effects/UIParticle.h"

#include "Engine/Effects/ShapePen.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/WhiteTexture.h"

namespace Engine {
namespace {

// Shapes use premultiplied alpha, graphics don't.
Color FromBytes(std::uint32_t color) {
    const auto byte = [&](int i) { return static_cast<float>(color >> 8 * i & 255); };
    const float alpha = byte(3);
    if (alpha == 0) return {0, 0, 0, 0};
    // Undoes the premultiplication: a channel of 64 with alpha 128 becomes 0.5.
    return {byte(0) / alpha, byte(1) / alpha, byte(2) / alpha, alpha / 255};
}

}  // namespace

Texture* UIParticle::MainTexture() const { return WhiteTexture(); }

void UIParticle::OnEnabled() {
    if (auto* const system = Owner().Get<ParticleSystem>()) system->isInWindow = true;
}
void UIParticle::OnDisabled() {
    if (auto* const system = Owner().Get<ParticleSystem>()) system->isInWindow = false;
}

void UIParticle::BuildMesh(UiMesh& mesh) {
    auto* const system = Owner().Get<ParticleSystem>();
    if (!system || !system->IsRunning()) return;
    static std::vector<WorldVertex> drawn;  // static, so that a frame doesn't allocate
    drawn.clear();
    ShapePen pen(Camera::Interface(), drawn, mesh.triangles);
    pen.metre = Owner().transform.LocalToWorld().Axis(1).Length();
    system->DrawShapes(pen);
    // Keeps the order of the vertices, because the pen has already written triangles that refer to
    // them by index.
    for (const WorldVertex& vertex : drawn) {
        const Vector3 place = Owner().transform.ToLocal(vertex.position);
        mesh.vertices.push_back({{place.x, place.y, 0}, FromBytes(vertex.color) * GetColor(), {0.5f, 0.5f}});
    }
}

}  // namespace Engine
