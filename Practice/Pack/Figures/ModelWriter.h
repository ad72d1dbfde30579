#pragma once

#include "Practice/Pack/Figures/Motion.h"

namespace Practice {

// Writes a figure with its clips as a binary glTF 2.0 file. `far` and `tiny` are versions with fewer
// triangles, which are used where the figure is seen small. They may be empty.
std::string WriteModel(const Figure& figure, const Figure& far, const Figure& tiny,
                       const std::vector<Motion>& motions, const Look& look, Cache& cache);

}  // namespace Practice
