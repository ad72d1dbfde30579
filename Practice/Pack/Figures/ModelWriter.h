#pragma once

#include "Practice/Pack/Figures/Motion.h"

namespace Practice {

// A figure with its clips as a glTF 2.0 binary. The others are the same one of fewer triangles, for where
// it is seen small or very small; they may have no pieces.
std::string WriteModel(const Figure& figure, const Figure& far, const Figure& tiny,
                       const std::vector<Motion>& motions, const Look& look, Cache& cache);

}  // namespace Practice
