/*
 * Draws underlines into a label's mesh by adding one coloured quad for each line that has a width,
 * textured from the font's underscore.
 */
#include "Model/UI/Underline.h"

using Engine::Rect;

void Model::AddUnderline(Engine::UiMesh& mesh, const Engine::Text& label, const Rect& line,
                         const Engine::Color& color) {
    // Use the texture coordinates of this character's centre, which is opaque.
    Engine::UiMesh sign;
    label.AddMesh("_", sign);
    const Engine::Vector2 middle = (sign.vertices[0].uv + sign.vertices[2].uv) * 0.5f;
    const float size = static_cast<float>(label.Style().size), height = std::max(1.0f, size / 14);
    mesh.AddQuad({line.x, line.y + size * 0.1f - height, line.width, height}, {middle.x, middle.y, 0, 0},
                 color);
}

void Underline::Change(Engine::UiMesh& mesh) {
    const auto* const label = Owner().Get<Engine::Text>();
    if (!label) return;
    // The quads are counted before the loop adds any, four vertices per character, so that
    // underlines don't count as characters.
    for (const Rect& line : label->LinesOf({0, mesh.vertices.size() / 4})) {
        if (line.width > 0) Model::AddUnderline(mesh, *label, line, label->GetColor());
    }
}
