/*
 * Lets features react when one numeric attribute changes. Enter stores an entry with a factory in
 * the registry, the component's Awake turns the entries into watchers, and the event class
 * forwards changes to them. Entries must be registered before Awake, which is the only reader of
 * the registry here.
 */
#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Called after each change of one attribute, for all records of a kind:
//
//     registry.Add<Role_FightPowerChange>(NumericType::ROLE, AttrKeyDefine::FIGHT_POWER);
//
// The record has the new value already.
class INumericWatcher {
public:
    virtual ~INumericWatcher() = default;
    virtual void Run(std::string sid, std::int64_t oldValue) = 0;

    template <class Watcher>
    static void Enter(Registry& registry, int numericType, int key);
};

struct NumericWatcherEntry {
    int numericType, key;
    // A plain function pointer is enough, as the lambda in Enter captures nothing.
    std::unique_ptr<INumericWatcher> (*make)();
};

template <class Watcher>
void INumericWatcher::Enter(Registry& registry, int numericType, int key) {
    registry.Put(NumericWatcherEntry{
        numericType, key, []() -> std::unique_ptr<INumericWatcher> { return std::make_unique<Watcher>(); }});
}

class NumericWatcherComponent : public Component, public Singleton<NumericWatcherComponent> {
public:
    void Awake();
    void Run(int numericType, const std::string& sid, int key, std::int64_t oldValue);

private:
    // Several watchers may share one pair; they run in the order in which Awake added them.
    std::map<std::pair<int, int>, std::vector<std::unique_ptr<INumericWatcher>>> allWatchers;
};

class NumericChangeEvent_NotifyWatcher : public AEvent<int, std::string, int, std::int64_t> {
    void Run(int numericType, std::string sid, int key, std::int64_t oldValue) override;
};

}  // namespace Hotfix
