#pragma once

#include "Engine/Ui/Text.h"

namespace Model {

// Where the characters from `first` up to `end` of a label's mesh stand: a rectangle for each line.
std::vector<Engine::Rect> LinesOf(const Engine::UiMesh& mesh, std::size_t first, std::size_t end);
// Draws a line below such a rectangle, as thick as the label's letters ask for.
void AddUnderline(Engine::UiMesh& mesh, const Engine::Text& label, const Engine::Rect& letters,
                  const Engine::Color& color);

}  // namespace Model

// Underlines every line of the label on its object. It stands before other effects, which then take the lines
// along.
class Underline : public Engine::MeshEffect {
public:
    void Change(Engine::UiMesh& mesh) override;
};
