#pragma once

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

inline constexpr int goldShopId = 10;

// What an offer of the gold exchange gives: more to higher levels, and so many per mille on top for the VIP
// level. Client and server come to the same number only because every step rounds to single precision.
inline std::int64_t GoldOfOffer(int baseNum, int playerLevel, int vipPerMille) {
    constexpr float levelFactor = 4.2f;
    const float exact = static_cast<float>(baseNum) * levelFactor * static_cast<float>(playerLevel);
    const int gold = Arithmetic::ToInt(std::ceil(exact));
    const float bonus = Arithmetic::ToFloat(std::int64_t{vipPerMille} * gold) * 0.001f;
    return gold + Arithmetic::ToLong(bonus);
}

}  // namespace Hotfix
