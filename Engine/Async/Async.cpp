#include "Engine/Async/SynchronizationContext.h"
#include "Engine/Async/Task.h"
#include "Engine/Async/Waiter.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {

int liveRoutines = 0;
std::vector<Waiter> dropped;
thread_local SynchronizationContext* currentContext = nullptr;

}  // namespace

void FrameBin::Drop(Waiter waiter) { dropped.push_back(std::move(waiter)); }

void FrameBin::Empty() {
    // Freeing a routine may drop further waits.
    while (!dropped.empty()) std::exchange(dropped, {}).clear();
}

int LiveRoutines() { return liveRoutines; }

SynchronizationContext* SynchronizationContext::Current() { return currentContext; }
void SynchronizationContext::SetCurrent(SynchronizationContext* context) { currentContext = context; }

namespace Detail {

void CountRoutine(int change) { liveRoutines += change; }

void ReportUnawaited(std::exception_ptr error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (const Cancelled&) {
    } catch (...) {
        if (currentContext) {
            currentContext->Post([error] { std::rethrow_exception(error); });
        } else {
            LogCaught("A routine that nobody awaits failed");
        }
    }
}

}  // namespace Detail
}  // namespace Engine
