#pragma once

#include "Practice/Pack/Figures/Motion.h"

namespace Practice {

// A figure with its clips as a glTF 2.0 binary. `far` is the same one of fewer triangles, for where it is
// seen small; it may have no pieces.
std::string WriteModel(const Figure& figure, const Figure& far, const std::vector<Motion>& motions,
                       const Look& look, Cache& cache);

}  // namespace Practice
