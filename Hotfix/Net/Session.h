#pragma once

#include <deque>
#include <mutex>

#include "Engine/Async/Completion.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/MessagePool.h"

namespace Model {
class WChannel;
}

namespace Hotfix {

// The game logic's connection to the game server. Features send requests through `Ask` (Hotfix/Net/Ask.h).
//
// A reply completes the call that has the same number and a matching type. All other messages go to the
// handlers of their type, in the order in which they arrived. Messages may be kept as long as needed.
class Session : public Component {
public:
    void Awake(std::string address);
    // Destroys the coroutines that await a reply.
    void Dispose() override;

    void Send(const google::protobuf::Message& message) { Send(message, 0); }
    // Returns the reply, or null if the request was rejected as a duplicate or has timed out. If the connection
    // fails, the awaiting coroutine is destroyed: the player has to start again.
    Engine::Awaitable<MessagePointer> Call(const google::protobuf::Message& request, Lock lock);

    void Update(int frameTime);
    bool IsConnected() const;
    // Call this after the server has announced the end: the player isn't told about the lost connection then.
    void ExpectEnd();

private:
    // Filled by the network thread.
    struct Inbox {
        void Receive(std::string_view frame);
        std::mutex lock;
        std::deque<Received> messages;
        bool failed = false;
    };
    struct PendingCall {
        const google::protobuf::Descriptor* request;
        Lock lock;
        std::int64_t sendTime;
        std::optional<Engine::Completion<MessagePointer>> reply;  // empty after a timeout
    };
    struct LockMsg {
        const google::protobuf::Descriptor* type;
        int Echo;
        std::int64_t SendTime;
        bool shown = false;  // the player has been shown that the client is waiting
    };

    void Send(const google::protobuf::Message& message, int echo);
    void Deliver(Received received);
    // Logs if the message would answer a pending request with another number.
    void LogWrongEcho(const google::protobuf::Descriptor& message, int echo) const;
    void Unlock(int echo);
    void Release(const LockMsg& lock);
    // Shows the player that the client is waiting. After a timeout, offers to start again.
    void ShowWaits(std::int64_t now);
    // Ends the calls in the background that the server doesn't answer. The player isn't told.
    void EndUnanswered(std::int64_t now);
    // Called after malformed data: ends all pending calls and asks the player to start again.
    void Fail();

    // Counts until the process ends, even if the game restarts. Servers may expect the first number to be 0,
    // which pushes also have.
    inline static int RpcId = 0;

    Ref<Model::WChannel> channel;
    std::shared_ptr<Inbox> inbox;
    std::deque<Received> arrived;
    std::unordered_map<int, PendingCall> requestCallback;
    std::vector<LockMsg> lockMsgList;
    std::int64_t connectTime = 0;  // before that, the server couldn't answer
    bool isIgnored = false;        // the server doesn't answer, and the player was offered to start again
};

class SessionComponent : public Component, public Singleton<SessionComponent> {
public:
    // Starts to connect.
    void Awake(std::string address);
    void Dispose() override;
    Session& GetSession() const { return *session; }
    // Synchronizes with the server's time, now and every minute. Clocks drift apart, and a client that
    // requests a new day's list a moment too early gets the old one for the whole day.
    void KeepTime();

private:
    Ref<Session> session;
};

}  // namespace Hotfix
