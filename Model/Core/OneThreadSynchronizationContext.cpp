/*
 * Hands actions from posting threads to the main thread through two lists. Post fills one under
 * the lock; Update swaps it with the emptied other one and works through that without the lock, so
 * actions can post again.
 */
#include "Model/Core/OneThreadSynchronizationContext.h"

namespace Model {

OneThreadSynchronizationContext& OneThreadSynchronizationContext::Instance() {
    static auto* instance = new OneThreadSynchronizationContext;
    return *instance;
}

void OneThreadSynchronizationContext::Post(Action action) {
    std::lock_guard guard(lock);
    queue.push_back(std::move(action));
}

void OneThreadSynchronizationContext::Update() {
    while (true) {
        if (next == running.size()) {
            running.clear();
            next = 0;
            std::lock_guard guard(lock);
            std::swap(running, queue);
            if (running.empty()) return;
        }
        // Advancing before the call means that an action that throws isn't repeated by the next
        // Update.
        const Action action = std::move(running[next++]);
        action();
    }
}

}  // namespace Model
