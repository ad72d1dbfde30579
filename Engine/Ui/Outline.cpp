/*
 * Surrounds a graphic with an outline by repeating its mesh on a circle around it, in the effect
 * colour, and then adding the original on top.
 */
#include "Engine/Ui/Outline.h"

#include "Engine/Scene/Fields.h"

namespace Engine {

void Outline::SetEffectColor(const Color& value) {
    if (effectColor == value) return;
    effectColor = value;
    MarkDirty();
}

void Outline::Describe(Fields& fields) { fields("effectColor", effectColor)("width", width); }

// Adds copies in the outline's colour below the original, shifted in all directions.
void Outline::Change(UiMesh& mesh) {
    // A wider circle needs more copies to look closed: the default width of 2 gets 12.
    const int copies = width > 1.5f ? 12 : 8;
    const UiMesh original = std::move(mesh);
    const auto count = original.vertices.size();
    mesh.Clear();
    mesh.vertices.reserve(count * static_cast<std::size_t>(copies + 1));
    mesh.triangles.reserve(original.triangles.size() * static_cast<std::size_t>(copies + 1));
    const auto add = [&](Vector2 aside, bool colored) {
        const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
        for (UiVertex vertex : original.vertices) {
            vertex.position += aside;
            // Multiplying the alphas lets the outline fade with its graphic: 0.5 and 0.5 give
            // 0.25.
            if (colored) vertex.color = effectColor.WithAlpha(effectColor.a * vertex.color.a);
            mesh.vertices.push_back(vertex);
        }
        // Indices count from the copy's own first vertex, so with 4 vertices the third copy adds
        // 8.
        for (const std::uint32_t index : original.triangles) mesh.triangles.push_back(first + index);
    };
    for (int i = 0; i < copies; ++i) {
        const float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(copies);
        add({std::cos(angle) * width, std::sin(angle) * width}, true);
    }
    add({}, false);
}

}  // namespace Engine
