#pragma once

#include <mutex>

#include "Engine/Async/SynchronizationContext.h"

namespace Model {

// Runs the actions that other threads post on the main thread, at the start of every frame. Never destroyed.
class OneThreadSynchronizationContext final : public Engine::SynchronizationContext {
public:
    static OneThreadSynchronizationContext& Instance();

    void Post(Action action) override;
    // Runs all queued actions, including those that are added during the call. If one throws, the others stay
    // queued for the next call.
    void Update();

private:
    std::mutex lock;
    std::vector<Action> queue;    // guarded by the lock
    std::vector<Action> running;  // main thread
    std::size_t next = 0;
};

}  // namespace Model
