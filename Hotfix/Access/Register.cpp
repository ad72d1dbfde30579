/*
 * Connects the event for a changed player level to the handler that announces it.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

void RegisterAccess(Framework::Registry& registry) {
    registry.Add<PlayerEvent_levelchange>(EventIdType::PLAYER_LEVEL_CHANGE);
}

}  // namespace Hotfix
