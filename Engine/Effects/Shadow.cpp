/*
 * Draws a shadow as two overlapping glows on the ground, sized by the scale of the object and
 * shifted by a quarter of their radius towards the eye.
 */
#include "Engine/Effects/Shadow.h"

#include "Engine/Effects/ShapePen.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

void ShadowShape::Draw(const Camera& camera, std::vector<WorldVertex>& vertices,
                       std::vector<std::uint32_t>& indices) {
    ShapePen pen(camera, vertices, indices);
    const Transform& place = Owner().transform;
    const float size = radius * place.LocalToWorld().Axis(0).Length();
    // The light comes from behind the figures: their shadows fall towards the viewer.
    Vector3 towards = pen.Eye() - place.Position();
    // The shift must be horizontal, or the shadow would leave the ground.
    towards.y = 0;
    const auto plane = ShapePen::OnGround(place.Position() + towards.Normalized() * (size / 4));
    pen.Glow(plane, size * 1.25f, color.WithAlpha(color.a * 0.6f));
    pen.Glow(plane, size * 0.8f, color.WithAlpha(color.a * 0.6f));
}

}  // namespace Engine
