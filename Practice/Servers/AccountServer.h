#pragma once

#include <filesystem>
#include <memory>

#include "Hotfix/Net/OpcodeRegistry.h"
#include "Practice/Servers/HttpServer.h"

namespace Practice {

// The practice account server. The first login with a name creates the account. The server list has the game
// server of its world.
class AccountServer {
public:
    // Accounts are saved in this file, and loaded by the next server. Without a file, they aren't saved.
    explicit AccountServer(std::string gameServer, std::filesystem::path file = {}, std::uint16_t port = 0);
    ~AccountServer();

    std::string Address() const;  // "http://127.0.0.1:" and the port
    HttpServer& Transport();

    // Refuses further requests of this type with the code. 200 ends that.
    template <class Request>
    void Refuse(int code) {
        Refuse(Hotfix::OpcodeOf<Request>(), code);
    }
    void CloseGameServer(bool closed);
    void BindAccount(const std::string& platformAccount, const std::string& account);
    // Returns the signature with which an account can log in to the game server.
    static std::string Sign(int uid, int time, int nonce);

private:
    void Refuse(std::uint16_t opcode, int code);

    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
