#pragma once

#include <memory>

#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

// A mutex for coroutines. Several windows may need the same data at once, but only one request of each type
// can be pending: each waits until the mutex is unlocked, and then finds what the previous one has fetched:
//
//     co_await AsyncMutex::Unlocked(mutex);
//     const AsyncMutex::Guard guard(mutex);  // until the coroutine ends, fails or is destroyed
//
// Use `mutex.IsLocked()` to continue only if nothing else holds it.
class AsyncMutex {
public:
    bool IsLocked() const { return *isLocked; }
    static Engine::Task<> Unlocked(AsyncMutex mutex) {
        while (mutex.IsLocked()) co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    }
    class Guard {
    public:
        explicit Guard(const AsyncMutex& mutex) : isLocked(mutex.isLocked) { *isLocked = true; }
        ~Guard() { *isLocked = false; }
        Guard(const Guard&) = delete;

    private:
        const std::shared_ptr<bool> isLocked;
    };

private:
    // Shared by all copies: the coroutine that holds the lock may outlive the component with the mutex.
    std::shared_ptr<bool> isLocked = std::make_shared<bool>(false);
};

}  // namespace Hotfix
