/*
 * Advances the time of an effect and draws its layers for that time. `OnFrame` moves `frame`,
 * `OnLateFrame` lets the layers record where they are, and `Draw` or `DrawShapes` draws them. Both
 * recording and drawing ask `MomentOf` whether a layer is active and where it is. `Parts` keeps
 * the layers with their bones, and must be used instead of `parts`, since it notices a new parent.
 */
#include "Engine/Effects/ParticleSystem.h"

#include "Engine/Core/Application.h"
#include "Engine/Effects/ShapePen.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr float FramesPerSecond = 1000.0f / 33;

// Searches depth first and returns the first match. The starting object itself isn't compared.
SceneObject* FindBelow(SceneObject& from, std::string_view name) {
    for (SceneObject* const child : from.Children()) {
        if (child->Name() == name) return child;
        if (SceneObject* const found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

void EffectLayer::Describe(Fields& fields) {
    fields("bone", bone)("start", start)("end", end)("tones", tones)("ink", ink)("alpha", alpha)("lies",
                                                                                                 lies);
}

void ParticleSystem::Describe(Fields& fields) { fields("frames", frames)("loop", loop)("speed", speed); }

void ParticleSystem::Restart() {
    frame = 0;
    for (const Part& part : Parts()) part.layer->Restart();
}

void ParticleSystem::OnEnabled() {
    WorldShape::OnEnabled();
    Restart();
}

void ParticleSystem::OnFrame() {
    frame += Application::Current().clock.Delta() * speed * FramesPerSecond;
    // The remainder is kept, so that the loop doesn't drift: frame 31.5 of 30 continues at 1.5.
    // The layers aren't restarted here.
    if (loop && frame >= frames) frame = std::fmod(frame, frames);
}

void ParticleSystem::OnLateFrame() {
    for (const Part& part : Parts()) {
        if (const auto moment = MomentOf(part)) part.layer->Follow(*moment);
    }
}

// The parent can change: effects are attached after they have started, and reused from a pool.
const std::vector<ParticleSystem::Part>& ParticleSystem::Parts() {
    SceneObject* const now = Owner().Parent();
    // `searched` is needed because a null parent would otherwise look like one already searched.
    // Layers added later under the same parent aren't noticed.
    if (searched && searchedParent == now) return parts;
    searched = true;
    searchedParent = now;
    parts.clear();
    for (SceneObject* const child : Owner().Children()) {
        auto* const layer = child->Get<EffectLayer>();
        if (!layer) continue;
        SceneObject* const anchor = now && !layer->bone.empty() ? FindBelow(*now, layer->bone) : nullptr;
        parts.push_back({layer, anchor});
    }
    return parts;
}

std::optional<EffectLayer::Moment> ParticleSystem::MomentOf(const Part& part) const {
    const EffectLayer& layer = *part.layer;
    if (frame < layer.start || (layer.end > 0 && frame > layer.end) || IsOver()) return std::nullopt;
    const Transform& effect = Owner().transform;
    // One axis stands for all, so the effect has to be scaled evenly.
    const float scale = effect.LocalToWorld().Axis(1).Length();
    const Vector3 origin = part.anchor ? part.anchor->transform.Position() : effect.Position();
    const Quaternion rotation = effect.Rotation();
    // The offset turns and grows with the effect, even if the layer is attached to a bone: only
    // the position of the bone is used.
    const Vector3 off = layer.Owner().transform.LocalPosition() * scale;
    return EffectLayer::Moment{frame - layer.start, origin + rotation * off, rotation, scale};
}

void ParticleSystem::Draw(const Camera& camera, std::vector<WorldVertex>& vertices,
                          std::vector<std::uint32_t>& indices) {
    if (isInWindow) return;
    ShapePen pen(camera, vertices, indices);
    DrawShapes(pen);
}

void ParticleSystem::DrawShapes(ShapePen& pen) {
    for (const Part& part : Parts()) {
        if (const auto moment = MomentOf(part)) part.layer->Draw(pen, *moment);
    }
}

}  // namespace Engine
