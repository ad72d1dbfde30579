#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/session.pb.h"

namespace Hotfix {

// The server has ended the session: the player has logged in on another device, or was kicked. Returns to the
// login.
class KickUserMsgHandler : public AMHandler<kick_user_s2c> {
    void Run(std::shared_ptr<const kick_user_s2c>) override;
};

// The server goes down for maintenance. Quits as soon as the player has confirmed.
class GameMsgHandler : public AMHandler<update_system_maintenance_s2c> {
    void Run(std::shared_ptr<const update_system_maintenance_s2c>) override;
};

// Sets the server time without a request.
class SyncTime_MsgHandler : public AMHandler<syn_server_time_s2c> {
    void Run(std::shared_ptr<const syn_server_time_s2c> message) override;
};

}  // namespace Hotfix
