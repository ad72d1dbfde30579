#pragma once

#include "Hotfix/Login/AccountServerHelper.h"

namespace Hotfix {

// The list of game servers, and the choice of one for the player.
class ServerListHelper {
public:
    // Loads the list, unless it is loaded already. Returns false if it is empty.
    static Engine::Task<bool> RequestServerList();
    static const std::vector<ServerListProto>& ServerList() { return serverList; }
    // Always true in development builds.
    static bool IsVisible(const ServerListProto& proto);

    // Returns the first that exists of: the last server on this device, the account's first record (sorted by
    // the account server), the recommended server, the newest one. Null if none is visible.
    static const ServerListProto* GetServerProto(
        const google::protobuf::RepeatedPtrField<login_record>& records);
    static std::string GetServerName(const ServerListProto* proto);
    // Forgets the server that was last used on this device.
    static void ClearServerInfo();

private:
    static const ServerListProto* Find(int type, int id);
    inline static LogicStatic<std::vector<ServerListProto>> serverList;
};

}  // namespace Hotfix
