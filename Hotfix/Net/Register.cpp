#include "Hotfix/Core/Register.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Net/Session.h"
#include "Hotfix/Net/SessionHandlers.h"

namespace Hotfix {

void RegisterNet(Framework::Registry& registry) {
    registry.Add<MessageDispatherComponentAwakeSystem>();
    registry.Add<AwakeSystem<Session, std::string>>();
    registry.Add<UpdateSystem<Session>>();
    registry.Add<AwakeSystem<SessionComponent, std::string>>();

    registry.Add<KickUserMsgHandler>();
    registry.Add<GameMsgHandler>();
    registry.Add<SyncTime_MsgHandler>();
}

}  // namespace Hotfix
