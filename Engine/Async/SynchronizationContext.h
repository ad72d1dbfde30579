#pragma once

#include <functional>

namespace Engine {

// Posts callbacks to a particular thread. Each thread has at most one current context.
class SynchronizationContext {
public:
    using Action = std::function<void()>;

    virtual ~SynchronizationContext() = default;
    // Queues the action for the context's thread. Thread-safe.
    virtual void Post(Action action) = 0;
    // Runs the action synchronously, by default on the calling thread.
    virtual void Send(const Action& action) { action(); }

    // Returns the calling thread's context, or null.
    static SynchronizationContext* Current();
    static void SetCurrent(SynchronizationContext* context);
};

}  // namespace Engine
