#pragma once

#include "Engine/Ui/Text.h"

namespace Model {

// Underlines a rectangle of `Text::LinesOf`. The thickness depends on the font size.
void AddUnderline(Engine::UiMesh& mesh, const Engine::Text& label, const Engine::Rect& line,
                  const Engine::Color& color);

}  // namespace Model

// Underlines every line of its object's label. Must come before other effects, so that they change the
// underlines, too.
class Underline : public Engine::MeshEffect {
public:
    void Change(Engine::UiMesh& mesh) override;
};
