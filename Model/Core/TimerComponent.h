#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Completion.h"
#include "Model/Core/Containers.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// Timers for coroutines. They expire during Update: the earliest first, those of the same millisecond in the
// order of their creation. If a wait is cancelled, or pending when the layer closes, its coroutine never
// resumes but is destroyed.
class TimerComponent : public Component, public Singleton<TimerComponent> {
public:
    // Waits for at least `time` milliseconds, and at least until the next update.
    Engine::Awaitable<> WaitAsync(std::int64_t time, Engine::CancellationToken cancellationToken = {});
    Engine::Awaitable<> WaitTillAsync(std::int64_t tillTime,
                                      Engine::CancellationToken cancellationToken = {});

    void Update();
    void Dispose() override;

private:
    struct Timer {
        Engine::Completion<> done;
        Engine::CancellationToken::Registration cancellation;
    };

    // Not from IdGenerater: its ids repeat if too many are generated in one second.
    std::int64_t lastTimer = 0;
    std::unordered_map<std::int64_t, Timer> timers;
    MultiMap<std::int64_t, std::int64_t> timeId;  // timer ids by due time
    std::vector<std::int64_t> timeOutTimerIds;    // a member, so that updates don't allocate
    std::int64_t minTime = 0;                     // no timer expires earlier
};

}  // namespace Model
