#pragma once

#include "Practice/Pack/Figures/Piece.h"

namespace Practice {

// Darkens all vertices by the part of the sky that other pieces and the ground hide from them: below fringes,
// chins and skirts.
void AddAmbientOcclusion(std::vector<Piece>& pieces);

}  // namespace Practice
