#pragma once

#include "Practice/Pack/Figures/Numbers.h"

// Surfaces that are no solids. `coarseness` makes them of fewer triangles. All throw ContentError.
namespace Practice {

// <tube path="x y z r; …" flat up sides steps>: rings along a curve. Locks, horns, tails, shafts.
Piece MakeTube(const pugi::xml_node& node, const Bones& bones, float coarseness);

// <wrap rows="y z rx rz; …" arc folds="count depth" hem thick cols steps>: cloth around an axis, with two
// sides. Capes, skirts, belts. The inner side comes second, as it may have another tone.
std::array<Piece, 2> MakeWrap(const pugi::xml_node& node, const Bones& bones, float coarseness);

// <plate path="x y, …" thick bevel>: an outline with chamfered edges. Blades, stars, gems.
Piece MakePlate(const pugi::xml_node& node, const Bones& bones);

}  // namespace Practice
