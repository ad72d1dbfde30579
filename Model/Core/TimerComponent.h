#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Completion.h"
#include "Model/Core/Containers.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// Waits without blocking: due waits resume inside the timer's update, the earliest first, waits of one
// millisecond in the order in which they were made. A cancelled wait never resumes, and neither do those that
// are pending when the roots close: their routines are freed.
class TimerComponent : public Component, public Singleton<TimerComponent> {
public:
    // At least this many milliseconds, and at least until the next update.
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

    // Counted here and not by IdGenerater, whose ids repeat when a second makes too many.
    std::int64_t lastTimer = 0;
    std::unordered_map<std::int64_t, Timer> timers;
    MultiMap<std::int64_t, std::int64_t> timeId;  // due time: timers
    std::vector<std::int64_t> timeOutTimerIds;    // kept for its memory
    std::int64_t minTime = 0;                     // nothing is due before
};

}  // namespace Model
