#pragma once

#include <pugixml.hpp>

#include "Practice/Pack/Figures/Numbers.h"
#include "Practice/Pack/Figures/Piece.h"

namespace Practice {

// <soft melt cell bend> with balls, limbs and boxes that melt into one skin, or cut a piece out of it.
// `coarseness` makes its cells larger.
Piece MakeSoft(const pugi::xml_node& node, const Bones& bones, float coarseness);

}  // namespace Practice
