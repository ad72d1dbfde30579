#pragma once

#include "Engine/Scene/Fields.h"

namespace Engine {

// Alignment of a text, or of a layout group's children, within its rectangle.
enum class Alignment {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
template <>
struct EnumNames<Alignment> {
    static constexpr std::string_view names[] = {
        "top left", "top", "top right", "left", "center", "right", "bottom left", "bottom", "bottom right"};
};

// Returns the alignment as a fraction of the free space, from the bottom left: (0, 1) for UpperLeft.
constexpr Vector2 Share(Alignment alignment) {
    const int place = static_cast<int>(alignment);
    return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

}  // namespace Engine
