#pragma once

#include <chrono>
#include <filesystem>

#include "Hotfix/Net/OpcodeRegistry.h"
#include "Practice/Servers/WebSocketServer.h"

namespace google::protobuf {
class Message;
}

namespace Practice {

class Player;

// The practice game server: one world, with simple rules (Practice/Servers/Rules.h). Pushes the changes that
// a request has caused before its reply.
//
// The first login creates an account's player. He exists while he is disconnected, too. If another client
// logs in with the same account, the previous one is notified and loses the player.
class GameServer {
public:
    // The world is saved in this file before each reply, and loaded by the next server. Without a file, it
    // isn't saved.
    explicit GameServer(const std::filesystem::path& contentFolder, std::filesystem::path file = {});
    ~GameServer();

    std::string Address() const;  // "ws://127.0.0.1:" and the port
    WebSocketServer& Transport();

    // The first account that the account server creates.
    static constexpr int FirstAccount = 1001;
    // Changes a player on the server's thread, and pushes the changes immediately. Creates the player if he
    // doesn't exist yet.
    void Change(const std::function<void(Player&)>& change, int account = FirstAccount);

    // Refuses further requests of this type with the code. 200 ends that.
    template <class Request>
    void Refuse(int code) {
        Refuse(Hotfix::OpcodeOf<Request>(), code);
    }
    // How to answer a request differently.
    struct ReplyOptions {
        int code = 200;  // any other refuses the request
        std::chrono::milliseconds delay{0};
        bool pushesComeLate = false;  // after the reply instead of before it
    };
    // Applies to the next request of this type. Further calls apply to one more request each.
    template <class Request>
    void Next(ReplyOptions options) {
        Next(Hotfix::OpcodeOf<Request>(), options);
    }

    // Moves the server time forwards or backwards, and tells all clients.
    void MoveClock(std::chrono::seconds by);

    // Sent to all connected clients.
    void Push(const google::protobuf::Message& message);
    void PushBytes(const std::string& frame);

private:
    void Refuse(std::uint16_t opcode, int code);
    void Next(std::uint16_t opcode, ReplyOptions options);

    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
