#pragma once

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

// Free refreshes of a shop. The player regains them over time. Client and server use the same rules.
struct FreeRefreshes {
    int stored;  // at `since`
    int since;
    int period;  // seconds until one is regained; 0 if none ever is
    int most;

    int Regained(int now) const { return period == 0 ? 0 : Arithmetic::Subtract(now, since) / period; }
    int Count(int now) const { return std::max(0, std::min(Arithmetic::Add(stored, Regained(now)), most)); }
    // Returns when the next one is regained. If none is missing, returns a time in the past.
    std::int64_t NextTime(int now) const {
        if (Count(now) == most) return since;
        return std::int64_t{since} + Arithmetic::Multiply(period, Arithmetic::Add(Regained(now), 1));
    }
};

}  // namespace Hotfix
