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
    static constexpr int HERAT_BEAT_INTERVAL = 30000;  // silence of either side before a ping
    static constexpr int PING_TIME_OUT_MS = 10000;     // without a pong before the connection counts as lost
    static constexpr int SHOW_CONNECTING_MS = 400;     // before a spinner is shown for a pending request
    static constexpr int OFFER_RECONNECT_MS = 30000;   // before the player is offered to start again
};

enum class MyWebSocketState { None, Connecting, ConnectFailed, Connected, Working, Timeout, backToLogin };

// The connection to the game server. Retries failed attempts, then asks the player. Sends pings, to notice
// when the server has stopped responding. Queues messages until it is connected.
//
// `receive` is called on the network's thread, one call at a time. Everything else is on the main thread.
class WChannel : public Component {
public:
    using Receive = std::function<void(std::string_view frame)>;
    void Awake(std::string address, Receive receive);
    void Dispose() override;

    void Start() { Connect(); }
    // Sends a binary frame. Frames are queued until the connection is open.
    void Send(std::string bytes);
    void Update();

    bool IsConnected() const { return state == MyWebSocketState::Working; }
    // Closes the connection for good and tells the player. His answer leads to the login.
    void GiveUp();
    // Offers the player to start again, because a request gets no reply although the connection is open. Call
    // WithdrawOffer when the reply arrives.
    void OfferReconnect();
    void WithdrawOffer() const;
    // Call this if the server has announced the disconnection and the player knows: he isn't told again. If
    // he has been told already, that window is closed, so that it doesn't cover the reason.
    void ExpectEnd();

private:
    // One connection attempt. Callbacks of older ones change their own object, and are thus ignored.
    struct Attempt {
        std::atomic<bool> opened = false, closed = false;
    };

    void Connect();
    void Work();
    void Lost();
    void Drop();  // no frame is received afterwards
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
    bool hasPinged = false;  // and received nothing since
    std::int64_t retryTime = 0;
    int retryCount = 0;
    // The server may have a session for this player: only a new login can continue with a known state.
    bool hasSent = false;
    bool endIsExpected = false;
    bool isAwaited = false;  // the spinner is shown
};

// The host's connections to game servers. Disposes them with itself.
class NetOuterComponent : public Component, public Singleton<NetOuterComponent> {
public:
    // Starts to connect immediately.
    WChannel& Create(std::string address, WChannel::Receive receive);
    void Dispose() override;

private:
    std::vector<Ref<WChannel>> channels;
};

}  // namespace Model
