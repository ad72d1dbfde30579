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

// The practice game server: one world, with simple rules (Practice/Servers/Rules.h). What a request changed
// is pushed before its reply.
//
// A player per account is found at login and stays, also when his line is cut. Who signs in elsewhere takes
// over; the old client is told.
class GameServer {
public:
    // The next server with this file goes on from there: what a client has been told is in it. Without a file
    // the world ends with the server.
    explicit GameServer(const std::filesystem::path& contentFolder, std::filesystem::path memory = {});
    ~GameServer();

    std::string Address() const;  // of the line
    WebSocketServer& Transport();

    // The account that the account server opens first.
    static constexpr int FirstAccount = 1001;
    // On the server's thread, before the next request, also for a player who has yet to come. What changed is
    // pushed at once.
    void Change(const std::function<void(Player&)>& change, int account = FirstAccount);

    // From now on this kind of request is refused with the code; 200 ends that.
    template <class Request>
    void Refuse(int code) {
        Refuse(Hotfix::OpcodeOf<Request>(), code);
    }
    // What is different about the next answer.
    struct Difference {
        int code = 200;  // another one: refused with it
        std::chrono::milliseconds delay{0};
        bool pushesComeLate = false;  // after the reply instead of before it
    };
    // For the next request of this kind; after several calls, for one request each.
    template <class Request>
    void Next(Difference difference) {
        Next(Hotfix::OpcodeOf<Request>(), difference);
    }

    // Server time goes on from later, or from earlier; all clients hear it.
    void MoveClock(std::chrono::seconds by);

    // To every client that is connected.
    void Push(const google::protobuf::Message& message);
    void PushBytes(const std::string& frame);

private:
    void Refuse(std::uint16_t opcode, int code);
    void Next(std::uint16_t opcode, Difference difference);

    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
