#pragma once

#include <filesystem>
#include <memory>

#include "Hotfix/Net/OpcodeRegistry.h"
#include "Practice/Servers/HttpServer.h"

namespace Practice {

// The practice account server: anybody may sign in with any account. It knows who comes again, and leads to
// the game server of its world.
class AccountServer {
public:
    // The next server with this file knows the same accounts. Without a file they end with the server.
    explicit AccountServer(std::string gameServer, std::filesystem::path memory = {}, std::uint16_t port = 0);
    ~AccountServer();

    std::string Address() const;  // of the line
    HttpServer& Transport();

    // From now on this kind of request is refused with the code; 200 ends that.
    template <class Request>
    void Refuse(int code) {
        Refuse(Hotfix::OpcodeOf<Request>(), code);
    }
    void CloseGameServer(bool closed);
    void BindAccount(const std::string& platformAccount, const std::string& account);
    // The ticket that lets an account into the game server.
    static std::string Sign(int uid, int time, int nonce);

private:
    void Refuse(std::uint16_t opcode, int code);

    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
