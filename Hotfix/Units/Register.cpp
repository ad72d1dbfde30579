/*
 * Connects numeric changes to their watchers by registering the forwarding event class under the
 * change event.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Units/NumericWatcherComponent.h"

namespace Hotfix {

void RegisterUnits(Framework::Registry& registry) {
    registry.Add<NumericChangeEvent_NotifyWatcher>(EventIdType::NumbericChange);
}

}  // namespace Hotfix
