#pragma once

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

// Free refreshes of a shop, which come back with time. Client and server count them alike.
struct FreeRefreshes {
    int stored;  // at `since`
    int since;
    int period;  // in seconds, until the next one is back; 0: none comes back
    int most;

    int Regained(int now) const { return period == 0 ? 0 : Arithmetic::Subtract(now, since) / period; }
    int Count(int now) const { return std::max(0, std::min(Arithmetic::Add(stored, Regained(now)), most)); }
    // When the next one is back; in the past when none is missing.
    std::int64_t NextTime(int now) const {
        if (Count(now) == most) return since;
        return std::int64_t{since} + Arithmetic::Multiply(period, Arithmetic::Add(Regained(now), 1));
    }
};

}  // namespace Hotfix
