#pragma once

#include "Practice/Pack/Figures/Motion.h"

namespace Practice {

// A figure with its clips as a glTF 2.0 binary.
std::string WriteModel(const Figure& figure, const std::vector<Motion>& motions, const Look& look,
                       Cache& cache);

}  // namespace Practice
