/*
 * Runs each countdown as a coroutine that ticks, waits and reads the server's clock again, so that
 * delays don't add up. The map and the coroutine share the countdown's data, which thus outlives
 * its removal from the map.
 */
#include "Hotfix/UI/CountdownManagerComponent.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Core/Clocks.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

void CountdownManagerComponent::AddCountdown(CountdownData data) {
    RemoveCountdown(data.Key);
    const auto countdown = std::make_shared<Running>(Running{std::move(data), {}});
    // Must come before Run, which may finish at once and then looks the countdown up by its key to
    // call OnFinish.
    countdownDatas[countdown->data.Key] = countdown;
    Run(countdown).Forget();
}

void CountdownManagerComponent::RemoveCountdown(const std::string& key, Finish finish) {
    // Taken out of the map before OnFinish is called, so that the callback can add a countdown
    // with the same key.
    const auto found = countdownDatas.extract(key);
    if (found.empty()) return;
    const auto countdown = found.mapped();
    countdown->cancel.Cancel();
    if (finish == Finish::WithCallback && countdown->data.OnFinish) countdown->data.OnFinish();
}

Engine::Task<> CountdownManagerComponent::Run(std::shared_ptr<Running> countdown) {
    const CountdownData& data = countdown->data;
    try {
        while (!countdown->cancel.IsCancelled()) {
            const auto left = static_cast<int>(
                std::clamp<std::int64_t>(data.EndTime - Clocks::ServerNowSeconds(), 0, INT32_MAX));
            if (data.OnTick) data.OnTick(left);
            // OnTick may have removed or replaced this countdown. Going on could then finish the
            // new one under the same key.
            if (countdown->cancel.IsCancelled()) co_return;
            if (left == 0) {
                Instance().RemoveCountdown(data.Key, Finish::WithCallback);
                co_return;
            }
            co_await Clocks::Timer().WaitAsync(data.Interval, countdown->cancel.Token());
        }
    } catch (...) {
        Engine::LogCaught("The countdown '" + data.Key + "' failed");
    }
}

void CountdownManagerComponent::ClearAllCountdown() {
    for (const auto& [key, countdown] : std::exchange(countdownDatas, {})) countdown->cancel.Cancel();
}

void CountdownManagerComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    ClearAllCountdown();
}

}  // namespace Hotfix
