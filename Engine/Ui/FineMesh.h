#pragma once

#include "Engine/Ui/Graphic.h"

namespace Engine {

// Cuts each rectangle of its graphic into so many. A large picture that is seen aslant needs it: within one
// piece nothing gets smaller with the distance.
class FineMesh : public MeshEffect {
public:
    int columns = 8, rows = 8;

    void Change(UiMesh& mesh) override;
    void Describe(Fields& fields) override;
};

}  // namespace Engine
