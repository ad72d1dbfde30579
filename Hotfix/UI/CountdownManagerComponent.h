#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

// The time that is left until a moment of server time. A second countdown under a key replaces the first.
struct CountdownData {
    std::string Key{};
    std::int64_t EndTime = 0;  // in seconds
    // At once, then at each interval, with the seconds that are left.
    std::function<void(int left)> OnTick{};
    std::function<void()> OnFinish{};
    int Interval = 1000;  // in milliseconds
};

// Runs the game's countdowns. Who starts one removes it when it is of no more use; windows and widgets have
// theirs by AUIBaseComponent::CountDown, which does that.
class CountdownManagerComponent : public Component, public SceneSingleton<CountdownManagerComponent> {
public:
    // A time that is past ticks once with 0 and ends inside the call.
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
