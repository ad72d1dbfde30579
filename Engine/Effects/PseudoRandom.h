#pragma once

#include <cmath>

namespace Engine {

// Returns a pseudo-random number from 0 to 1 that depends only on the arguments. So effects need no state,
// and any moment of them can be drawn.
inline float PseudoRandom(int i, int k) {
    const float value =
        std::sin(12.9898f * static_cast<float>(i) + 78.233f * static_cast<float>(k)) * 43758.5453f;
    return value - std::floor(value);
}

}  // namespace Engine
