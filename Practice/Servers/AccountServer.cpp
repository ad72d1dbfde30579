#include "Practice/Servers/AccountServer.h"

#include <ctime>
#include <mutex>

#include "Hotfix/Net/HMACSHA256Helper.h"
#include "Hotfix/Proto/account.pb.h"
#include "Practice/Servers/GameServer.h"
#include "Practice/Servers/Rulebook.h"
#include "Practice/Servers/Speech.h"

namespace Practice {

using namespace Hotfix;

struct AccountServer::Inside {
    explicit Inside(std::string gameServer);

    struct Account {
        int sid = 0;
        std::string password;
        std::vector<std::pair<int, int>> logs;  // server type and id
    };

    HttpServer::Reply Answer(const HttpServer::Request& request);
    std::string WhoAsks(const HttpServer::Request& request) const;
    void LogIn(const account_login_c2s& request, account_login_s2c& reply);
    void ListServers(get_server_list_s2c& reply) const;

    const std::string gameServer;
    const Speech say;
    std::mutex lock;  // guards all of the following: the rules run on the server's thread
    Rulebook rules;
    std::map<std::string, Account> accounts;
    std::map<std::string, std::string> bound;  // platform account: account
    std::string asks;                          // the account that the request is from
    bool gameServerClosed = false;
    HttpServer server;  // last: its thread uses all of the above
};

AccountServer::Inside::Inside(std::string game)
    : gameServer(std::move(game)),
      server([this](const HttpServer::Request& request) { return Answer(request); }) {
    const std::lock_guard guard(lock);
    rules.On([this](const account_login_c2s& request, account_login_s2c& reply) { LogIn(request, reply); });
    rules.On([](const get_version_info_c2s&, get_version_info_s2c& reply) { reply.set_type(3); });
    rules.On([this](const get_server_list_c2s&, get_server_list_s2c& reply) { ListServers(reply); });
    rules.On([this](const login_record_c2s& request, login_record_s2c&) {
        RefuseUnless(accounts.contains(asks), Refusal::NotSignedIn);
        accounts[asks].logs.emplace_back(request.type(), request.srv_id());
    });
    rules.On([this](const check_account_c2s& request, check_account_s2c& reply) {
        const auto found = bound.find(request.third_account());
        if (found != bound.end()) reply.set_account(found->second);
    });
    rules.On([this](const account_bind_c2s& request, account_bind_s2c&) {
        RefuseUnless(accounts.contains(asks), Refusal::NotSignedIn);
        RefuseUnless(bound.emplace(request.third_account(), asks).second, Refusal::IsBound);
    });
    rules.On([this](const get_notice_c2s&, get_notice_s2c& reply) {
        reply.set_content(
            say("Welcome to the practice world!\n\n"
                "Everything here is yours to try. Your gold can be spent, your heroes can grow, and whatever "
                "goes wrong is forgotten when the world ends.\n\n"
                "Who stays for half a minute finds a gift beside the gate.",
                "欢迎来到练习世界！\n\n"
                "这里的一切都可以随意尝试：金币随便花，英雄随便练，出了什么差错，世界结束时也就忘了。\n\n"
                "停留半分钟，城门边会有一份礼物。"));
    });
}

HttpServer::Reply AccountServer::Inside::Answer(const HttpServer::Request& request) {
    const std::lock_guard guard(lock);
    asks = WhoAsks(request);
    std::string reply = rules.Answer(request.body);
    return {reply.empty() ? 400 : 200, std::move(reply)};
}

// Empty before he has signed in.
std::string AccountServer::Inside::WhoAsks(const HttpServer::Request& request) const {
    const auto header = std::ranges::find(request.headers, "sid", &HttpServer::Header::name);
    if (header == request.headers.end()) return {};
    for (const auto& [name, account] : accounts) {
        if (std::to_string(account.sid) == header->value) return name;
    }
    return {};
}

void AccountServer::Inside::LogIn(const account_login_c2s& request, account_login_s2c& reply) {
    // A platform vouches for those whom it signed in.
    const auto owner = bound.find(request.account());
    const bool isBound = owner != bound.end();
    const std::string& name = isBound ? owner->second : request.account();
    RefuseUnless(!name.empty(), Refusal::WrongPassword);
    const int next = GameServer::FirstAccount + static_cast<int>(accounts.size());
    const Account& account = accounts.try_emplace(name, Account{next, request.password(), {}}).first->second;
    RefuseUnless(isBound || account.password == request.password(), Refusal::WrongPassword);

    const int time = static_cast<int>(std::time(nullptr)), nonce = 7;
    reply.set_sid(account.sid);
    reply.set_time(time);
    reply.set_nonce(nonce);
    reply.set_sign(Sign(account.sid, time, nonce));
    reply.set_token("practice-" + std::to_string(account.sid));
    for (const auto& [type, id] : account.logs) {
        auto& log = *reply.add_logs();
        log.set_type(type);
        log.set_srv_id(id);
        log.set_time(time);
    }
}

void AccountServer::Inside::ListServers(get_server_list_s2c& reply) const {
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
    add(3, 1, say("Dawnkeep", "晨曦堡"), !gameServerClosed, true);
    add(3, 2, say("Old Harbour", "旧港"), false, false);
    add(1, 99, say("Test", "测试"), true, false);
}

AccountServer::AccountServer(std::string gameServer) : inside(new Inside(std::move(gameServer))) {}
AccountServer::~AccountServer() = default;

std::string AccountServer::Address() const { return inside->server.Address(); }
HttpServer& AccountServer::Line() { return inside->server; }

void AccountServer::Refuse(std::uint16_t opcode, int code) {
    const std::lock_guard guard(inside->lock);
    inside->rules.Refuse(opcode, code);
}

void AccountServer::CloseGameServer(bool closed) {
    const std::lock_guard guard(inside->lock);
    inside->gameServerClosed = closed;
}

void AccountServer::BindAccount(const std::string& platformAccount, const std::string& account) {
    const std::lock_guard guard(inside->lock);
    inside->bound[platformAccount] = account;
}

std::string AccountServer::Sign(int uid, int time, int nonce) {
    return HMACSHA256Helper::CreateToken(
        std::to_string(uid) + "," + std::to_string(time) + "," + std::to_string(nonce), "practice");
}

}  // namespace Practice
