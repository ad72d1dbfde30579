/*
 * Holds the state of each red dot and evaluates the dirty ones in a queue. Reading a dirty dot or
 * a change event puts its type into the queue; LazyRequestRedDot takes the types one by one and
 * Evaluate runs their predicates. Results go through SetRedDotActive, which raises the change
 * event for the windows. Countdown is a second path to the same function, for dots that turn on at
 * a set time.
 */
#include "Hotfix/Widgets/RedDotDataManager.h"

#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/session.pb.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {
Engine::Task<bool> Answer(bool value) { co_return value; }
}  // namespace

// Runs the check as soon as Action is called and wraps its result in a task, so that Evaluate can
// await both kinds of predicate alike.
RedDotEntry RedDotEntry::Of(int type, std::function<bool()> check, std::vector<AnyEvent> changesWith) {
    return {type, [check = std::move(check)] { return Answer(check()); }, changesWith};
}

void RedDotDataManager::Awake() {
    for (const RedDotEntry& entry : Game::Registry().All<RedDotEntry>()) {
        if (!RegistRedDot(entry))
            Log::Error(Engine::Format("the red dot {0} is registered twice", entry.Type));
    }
}

void RedDotDataManager::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    if (auto* bus = Model::UIEventComponent::InstanceOrNone()) {
        for (const auto listener : listeners) bus->RemoveListener(listener);
    }
    listeners.clear();
    datas.Clear();
    requestings.clear();
}

bool RedDotDataManager::RegistRedDot(RedDotEntry entry) {
    if (datas.ContainsKey(entry.Type)) return false;
    auto data = std::make_shared<RedDotData>();
    data->IsActive = entry.active;
    // A dot without a predicate starts clean, so reading it queues nothing.
    data->IsDirty = entry.Action != nullptr;
    const int type = entry.Type;
    for (const AnyEvent& event : entry.changesWith) {
        // Captures the type and looks the manager up on each call, because Dispose removes only
        // the window listeners, not the handlers given to the event system.
        const auto refresh = [type] {
            if (auto* manager = InstanceOrNone()) manager->RefreshRedDot(type);
        };
        if (event.ofWindows) {
            listeners.push_back(Model::UIEventComponent::Instance().AddListener(event, refresh));
        } else {
            Game::EventSystem().RegisterEvent(std::string(event.id),
                                              std::make_shared<Framework::Notified>(refresh));
        }
    }
    data->entry = std::move(entry);
    datas.Add(type, std::move(data));
    return true;
}

bool RedDotDataManager::GetRedDotActive(int type) {
    const RedDotData* const data = Find(type);
    if (!data) return false;
    // The caller gets the old state at once; a different result arrives later as a change event.
    if (data->IsDirty) DoLazyRequestRedDot(type);
    return data->IsActive;
}

void RedDotDataManager::SetRedDotActive(int type, bool active) {
    RedDotData* const data = Find(type);
    if (!data) return;
    // Counted even if the state stays the same, so that a running evaluation can't overwrite this
    // call. If Evaluate started at 4 and finds 5, it drops its result.
    ++data->changes;
    if (data->IsActive == active) return;
    data->IsActive = active;
    data->IsDirty = false;
    Model::UIEventComponent::Instance().Invoke(EventIdType::RED_DOT_CACHE_DATA_CHANGE, type, active);
}

void RedDotDataManager::RefreshRedDot(int type) {
    RedDotData* const data = Find(type);
    if (!data) return;
    data->IsDirty = true;
    // A new evaluation replaces a pending activation time.
    data->Time.reset();
    DoLazyRequestRedDot(type);
}

void RedDotDataManager::AddRedDotShowNum(int type) {
    RedDotData* const data = Find(type);
    if (!data) return Log::Error(Engine::Format("the red dot {0} isn't registered", type));
    ++data->ResiterNum;
}

