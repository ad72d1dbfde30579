#pragma once

#include <mutex>

#include "Practice/Servers/HttpServer.h"
#include "Practice/Servers/Rulebook.h"

namespace Practice {

// The practice account server: anybody may sign in with any account. It knows who comes again, and leads to
// the game server of its world.
class AccountServer {
public:
    explicit AccountServer(std::string gameServer);

    std::string Address() const { return server.Address(); }
    HttpServer& Line() { return server; }

    template <class Request>
    void Refuse(int code) {
        const std::lock_guard guard(lock);
        rules.Refuse<Request>(code);
    }
    void CloseGameServer(bool closed) {
        const std::lock_guard guard(lock);
        gameServerClosed = closed;
    }
    void BindAccount(const std::string& platformAccount, const std::string& account) {
        const std::lock_guard guard(lock);
        bound[platformAccount] = account;
    }
    // The ticket that lets an account into the game server.
    static std::string Sign(int uid, int time, int nonce);

private:
    struct Account {
        int sid;
        std::string password;
        std::vector<std::pair<int, int>> logs;  // server type and id
    };
    void EnterRules();

    const std::string gameServer;
    std::mutex lock;  // the rules run on the server's thread
    Rulebook rules;
    std::map<std::string, Account> accounts;
    std::map<std::string, std::string> bound;  // platform account: account
    std::string current;                       // who signed in last
    bool gameServerClosed = false;
    HttpServer server;
};

}  // namespace Practice
