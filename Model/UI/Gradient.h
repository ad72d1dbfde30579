#pragma once

#include "Engine/Ui/Graphic.h"

// Colours each letter, or rectangle, of the graphic on its object from top to bottom.
class Gradient : public Engine::MeshEffect {
public:
    Engine::Color topColor{1, 1, 1, 1}, bottomColor{0, 0, 0, 1};
    void SetColors(const Engine::Color& top, const Engine::Color& bottom);

    void Change(Engine::UiMesh& mesh) override;
    void Describe(Engine::Fields& fields) override;
};
