/*
 * Creates one watcher for each registered entry on Awake, groups them by numeric type and key, and
 * passes a change event on to the group that matches both.
 */
#include "Hotfix/Units/NumericWatcherComponent.h"

#include "Hotfix/Core/Game.h"

namespace Hotfix {

void NumericWatcherComponent::Awake() {
    for (const NumericWatcherEntry& entry : Game::Registry().All<NumericWatcherEntry>()) {
        allWatchers[{entry.numericType, entry.key}].push_back(entry.make());
    }
}

void NumericWatcherComponent::Run(int numericType, const std::string& sid, int key, std::int64_t oldValue) {
    const auto found = allWatchers.find({numericType, key});
    if (found == allWatchers.end()) return;
    for (const auto& watcher : found->second) watcher->Run(sid, oldValue);
}

void NumericChangeEvent_NotifyWatcher::Run(int numericType, std::string sid, int key, std::int64_t oldValue) {
    // The event can arrive while no component exists; the change is then ignored.
    if (auto* watchers = NumericWatcherComponent::InstanceOrNone()) {
        watchers->Run(numericType, sid, key, oldValue);
    }
}

}  // namespace Hotfix
