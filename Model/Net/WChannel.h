#pragma once

#include <atomic>
#include <deque>

#include "Engine/Net/WebSocket.h"
#include "Model/Core/HostLayer.h"

namespace Model {

struct NetworkDefine {
    static constexpr int RETRY_COUNT = 5;  // after the first failed attempt
    static constexpr int CONNECT_TIME_OUT_MS = 10000;
    static constexpr int REY_CONNECT_INTERVAL = 1000;  // before each retry
    static constexpr int HERAT_BEAT_INTERVAL =
        30000;                                        // without a word from either side until a ping goes out
    static constexpr int PING_TIME_OUT_MS = 10000;    // without an answer to it until the line counts as lost
    static constexpr int SHOW_CONNECTING_MS = 400;    // without a reply until the player sees that we wait
    static constexpr int OFFER_RECONNECT_MS = 30000;  // and until he is asked whether to go on waiting
};

enum class MyWebSocketState { None, Connecting, ConnectFailed, Connected, Working, Timeout, backToLogin };

// The line to the game server. It retries a failed connection, gives up after a while and asks the player,
// keeps itself alive, and holds back what is sent until it works.
//
// Frames arrive on the network's thread, where `receive` runs, one at a time; all else is the main thread's.
class WChannel : public Component {
public:
    using Receive = std::function<void(std::string_view frame)>;
    void Awake(std::string address, Receive receive);
    void Dispose() override;

    void Start() { Connect(); }
    // One binary frame, in order, as soon as the line works.
    void Send(std::string bytes);
    void Update();

    bool IsConnected() const { return state == MyWebSocketState::Working; }
    // Nothing more is to be had from this line: tells the player, whose answer leads to the login.
    void GiveUp();
    // The line lives, but a request on it isn't answered: the player may start again. He needn't once the
    // answer is there.
    void OfferReconnect();
    void WithdrawOffer() const;
    // The server has said why it will end this line, and the player has been told: its loss is no news.
    void ExpectEnd() { endIsExpected = true; }

private:
    // One attempt, and the connection that comes of it. What an older one still says is nobody's business.
    struct Attempt {
        std::atomic<bool> opened = false, closed = false;
    };

    void Connect();
    void Work();
    void Lost();
    void Drop();  // no frame comes after this
    void AskToReconnect();
    void EndWaiting();

    std::string address;
    Receive receive;
    MyWebSocketState state = MyWebSocketState::None;
    std::shared_ptr<Attempt> attempt;
    std::unique_ptr<Engine::WebSocket> webSocket;
    std::deque<std::string> sendingBuffer;
    std::int64_t lastSendTime = 0;
    std::int64_t lastHeardTime = 0;
    std::int64_t pingTime = 0;
    std::uint64_t heard = 0;
    bool hasPinged = false;  // since then nothing was heard
    std::int64_t retryTime = 0;
    int retryCount = 0;
    // The server may know of this player: a new connection would find it in a state that we don't know.
    bool hasSent = false;
    bool endIsExpected = false;
    bool isAwaited = false;  // and the player sees it
};

// The host's network: the channels that were opened through it.
class NetOuterComponent : public Component, public Singleton<NetOuterComponent> {
public:
    // The connection begins at once.
    WChannel& Create(std::string address, WChannel::Receive receive);
    void Dispose() override;

private:
    std::vector<Ref<WChannel>> channels;
};

}  // namespace Model
