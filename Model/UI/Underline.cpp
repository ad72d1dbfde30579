#include "Model/UI/Underline.h"

using Engine::Rect;

std::vector<Rect> Model::LinesOf(const Engine::UiMesh& mesh, std::size_t first, std::size_t end) {
    std::vector<Rect> lines;
    float lastX = 0;
    for (std::size_t i = first; i < end && 4 * i + 3 < mesh.vertices.size(); ++i) {
        const Engine::Vector3 topLeft = mesh.vertices[4 * i].position;
        const Engine::Vector3 bottomRight = mesh.vertices[4 * i + 2].position;
        const Rect letter = Rect::FromMinMax({topLeft.x, bottomRight.y}, {bottomRight.x, topLeft.y});
        if (lines.empty() || letter.x < lastX) {
            lines.push_back(letter);
        } else {
            Rect& line = lines.back();
            line = Rect::FromMinMax(
                {std::min(line.x, letter.x), std::min(line.y, letter.y)},
                {std::max(line.Max().x, letter.Max().x), std::max(line.Max().y, letter.Max().y)});
        }
        lastX = letter.x;
    }
    return lines;
}

void Model::AddUnderline(Engine::UiMesh& mesh, const Engine::Text& label, const Rect& letters,
                         const Engine::Color& color) {
    // Drawn with the middle of this sign, which is solid.
    Engine::UiMesh sign;
    label.AddMesh("_", sign);
    const Engine::Vector2 middle = (sign.vertices[0].uv + sign.vertices[2].uv) * 0.5f;
    const float size = static_cast<float>(label.Style().size), height = std::max(1.0f, size / 14);
    mesh.AddQuad({letters.x, letters.y - size * 0.1f - height, letters.width, height},
                 {middle.x, middle.y, 0, 0}, color);
}

void Underline::Change(Engine::UiMesh& mesh) {
    const auto* const label = Owner().Get<Engine::Text>();
    if (!label) return;
    for (const Rect& line : Model::LinesOf(mesh, 0, mesh.vertices.size() / 4)) {
        if (line.width > 0) Model::AddUnderline(mesh, *label, line, label->GetColor());
    }
}
