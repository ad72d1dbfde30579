#pragma once

#include "Practice/Pack/Figures/Numbers.h"

// Surfaces that aren't solids. A higher `coarseness` means fewer triangles. All functions throw ContentError.
namespace Practice {

// <tube path="x y z r; …" flat up sides steps>: rings along a curve, for locks, horns, tails and shafts.
Piece MakeTube(const pugi::xml_node& node, const Bones& bones, float coarseness);

// <wrap rows="y z rx rz; …" arc folds="count depth" hem thick cols steps>: cloth around an axis, for capes,
// skirts and belts. Returns the outer and the inner side, which may have different tones.
std::array<Piece, 2> MakeWrap(const pugi::xml_node& node, const Bones& bones, float coarseness);

// <plate path="x y, …" thick bevel>: an outline with chamfered edges, for blades, stars and gems.
Piece MakePlate(const pugi::xml_node& node, const Bones& bones);

}  // namespace Practice