void RedDotDataManager::ReduceRedDotNum(int type) {
    if (RedDotData* data = Find(type)) data->ResiterNum = std::max(0, data->ResiterNum - 1);
}

void RedDotDataManager::DoLazyRequestRedDot(int type) {
    if (std::ranges::find(requestings, type) != requestings.end()) return;
    requestings.push_back(type);
    // A size of 1 means that the queue was empty and no loop is running. Otherwise the running
    // loop reaches the new type, as it removes an entry only after evaluating it.
    if (requestings.size() == 1) LazyRequestRedDot().Forget();
}

Engine::Task<> RedDotDataManager::LazyRequestRedDot() {
    while (!requestings.empty()) {
        // The wait precedes each entry: three queued types start after about 600, 1200 and 1800
        // ms, plus the time their predicates take.
        co_await TimeHelper::Timer().WaitAsync(LAZY_TIME);
        // Wait for the mutex instead of the coroutine: its predicate may be cancelled or destroyed.
        Evaluate(requestings.front()).Forget();
        co_await AsyncMutex::Unlocked(evaluating);
        requestings.pop_front();
    }
}

Engine::Task<> RedDotDataManager::Evaluate(int type) {
    // The shared pointer keeps the data alive across the await, even if Dispose clears the map.
    const auto data = datas.Get(type);
    // A dot that no view shows stays dirty, so it is queued again when a window next reads it.
    if (!data->IsDirty || !data->entry.Action || data->ResiterNum == 0) co_return;
    const AsyncMutex::Guard guard(evaluating);
    try {
        const int changes = data->changes;
        const bool active = co_await data->entry.Action();
        // Cleared here because SetRedDotActive returns early, without touching the flag, if the
        // state is unchanged. If the predicate throws, the dot stays dirty and a later read tries
        // again.
        data->IsDirty = false;
        if (data->changes == changes) SetRedDotActive(type, active);
    } catch (const Engine::Cancelled&) {
        throw;
    } catch (...) {
        Engine::LogCaught("Can't evaluate the red dot " + std::to_string(type));
    }
}

void RedDotDataManager::UpdateRedDotTime(int type, std::int64_t time) {
    RedDotData* const data = Find(type);
    if (!data) return;
    if (time < TimeHelper::ServerNowSeconds()) return SetRedDotActive(type, true);
    data->Time = time;
    // One loop serves all times; the flag prevents a second one.
    if (!std::exchange(counting, true)) Countdown().Forget();
}

Engine::Task<> RedDotDataManager::Countdown() {
    while (true) {
        co_await TimeHelper::Timer().WaitAsync(TIMER_INTERVAL);
        bool waiting = false;
        // Iterates over a copy, since SetRedDotActive raises an event whose handlers may change
        // the map.
        for (const auto& data : std::vector(datas.Values())) {
            if (!data->Time) continue;
            if (*data->Time <= TimeHelper::ServerNowSeconds()) {
                data->Time.reset();
                SetRedDotActive(data->entry.Type, true);
                if (IsDisposed()) co_return;
            } else {
                // A time 12 seconds ahead is still waiting at the checks after 5 and 10 seconds,
                // and activates the dot at about 15.
                waiting = true;
            }
        }
        if (waiting) continue;
        counting = false;
        co_return;
    }
}

Engine::Task<bool> RedDotHelper::RequestServerRedDot(int type) {
    get_red_dot_info_c2s request;
    request.add_dots(type);
    const auto reply = co_await Ask<get_red_dot_info_s2c>(request, Lock::Nothing, NetMsgHelper::Tips::Hidden);
    // No reply counts as inactive, as does a reply without this type or with a value of 0 or less.
    if (!reply) co_return false;
    const auto& dots = reply->red_dots();
    const auto dot = std::ranges::find_if(dots, [&](const props& each) { return each.k() == type; });
    co_return dot != dots.end() && dot->v() > 0;
}

}  // namespace Hotfix
