#pragma once

#include <mutex>

#include "Engine/Async/SynchronizationContext.h"

namespace Model {

// Brings what other threads post to the main thread, at the start of every frame. It lives as long as the
// process.
class OneThreadSynchronizationContext final : public Engine::SynchronizationContext {
public:
    static OneThreadSynchronizationContext& Instance();

    void Post(Action action) override;
    // Runs everything that is queued, also what is queued meanwhile. An action that throws ends the call; the
    // rest waits for the next one.
    void Update();

private:
    std::mutex lock;
    std::vector<Action> queue;    // guarded by the lock
    std::vector<Action> running;  // main thread
    std::size_t next = 0;
};

}  // namespace Model
