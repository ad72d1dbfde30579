/*
 * Loads the game servers and picks one for the player. RequestServerList has to succeed before
 * GetServerProto, which searches the loaded list and returns a pointer to one of its elements. The
 * server last used is read from the player's settings, which ClearServerInfo resets.
 */
#include "Hotfix/Login/ServerListHelper.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Model/Core/Define.h"
#include "Model/Core/Log.h"
#include "Model/Res/VersionConfig.h"

namespace Hotfix {

Engine::Task<bool> ServerListHelper::RequestServerList() {
    if (!serverList.Value().empty()) co_return true;
    std::vector<int> types;
    if (Model::Define::IsEditorMode()) {
        types = {ServerDefine::TYPE_TEST, ServerDefine::TYPE_NORMAL, ServerDefine::TYPE_REVIEW};
    } else {
        const auto version = co_await AccountServerHelper::GerRemoteVersion();
        if (!version) co_return false;
        // 0 is what an unset field reads as, so it counts as no answer.
        if (version->type() == 0) {
            Model::Log::Info("get_version_info_s2c has no server type for version " +
                             Model::VersionHelper::Version);
            co_return false;
        }
        types = {version->type()};
        // A debug build whose version has the normal type asks for normal and test servers. The
        // check keeps the test type from being listed twice.
        if (Model::Define::IsDebug() && version->type() != ServerDefine::TYPE_TEST) {
            types.push_back(ServerDefine::TYPE_TEST);
        }
    }
    const auto reply = co_await AccountServerHelper::GetServerList(types);
    if (!reply) co_return false;
    if (reply->servers().empty()) Model::Log::Info("get_server_list_s2c has no servers");
    std::vector<ServerListProto> servers;
    for (const server_info& info : reply->servers()) {
        servers.push_back({info.srv_id(), info.type(), info.srv_name(), info.srv_address(), info.hot(),
                           info.is_visible(), info.is_open()});
    }
    // An empty list is stored too, but the check at the top of this method then lets the next call
    // ask again.
    serverList = std::move(servers);
    co_return !serverList.Value().empty();
}

bool ServerListHelper::IsVisible(const ServerListProto& proto) {
    return Model::Define::IsDebug() || (proto.Type != ServerDefine::TYPE_TEST && proto.IsVisible == 1);
}

const ServerListProto* ServerListHelper::Find(int type, int id) {
    const auto& servers = ServerList();
    const auto found = std::ranges::find_if(
        servers, [&](const ServerListProto& each) { return each.Type == type && each.ServerId == id; });
    return found == servers.end() ? nullptr : &*found;
}

const ServerListProto* ServerListHelper::GetServerProto(
    const google::protobuf::RepeatedPtrField<login_record>& records) {
    const auto& servers = ServerList();
    // Neither this server nor the recorded one is tested with IsVisible, so a player can return to
    // a server that is hidden in the meantime.
    if (const auto* last = Find(PlayerPrefsHelper::GetInt(PlayerPrefsDefine::SERVER_TYPE, 0),
                                PlayerPrefsHelper::GetInt(PlayerPrefsDefine::SERVER, 0))) {
        return last;
    }
    if (!records.empty()) {
        if (const auto* recorded = Find(records[0].type(), records[0].srv_id())) return recorded;
    }
    const auto hot = std::ranges::find_if(servers, [](const ServerListProto& each) {
        return each.Mark == ServerDefine::MARK_HOT && IsVisible(each);
    });
    if (hot != servers.end()) return &*hot;
    // The list's order decides: with A, B and C, of which C is hidden, the search from the end
    // gives B.
    const auto newest = std::find_if(servers.rbegin(), servers.rend(), &IsVisible);
    return newest == servers.rend() ? nullptr : &*newest;
}

std::string ServerListHelper::GetServerName(const ServerListProto* proto) {
    if (!proto) return "null";
    if (proto->IsOpen != 0) return proto->ServerName;
    return proto->ServerName + "(" + LanguageHelper::Get(LanguageKey::SERVER_MATINTAINING) + ")";
}

// 0 is also the default that GetServerProto reads, so afterwards the device looks as if no server
// had been used.
void ServerListHelper::ClearServerInfo() {
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER, 0);
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER_TYPE, 0);
}

}  // namespace Hotfix
