/*
 * Builds protobuf requests and sends them to the account server's URL. A login goes out without
 * headers; its successful reply is stored and yields the token and sid headers that Ask attaches
 * to later requests, which carry none before that. Recording a server also appends to the stored
 * reply's logs, which is how a repeated entry is recognised.
 */
#include "Hotfix/Login/AccountServerHelper.h"

#include "Hotfix/Login/SDKHelper.h"
#include "Hotfix/Net/NetMsgHelper.h"
#include "Model/Core/ModelHelper.h"
#include "Model/Res/VersionConfig.h"

namespace Hotfix {

std::string AccountServerHelper::Url() { return Model::ModelHelper::GetAccountServerUrl(); }

// Takes its strings by value, as a coroutine's reference parameters could dangle once it suspends.
AccountServerHelper::Answer<account_login_s2c> AccountServerHelper::RequestAccountLogin(std::string account,
                                                                                        std::string pwd,
                                                                                        std::string channel) {
    account_login_c2s request;
    request.set_account(std::move(account));
    request.set_password(std::move(pwd));
    request.set_channel(std::move(channel));
    const auto& device = SDKHelper::GetDeviceProto();
    request.set_id_fv(device.idfv);
    request.set_user_id(device.userid);
    auto reply = co_await HttpPbHelper::Request<account_login_s2c>(Url(), request, {});
    if (reply && reply->code() == 0 && !reply->sign().empty()) {  // with a ticket, the code may be omitted
        // The reply is shared as const, so the code is set on a copy. Code 0 without a sign is
        // passed on unchanged.
        auto granted = std::make_shared<account_login_s2c>(*reply);
        granted->set_code(NetMsgHelper::MSG_CODE_OK);
        reply = std::move(granted);
    }
    if (reply && reply->code() == NetMsgHelper::MSG_CODE_OK) {
        loginData = *reply;
        header = {{"token", reply->token()}, {"sid", std::to_string(reply->sid())}};
    }
    co_return reply;
}

AccountServerHelper::Answer<account_bind_s2c> AccountServerHelper::ReqeustAccountBind(
    const std::string& thirdAccount, const std::string& channel) {
    account_bind_c2s request;
    request.set_third_account(thirdAccount);
    request.set_channel(channel);
    return Ask<account_bind_s2c>(request);
}

AccountServerHelper::Answer<check_account_s2c> AccountServerHelper::CheckThirdAccount(
    const std::string& thirdAccount) {
    check_account_c2s request;
    request.set_third_account(thirdAccount);
    return Ask<check_account_s2c>(request);
}

AccountServerHelper::Answer<get_version_info_s2c> AccountServerHelper::GerRemoteVersion() {
    get_version_info_c2s request;
    request.set_version(Model::VersionHelper::Version);
    return Ask<get_version_info_s2c>(request);
}

AccountServerHelper::Answer<get_server_list_s2c> AccountServerHelper::GetServerList(
    const std::vector<int>& serverTypes) {
    get_server_list_c2s request;
    for (const int type : serverTypes) request.add_types(type);
    return Ask<get_server_list_s2c>(request);
}

void AccountServerHelper::RequestLoginRecord(const ServerListProto& server) {
    auto& logs = *loginData.Value().mutable_logs();
    // Only the newest record is compared: starting from empty logs, entering servers 1, 1, 2, 1 of
    // one type records 1, 2, 1.
    if (!logs.empty() && logs.rbegin()->type() == server.Type && logs.rbegin()->srv_id() == server.ServerId)
        return;
    // Added before the request, without waiting for its result, so that a repeated call already
    // finds it.
    auto& log = *logs.Add();
    log.set_type(server.Type);
    log.set_srv_id(server.ServerId);
    login_record_c2s request;
    request.set_type(server.Type);
    request.set_srv_id(server.ServerId);
    Ask<login_record_s2c>(request).Forget();
}

}  // namespace Hotfix
