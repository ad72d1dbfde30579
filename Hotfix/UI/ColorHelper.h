/*
 * Holds the fixed colours of the interface as compile-time constants, and converts between colours
 * and their hex notation. Components are stored as fractions, while the constants are written from
 * 0 to 255.
 */
#pragma once

#include <string>

#include "Engine/Core/Maths.h"

namespace Hotfix {

// Converts components from 0 to 255.
constexpr Engine::Color ColorInt(int r, int g, int b, int a = 255) {
    // The casts avoid an integer division, which would turn 254 / 255 into 0. Values outside the
    // range are not clamped here.
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
            static_cast<float>(a) / 255};
}

class ColorHelper {
public:
    using Color = Engine::Color;

    // By quality
    static constexpr Color UI_QUALITY_WHITE = ColorInt(255, 255, 255);
    static constexpr Color UI_QUALITY_GREEN = ColorInt(103, 227, 166);
    static constexpr Color UI_QUALITY_BLUE = ColorInt(40, 150, 243);
    static constexpr Color UI_QUALITY_PURPLE = ColorInt(169, 74, 238);
    static constexpr Color UI_QUALITY_ORANGE = ColorInt(255, 123, 57);
    static constexpr Color UI_QUALITY_RED = ColorInt(216, 46, 84);

    // Of texts
    static constexpr Color White = ColorInt(255, 255, 255);
    static constexpr Color CreamColoured = ColorInt(232, 219, 177);
    // This is 50C380 in hex. TextHelper::GetAttrTextWithColon has the same colour written into its
    // markup, so change both together.
    static constexpr Color Green = ColorInt(80, 195, 128);
    static constexpr Color Blue = ColorInt(39, 161, 242);
    static constexpr Color Pink = ColorInt(246, 0, 255);
    static constexpr Color Yellow = ColorInt(255, 212, 0);
    static constexpr Color Brown = ColorInt(105, 60, 21);
    static constexpr Color Red = ColorInt(255, 0, 0);
    static constexpr Color Gray = ColorInt(144, 144, 144);
    static constexpr Color GreenBlack = ColorInt(107, 119, 76);

    // Parses "50C380", or "50C38080" with alpha. Throws std::invalid_argument for anything else.
    static Color HexToColor(std::string_view hex);
    // Wraps the text in colour markup.
    static std::string colorText(std::string_view str, const Color& color);
};

}  // namespace Hotfix
