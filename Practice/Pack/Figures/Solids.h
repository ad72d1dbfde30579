#pragma once

#include <pugixml.hpp>

#include "Practice/Pack/Figures/Numbers.h"
#include "Practice/Pack/Figures/Piece.h"

namespace Practice {

// <soft melt cell bend>: balls, limbs and boxes that blend into one surface, or are cut out of it. A higher
// `coarseness` makes the grid cells larger.
Piece MakeSoft(const pugi::xml_node& node, const Bones& bones, float coarseness);

}  // namespace Practice
