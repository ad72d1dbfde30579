#pragma once

#include "Engine/Render/WorldShape.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// The soft shadow below a figure.
class ShadowShape : public WorldShape {
public:
    float radius = 0.42f;  // in the units of its object
    Color color{0.07f, 0.06f, 0.2f, 0.72f};

    void Draw(const Camera& camera, std::vector<WorldVertex>& vertices,
              std::vector<std::uint32_t>& indices) override;
    void Describe(Fields& fields) override { fields("radius", radius)("color", color); }
};

}  // namespace Engine
