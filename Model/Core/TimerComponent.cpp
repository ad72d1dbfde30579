/*
 * Suspends coroutines until a due time. Each wait has an entry in timers, which holds its
 * completion, and its id in timeId, sorted by due time. Update collects the due ids and completes
 * those that still have an entry.
 */
#include "Model/Core/TimerComponent.h"

#include "Model/Core/TimeHelper.h"

namespace Model {

Engine::Awaitable<> TimerComponent::WaitAsync(std::int64_t time,
                                              Engine::CancellationToken cancellationToken) {
    return WaitTillAsync(TimeHelper::Now() + time, std::move(cancellationToken));
}

Engine::Awaitable<> TimerComponent::WaitTillAsync(std::int64_t tillTime,
                                                  Engine::CancellationToken cancellationToken) {
    const std::int64_t id = ++lastTimer;
    auto wait = timers[id].done.Wait();
    timeId.Add(tillTime, id);
    minTime = std::min(minTime, tillTime);
    // Cancelling erases only the entry in timers. The id stays in timeId until it is due, and
    // Update then skips it.
    auto cancellation = cancellationToken.Register([timer = Ref(this), id] {
        if (timer) timer->timers.erase(id);
    });
    // The entry is looked up again because a callback that runs during Register has already erased
    // it.
    if (const auto timer = timers.find(id); timer != timers.end()) {
        timer->second.cancellation = std::move(cancellation);
    }
    return wait;
}

void TimerComponent::Update() {
    if (timeId.Count() == 0) return;
    const std::int64_t now = TimeHelper::Now();
    if (now < minTime) return;
    // Remove all expired timers first: the resumed coroutines may add new ones.
    auto due = std::exchange(timeOutTimerIds, {});
    while (timeId.Count() > 0) {
        const auto& [time, ids] = timeId.First();
        if (time > now) {
            minTime = time;
            break;
        }
        due.insert(due.end(), ids.begin(), ids.end());
        // Passes a copy, since time refers into the entry that is being removed.
        timeId.Remove(std::int64_t(time));
    }
    for (const std::int64_t id : due) {
        // Taken out of the map before it completes, so the resumed coroutine can add or cancel
        // timers without touching this one.
        auto timer = timers.extract(id);
        if (!timer.empty()) timer.mapped().done.SetResult();
    }
    due.clear();
    // Returns the emptied buffer, so its capacity is reused by the next update.
    timeOutTimerIds = std::move(due);
}

void TimerComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    timers.clear();
    timeId.Clear();
    minTime = 0;
}

}  // namespace Model
