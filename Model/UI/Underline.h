#pragma once

#include "Engine/Ui/Text.h"

namespace Model {

// Underlines the letters in a rectangle of `Text::LinesOf`, as thick as they ask for.
void AddUnderline(Engine::UiMesh& mesh, const Engine::Text& label, const Engine::Rect& line,
                  const Engine::Color& color);

}  // namespace Model

// Underlines every line of the label on its object. It stands before other effects, which then take the lines
// along.
class Underline : public Engine::MeshEffect {
public:
    void Change(Engine::UiMesh& mesh) override;
};
