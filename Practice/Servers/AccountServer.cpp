#include "Practice/Servers/AccountServer.h"

#include <ctime>

#include "Hotfix/Net/HMACSHA256Helper.h"
#include "Hotfix/Proto/account.pb.h"

namespace Practice {

using namespace Hotfix;

AccountServer::AccountServer(std::string gameServer)
    : gameServer(std::move(gameServer)),
      server([this](const HttpServer::Request& request) -> HttpServer::Reply {
          const std::lock_guard guard(lock);
          std::string reply = rules.Answer(request.body);
          return {reply.empty() ? 400 : 200, std::move(reply)};
      }) {
    const std::lock_guard guard(lock);
    EnterRules();
}

std::string AccountServer::Sign(int uid, int time, int nonce) {
    return HMACSHA256Helper::CreateToken(
        std::to_string(uid) + "," + std::to_string(time) + "," + std::to_string(nonce), "practice");
}

void AccountServer::EnterRules() {
    rules.On<account_login_c2s, account_login_s2c>(
        [this](const account_login_c2s& request, account_login_s2c& reply) {
            // A platform vouches for those whom it signed in.
            const auto owner = bound.find(request.account());
            const bool isBound = owner != bound.end();
            const std::string& name = isBound ? owner->second : request.account();
            const auto [account, isNew] = accounts.try_emplace(
                name, Account{1001 + static_cast<int>(accounts.size()), request.password(), {}});
            if (name.empty() || (!isBound && account->second.password != request.password())) {
                reply.set_code(1003);
                return;
            }
            current = name;
            const int sid = account->second.sid, time = static_cast<int>(std::time(nullptr)), nonce = 7;
            reply.set_sid(sid);
            reply.set_time(time);
            reply.set_nonce(nonce);
            reply.set_sign(Sign(sid, time, nonce));
            reply.set_token("practice-" + std::to_string(sid));
            for (const auto& [type, id] : account->second.logs) {
                auto& log = *reply.add_logs();
                log.set_type(type);
                log.set_srv_id(id);
                log.set_time(time);
            }
        });
    rules.On<get_version_info_c2s, get_version_info_s2c>(
        [](const get_version_info_c2s&, get_version_info_s2c& reply) { reply.set_type(3); });
    rules.On<get_server_list_c2s, get_server_list_s2c>(
        [this](const get_server_list_c2s&, get_server_list_s2c& reply) {
            const auto add = [&](int type, int id, const char* name, bool isOpen, bool isHot) {
                auto& info = *reply.add_servers();
                info.set_type(type);
                info.set_srv_id(id);
                info.set_srv_name(name);
                info.set_srv_address(gameServer);
                info.set_hot(isHot);
                info.set_is_visible(1);
                info.set_is_open(isOpen);
            };
            add(3, 1, "Dawnkeep", !gameServerClosed, true);
            add(3, 2, "Old Harbour", false, false);
            add(1, 99, "Test", true, false);
        });
    rules.On<login_record_c2s, login_record_s2c>([this](const login_record_c2s& request, login_record_s2c&) {
        accounts[current].logs.emplace_back(request.type(), request.srv_id());
    });
    rules.On<check_account_c2s, check_account_s2c>(
        [this](const check_account_c2s& request, check_account_s2c& reply) {
            const auto found = bound.find(request.third_account());
            if (found != bound.end()) reply.set_account(found->second);
        });
    rules.On<account_bind_c2s, account_bind_s2c>(
        [this](const account_bind_c2s& request, account_bind_s2c& reply) {
            if (!bound.emplace(request.third_account(), current).second) reply.set_code(1002);
        });
    rules.On<get_notice_c2s, get_notice_s2c>([](const get_notice_c2s&, get_notice_s2c& reply) {
        reply.set_content(
            "Welcome to the practice world!\n\n"
            "Everything here is yours to try. Your gold can be spent, your heroes can grow, and whatever "
            "goes wrong is forgotten when the world ends.\n\n"
            "Who stays for half a minute finds a gift beside the gate.");
    });
}

}  // namespace Practice
