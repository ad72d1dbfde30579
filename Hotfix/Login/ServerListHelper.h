#pragma once

#include "Hotfix/Login/AccountServerHelper.h"

namespace Hotfix {

// The game servers of this run, and the one that suits the player.
class ServerListHelper {
public:
    // Asks the account server until it has named some; whether there are any.
    static Engine::Task<bool> RequestServerList();
    static const std::vector<ServerListProto>& ServerList() { return serverList; }
    // Development builds show all.
    static bool IsVisible(const ServerListProto& proto);

    // Where he was last on this device; else the first of the account's records, which the account server
    // puts in order; else the recommended one, else the newest. None when nothing is to be seen.
    static const ServerListProto* GetServerProto(
        const google::protobuf::RepeatedPtrField<login_record>& records);
    static std::string GetServerName(const ServerListProto* proto);
    // The next choice starts from the account's records.
    static void ClearServerInfo();

private:
    static const ServerListProto* Find(int type, int id);
    inline static LogicStatic<std::vector<ServerListProto>> serverList;
};

}  // namespace Hotfix
