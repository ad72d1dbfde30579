#pragma once

#include "Engine/Ui/Graphic.h"

namespace Engine {

// Subdivides each quad of its graphic. Large images that are seen at an angle need it: textures are mapped
// without perspective correction within a quad.
class FineMesh : public MeshEffect {
public:
    int columns = 8, rows = 8;

    void Change(UiMesh& mesh) override;
    void Describe(Fields& fields) override;
};

}  // namespace Engine
