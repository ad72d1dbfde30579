#include "Model/UI/Underline.h"

using Engine::Rect;

std::vector<Rect> Model::LinesOf(const Engine::Text& label, const Engine::UiMesh& mesh, std::size_t first,
                                 std::size_t end) {
    const Engine::TextLayout layout = label.Layout();
    std::vector<Rect> lines;
    for (std::size_t i = 0; i < layout.lines.size(); ++i) {
        const auto begins = [&](std::size_t line) {
            return static_cast<std::size_t>(layout.lines[line].firstCharacter);
        };
        const std::size_t from = std::max(first, begins(i));
        const std::size_t to = i + 1 < layout.lines.size() ? std::min(end, begins(i + 1)) : end;
        if (from >= to || 4 * to > mesh.vertices.size()) continue;
        const float top = layout.characters[from].y;
        lines.push_back(Rect::FromMinMax({mesh.vertices[4 * from].position.x, top - layout.lines[i].height},
                                         {mesh.vertices[4 * to - 2].position.x, top}));
    }
    return lines;
}

void Model::AddUnderline(Engine::UiMesh& mesh, const Engine::Text& label, const Rect& line,
                         const Engine::Color& color) {
    // Drawn with the middle of this sign, which is solid.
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
    for (const Rect& line : Model::LinesOf(*label, mesh, 0, mesh.vertices.size() / 4)) {
        if (line.width > 0) Model::AddUnderline(mesh, *label, line, label->GetColor());
    }
}
