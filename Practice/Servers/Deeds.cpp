/*
 * Keeps a player's counters and collects their changes for the client. Add and Raise work out a
 * new number for each task type and pass it to Set, which stores it and, once Subscribe was called
 * for that type, also appends an event to `changes`.
 */
#include "Practice/Servers/Deeds.h"

namespace Practice {

using namespace Hotfix;

namespace {

void Write(sub_event_info& counter, int key, int count) {
    counter.set_key(key);
    counter.set_value(count);
}

}  // namespace

void Deeds::Add(int deed, int key, int count) {
    for (const int type : TaskTypes) Set(type, deed, key, Count(type, deed, key) + count);
}

void Deeds::Raise(int deed, int key, int value) {
    for (const int type : TaskTypes) {
        // Compared per task type, as their counters can differ after a reset: with 0 in Daily and
        // 30 elsewhere, raising to 30 changes Daily alone.
        if (value > Count(type, deed, key)) Set(type, deed, key, value);
    }
}

int Deeds::Count(int taskType, int deed, int key) const {
    const auto type = counts.find(taskType);
    if (type == counts.end()) return 0;
    const auto keys = type->second.find(deed);
    if (keys == type->second.end()) return 0;
    const auto count = keys->second.find(key);
    return count == keys->second.end() ? 0 : count->second;
}

void Deeds::Set(int taskType, int deed, int key, int count) {
    counts[taskType][deed][key] = count;
    if (!subscribed.contains(taskType)) return;
    // The event carries the new total, not the difference, so of several events for one key the
    // last counts.
    event_info& event = *changes.add_events();
    event.set_task_type(taskType);
    event.set_event_type(deed);
    Write(*event.add_sub_event_infos(), key, count);
}

void Deeds::BeginDay(int today) {
    if (std::exchange(day, today) != today) Reset(Daily);
}

Repeated<event_info> Deeds::Subscribe(int taskType) {
    subscribed.insert(taskType);
    Repeated<event_info> all;
    for (const auto& [deed, keys] : counts[taskType]) {
        event_info& event = *all.Add();
        event.set_task_type(taskType);
        event.set_event_type(deed);
        for (const auto& [key, count] : keys) Write(*event.add_sub_event_infos(), key, count);
    }
    return all;
}

}  // namespace Practice
