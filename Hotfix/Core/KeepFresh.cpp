/*
 * Loads stale data once for the caller, then leaves a background loop that checks it every second
 * and reloads it when needed. The loop judges a load by asking isStale again, so a load reports
 * failure just by leaving the data stale.
 */
#include "Hotfix/Core/KeepFresh.h"

#include "Hotfix/Core/Clocks.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

constexpr int checkInterval = 1000, shortestPause = 5000, longestPause = 60'000;  // in milliseconds

Engine::Task<> Reload(const Component& /*owner*/, std::function<bool()> isStale,
                      std::function<Engine::Task<>(Lock)> load, Engine::CancellationToken end) {
    int pause = isStale() ? shortestPause : 0;
    while (true) {
        co_await Clocks::Timer().WaitAsync(std::max(pause, checkInterval), end);
        if (isStale()) {
            co_await load(Lock::Nothing);
            if (end.IsCancelled()) co_return;
        }
        // Repeated failures give pauses of 5, 10, 20, 40 and then 60 seconds; a success returns to
        // the check each second.
        pause = isStale() ? std::clamp(pause * 2, shortestPause, longestPause) : 0;
    }
}

}  // namespace

Engine::Task<> KeepFresh(const Component& owner, std::function<bool()> isStale,
                         std::function<Engine::Task<>(Lock)> load, Engine::CancellationToken end) {
    if (isStale()) co_await load(Lock::Screen);
    if (!end.IsCancelled()) Reload(owner, std::move(isStale), std::move(load), std::move(end)).Forget();
}

}  // namespace Hotfix
