#pragma once

#include "Engine/Ui/Text.h"

namespace Model {

// Where the characters from `first` up to `end` of a label stand: a rectangle for each line, as high as the
// line is.
std::vector<Engine::Rect> LinesOf(const Engine::Text& label, const Engine::UiMesh& mesh, std::size_t first,
                                  std::size_t end);
// Underlines the letters in such a rectangle, as thick as they ask for.
void AddUnderline(Engine::UiMesh& mesh, const Engine::Text& label, const Engine::Rect& line,
                  const Engine::Color& color);

}  // namespace Model

// Underlines every line of the label on its object. It stands before other effects, which then take the lines
// along.
class Underline : public Engine::MeshEffect {
public:
    void Change(Engine::UiMesh& mesh) override;
};
