#pragma once

#include <functional>

namespace Engine {

// Where work that ended elsewhere goes on: each thread has at most one, and it can be replaced.
class SynchronizationContext {
public:
    using Action = std::function<void()>;

    virtual ~SynchronizationContext() = default;
    // Runs the action later on the context's thread. Any thread may post.
    virtual void Post(Action action) = 0;
    // Runs the action before it returns: on the caller's thread unless a context knows better.
    virtual void Send(const Action& action) { action(); }

    // The calling thread's context, or none.
    static SynchronizationContext* Current();
    static void SetCurrent(SynchronizationContext* context);
};

}  // namespace Engine
