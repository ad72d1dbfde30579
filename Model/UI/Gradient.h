#pragma once

#include "Engine/Ui/Graphic.h"

// Applies a vertical gradient to each letter or rectangle of its object's graphic.
class Gradient : public Engine::MeshEffect {
public:
    Engine::Color topColor{1, 1, 1, 1}, bottomColor{0, 0, 0, 1};
    void SetColors(const Engine::Color& top, const Engine::Color& bottom);

    void Change(Engine::UiMesh& mesh) override;
    void Describe(Engine::Fields& fields) override;
};
