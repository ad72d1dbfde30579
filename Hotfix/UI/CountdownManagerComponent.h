#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

// A countdown to a moment of server time. Replaces an earlier one with the same key.
struct CountdownData {
    std::string Key{};
    std::int64_t EndTime = 0;  // in seconds
    // Called immediately, then after each interval, with the remaining seconds.
    std::function<void(int left)> OnTick{};
    std::function<void()> OnFinish{};
    int Interval = 1000;  // in milliseconds
};

// Runs the game's countdowns. Whatever starts one must remove it; AUIBaseComponent::CountDown does that for
// windows and widgets.
class CountdownManagerComponent : public Component, public SceneSingleton<CountdownManagerComponent> {
public:
    // If the time has passed already, calls OnTick(0) and OnFinish before it returns.
    void AddCountdown(CountdownData data);
    enum class Finish { Silently, WithCallback };
    void RemoveCountdown(const std::string& key, Finish finish = Finish::Silently);
    void ClearAllCountdown();
    void Dispose() override;

private:
    struct Running {
        CountdownData data;
        Engine::CancellationSource cancel;
    };
    static Engine::Task<> Run(std::shared_ptr<Running> countdown);

    std::map<std::string, std::shared_ptr<Running>> countdownDatas;
};

}  // namespace Hotfix
