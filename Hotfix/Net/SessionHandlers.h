#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/session.pb.h"

namespace Hotfix {

// The server has ended this player's session: another device signed in, or somebody put him out. Back to the
// login.
class KickUserMsgHandler : public AMHandler<kick_user_s2c> {
    void Run(std::shared_ptr<const kick_user_s2c>) override;
};

// The server goes down for maintenance: the client ends with the player's word.
class GameMsgHandler : public AMHandler<update_system_maintenance_s2c> {
    void Run(std::shared_ptr<const update_system_maintenance_s2c>) override;
};

// Server time that nobody asked for.
class SyncTime_MsgHandler : public AMHandler<syn_server_time_s2c> {
    void Run(std::shared_ptr<const syn_server_time_s2c> message) override;
};

}  // namespace Hotfix
