/*
 * Converts hex digits without a leading '#' to a colour, and a colour to the markup around a text.
 */
#include "Hotfix/UI/ColorHelper.h"

namespace Hotfix {

Engine::Color ColorHelper::HexToColor(std::string_view hex) {
    // Ignore a single seventh digit.
    const auto color = Color::Parse("#" + std::string(hex.substr(0, hex.size() == 7 ? 6 : 8)));
    if (hex.size() < 6 || !color)
        throw std::invalid_argument("'" + std::string(hex) + "' is not a colour like 50C380 or 50C38080");
    return *color;
}

std::string ColorHelper::colorText(std::string_view str, const Color& color) {
    // Clamping keeps each part at two digits, which `hex` has room for. For example, 0.5 gives
    // 127.5, which rounds to 128 and prints as 80.
    const auto digits = [](float part) { return Engine::RoundHalfToEven(Engine::Clamp01(part) * 255); };
    char hex[8];
    std::snprintf(hex, sizeof hex, "#%02X%02X%02X", static_cast<int>(digits(color.r)),
                  static_cast<int>(digits(color.g)), static_cast<int>(digits(color.b)));
    return "<color=" + std::string(hex) + ">" + std::string(str) + "</color>";
}

}  // namespace Hotfix
