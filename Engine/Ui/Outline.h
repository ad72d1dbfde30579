#pragma once

#include "Engine/Ui/Graphic.h"

namespace Engine {

// Draws an outline around its graphic, usually a text.
class Outline : public MeshEffect {
public:
    const Color& EffectColor() const { return effectColor; }
    void SetEffectColor(const Color& value);
    float Width() const { return width; }

    void Change(UiMesh& mesh) override;
    void Describe(Fields& fields) override;

private:
    Color effectColor{0, 0, 0, 1};
    float width = 2;
};

}  // namespace Engine
