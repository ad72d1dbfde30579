/*
 * Adds three message handlers to the registry, from whose entries MessageDispatherComponent::Awake
 * later makes its handler instances.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Net/Session.h"
#include "Hotfix/Net/SessionHandlers.h"

namespace Hotfix {

void RegisterNet(Framework::Registry& registry) {
    registry.Add<KickUserMsgHandler>();
    registry.Add<GameMsgHandler>();
    registry.Add<SyncTime_MsgHandler>();
}

}  // namespace Hotfix
