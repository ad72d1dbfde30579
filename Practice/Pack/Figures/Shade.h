#pragma once

#include "Practice/Pack/Figures/Piece.h"

namespace Practice {

// Multiplies into the light of each place how much of the sky it sees between all the pieces and the ground:
// the shadow below fringe, chin and skirt.
void CastShade(std::vector<Piece>& pieces);

}  // namespace Practice
