/*
 * Holds the shared state behind Task and Waiter. Dropped coroutines collect in one list until Run
 * destroys them; that list and the count of live coroutines have no lock and belong to the main
 * thread. Only the current context is kept per thread.
 */
#include "Engine/Async/SynchronizationContext.h"
#include "Engine/Async/Task.h"
#include "Engine/Async/Waiter.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {

int liveCoroutines = 0;
std::vector<Waiter> dropped;
thread_local SynchronizationContext* currentContext = nullptr;

}  // namespace

void DeferredDestruction::Add(Waiter waiter) { dropped.push_back(std::move(waiter)); }

void DeferredDestruction::Run() {
    // Destroying a coroutine may drop further ones.
    while (!dropped.empty()) std::exchange(dropped, {}).clear();
}

int LiveCoroutines() { return liveCoroutines; }

SynchronizationContext* SynchronizationContext::Current() { return currentContext; }
void SynchronizationContext::SetCurrent(SynchronizationContext* context) { currentContext = context; }

namespace Detail {

void CountCoroutine(int change) { liveCoroutines += change; }

void ReportUnawaited(std::exception_ptr error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (const Cancelled&) {
    } catch (...) {
        if (currentContext) {
            // This function is noexcept and can't let the error out itself, so the context's queue
            // throws it later.
            currentContext->Post([error] { std::rethrow_exception(error); });
        } else {
            LogCaught("A coroutine that nobody awaits failed");
        }
    }
}

}  // namespace Detail
}  // namespace Engine
