#pragma once

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

inline constexpr int goldShopId = 10;

// Returns how much gold an offer gives. It grows with the player's level; the VIP level adds a bonus. Client
// and server get the same number only because every step rounds to single precision.
inline std::int64_t GoldOfOffer(int baseNum, int playerLevel, int vipPerMille) {
    constexpr float levelFactor = 4.2f;
    const float exact = static_cast<float>(baseNum) * levelFactor * static_cast<float>(playerLevel);
    const int gold = Arithmetic::ToInt(std::ceil(exact));
    const float bonus = Arithmetic::ToFloat(std::int64_t{vipPerMille} * gold) * 0.001f;
    return gold + Arithmetic::ToLong(bonus);
}

}  // namespace Hotfix
