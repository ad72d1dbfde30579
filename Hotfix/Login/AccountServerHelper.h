#pragma once

#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Net/HttpPbHelper.h"
#include "Hotfix/Proto/account.pb.h"

namespace Hotfix {

// A game server that the player may choose.
struct ServerListProto {
    int ServerId = 0;
    int Type = 0;
    std::string ServerName;
    std::string Address;
    int Mark = 0;
    int IsVisible = 0;
    int IsOpen = 0;
};

struct ServerDefine {
    static constexpr int TYPE_TEST = 1, TYPE_REVIEW = 2, TYPE_NORMAL = 3;
    static constexpr int MARK_HOT = 1;
};

// Requests to the account server. They return null if there is no valid reply.
class AccountServerHelper {
public:
    template <class Reply>
    using Answer = Engine::Task<std::shared_ptr<const Reply>>;

    // On success, stores the ticket for the game server, and the headers of all later requests.
    static Answer<account_login_s2c> RequestAccountLogin(std::string account, std::string pwd,
                                                         std::string channel);
    static Answer<account_bind_s2c> ReqeustAccountBind(const std::string& thirdAccount,
                                                       const std::string& channel);
    static Answer<check_account_s2c> CheckThirdAccount(const std::string& thirdAccount);
    static Answer<get_version_info_s2c> GerRemoteVersion();
    static Answer<get_server_list_s2c> GetServerList(const std::vector<int>& serverTypes);
    static Answer<get_notice_s2c> GetNotice() { return Ask<get_notice_s2c>(get_notice_c2s()); }
    // Records the game server that the player has entered, unless it is the last one on record.
    static void RequestLoginRecord(const ServerListProto& server);

    // The reply to the last successful login, empty before. Its `logs` grow with each record.
    static const account_login_s2c& LoginData() { return loginData; }

private:
    template <class Reply>
    static Answer<Reply> Ask(const google::protobuf::Message& request) {
        return HttpPbHelper::Request<Reply>(Url(), request, header);
    }
    static std::string Url();

    inline static LogicStatic<Model::WebRequestAsync::Headers> header;
    inline static LogicStatic<account_login_s2c> loginData;
};

}  // namespace Hotfix
