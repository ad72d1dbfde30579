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

// The game logic's connection to the game server. Features ask through `Ask` (Hotfix/Net/Ask.h).
//
// A reply completes the call whose number it carries and whose kind it answers; everything else goes to the
// handlers of its type, in the order in which it came. Messages may be kept for as long as they are needed.
class Session : public Component {
public:
    void Awake(std::string address);
    // What still waits for a reply is freed; it never goes on.
    void Dispose() override;

    void Send(const google::protobuf::Message& message) { Send(message, 0); }
    // The reply, or null when the request was refused as a duplicate. Who waits when the line fails is freed:
    // the player starts again.
    Engine::Awaitable<MessagePointer> Call(const google::protobuf::Message& request, Lock lock);

    void Update(int frameTime);
    bool IsConnected() const;
    // After the server has said that it ends this session: the player needn't hear of the lost line, too.
    void ExpectEnd();

private:
    // Filled by the network's thread.
    struct Inbox {
        void Receive(std::string_view frame);
        std::mutex lock;
        std::deque<Received> messages;
        bool failed = false;
    };
    struct PendingCall {
        const google::protobuf::Descriptor* request;
        Engine::Completion<MessagePointer> reply;
    };
    struct LockMsg {
        const google::protobuf::Descriptor* type;
        int Echo;
        std::int64_t SendTime;
        bool shown = false;  // the player sees that we wait
    };

    void Send(const google::protobuf::Message& message, int echo);
    void Deliver(Received received);
    void Unlock(int echo);
    void Release(const LockMsg& lock);
    // Lets the player see for how long he waits.
    void ShowWaits(std::int64_t now);
    // The line speaks nonsense: nobody waits for it any longer, and the player is asked to start again.
    void Fail();

    // Runs on for as long as the process, restarts included. Servers may count on the first number being 0,
    // which pushes carry, too.
    inline static int RpcId = 0;

    Ref<Model::WChannel> channel;
    std::shared_ptr<Inbox> inbox;
    std::deque<Received> arrived;
    std::unordered_map<int, PendingCall> requestCallback;
    std::vector<LockMsg> lockMsgList;
    std::int64_t connectTime = 0;  // until then nobody could answer
    bool isIgnored = false;        // and the player may start again
};

// Holds the session of the game server.
class SessionComponent : public Component, public Singleton<SessionComponent> {
public:
    // The connection begins at once.
    void Awake(std::string address);
    void Dispose() override;
    Session& GetSession() const { return *session; }
    // Asks the server for its time, now and every minute. Clocks drift apart, and who asks for a new day's
    // list a moment too early gets yesterday's for all day.
    Engine::Task<> KeepTime();

private:
    Ref<Session> session;
};

}  // namespace Hotfix
