/*
 * Runs a game server connection as a state machine that Update must keep advancing. Connect starts
 * an attempt whose opened and closed callbacks only set flags in a shared Attempt; Update and Work
 * read these flags, so the callbacks never touch the state. A failure goes through Lost, which
 * either schedules a retry or has the player asked. Send only queues, and Work empties the queue
 * once the state is Working.
 */
#include "Model/Net/WChannel.h"

#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Core/Log.h"
#include "Model/Core/TimeHelper.h"
#include "Model/Net/AddressPolicy.h"
#include "Model/UI/UIComponent.h"

namespace Model {

void WChannel::Awake(std::string newAddress, Receive newReceive) {
    address = std::move(newAddress);
    receive = std::move(newReceive);
    state = MyWebSocketState::None;
}

void WChannel::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    Drop();
    receive = nullptr;
    sendingBuffer.clear();
    state = MyWebSocketState::None;
}

void WChannel::Connect() {
    // The flag keeps ConnectingBegin from running again on each retry; EndWaiting runs the
    // matching ConnectingEnd once.
    if (!std::exchange(isAwaited, true)) Game::EventSystem().Run(EventIdType::ConnectingBegin);
    lastSendTime = TimeHelper::ClientNow();
    state = MyWebSocketState::Connecting;
    webSocket = nullptr;
    // Created before the try block, because the handler below marks it closed.
    attempt = std::make_shared<Attempt>();
    try {
        if (const std::string refusal = RefusalReason(address); !refusal.empty())
            throw std::runtime_error("The game server's connection " + address + " is refused: " + refusal);
        webSocket = std::make_unique<Engine::WebSocket>(
            address, Engine::WebSocket::Callbacks{.opened = [now = attempt] { now->opened = true; },
                                                  .message = receive,
                                                  .failed =
                                                      [](std::string_view what) {
                                                          Log::Warning("The game server's connection: " +
                                                                       std::string(what));
                                                      },
                                                  .closed = [now = attempt] { now->closed = true; }});
    } catch (const std::exception& e) {
        Log::Error(e);
        // A refused address or failed construction is thus handled like a closed connection: the
        // next Update calls Lost.
        attempt->closed = true;
    }
}

void WChannel::Send(std::string bytes) { sendingBuffer.push_back(std::move(bytes)); }

void WChannel::Lost() {
    // Counting from 0, the first attempt and five retries make six before the player is asked. A
    // connection that breaks while Working isn't retried.
    if (state != MyWebSocketState::Working && retryCount < NetworkDefine::RETRY_COUNT) {
        ++retryCount;
        state = MyWebSocketState::ConnectFailed;
        retryTime = TimeHelper::ClientNow() + NetworkDefine::REY_CONNECT_INTERVAL;
        return;
    }
    AskToReconnect();
}

void WChannel::AskToReconnect() {
    state = MyWebSocketState::Timeout;
    retryCount = 0;
    EndWaiting();
    OfferReconnect();
}

void WChannel::OfferReconnect() {
    if (endIsExpected) return;
    const std::function<void()> choice = [self = Ref(this)] {
        // The answer may come after the channel is gone, hence the Ref.
        if (!self || self->hasSent) {
            Game::BackToLogin();
        } else {
            self->Connect();
        }
    };
    Game::EventSystem().Run(EventIdType::ShowReconnect, choice);
}

void WChannel::WithdrawOffer() const {
    // If the connection is lost, the offer stays.
    auto* const windows = UIComponent::InstanceOrNone();
    if (windows && IsConnected()) windows->Remove(UIType::UIReconnect);
}

void WChannel::ExpectEnd() {
    endIsExpected = true;
    if (auto* const windows = UIComponent::InstanceOrNone()) windows->Remove(UIType::UIReconnect);
}

void WChannel::EndWaiting() {
    if (std::exchange(isAwaited, false)) Game::EventSystem().Run(EventIdType::ConnectingEnd);
}

void WChannel::GiveUp() {
    // This makes the offered choice lead to the login even if nothing was sent. Drop then clears
    // the attempt, since Update would turn one that is still open from Timeout back to Connected.
    hasSent = true;
    AskToReconnect();
    Drop();
}

void WChannel::Drop() {
    webSocket = nullptr;
    attempt = nullptr;
}

void WChannel::Update() {
    const std::int64_t now = TimeHelper::ClientNow();
    switch (state) {
        case MyWebSocketState::Connecting:
        case MyWebSocketState::Timeout:  // a late success counts, too
            // After Drop the attempt is null in Timeout, but never in Connecting, which only
            // Connect sets.
            if (attempt && attempt->opened && !attempt->closed) {
                state = MyWebSocketState::Connected;
            } else if (state == MyWebSocketState::Timeout) {
                return;
            } else if (attempt->closed) {
                Lost();
            } else if (now - lastSendTime >= NetworkDefine::CONNECT_TIME_OUT_MS) {
                // Keeps the slow attempt alive behind the offer, so that it can still succeed.
                AskToReconnect();
            }
            return;
        case MyWebSocketState::ConnectFailed:
            if (now >= retryTime) Connect();
            return;
        case MyWebSocketState::Connected:
            // Must precede WithdrawOffer, which does nothing unless IsConnected.
            state = MyWebSocketState::Working;
            WithdrawOffer();
            EndWaiting();
            lastSendTime = lastHeardTime = now;
            hasPinged = false;
            return;
        case MyWebSocketState::Working:
            return Work();
        case MyWebSocketState::None:
        case MyWebSocketState::backToLogin:
            return;
    }
}

void WChannel::Work() {
    if (attempt->closed) return Lost();
    const std::int64_t now = TimeHelper::ClientNow();
    if (const std::uint64_t heardNow = webSocket->ReceivedCount(); heardNow != heard) {
        heard = heardNow;
        lastHeardTime = now;
        hasPinged = false;
    }
    // Keeps the queue's order. If the socket isn't open, the rest waits for a later call.
    for (; !sendingBuffer.empty() && webSocket->IsOpen(); sendingBuffer.pop_front()) {
        webSocket->Send(std::move(sendingBuffer.front()));
        hasSent = true;
        lastSendTime = now;
    }
    if (hasPinged) {
        if (now - pingTime < NetworkDefine::PING_TIME_OUT_MS) return;
        // TCP may report an open connection for as long as the server's machine runs.
        Log::Warning("The game server's connection: the server has stopped responding");
        // Without an attempt, Timeout lasts until the player answers. Lost still sees Working, so
        // it asks at once.
        Drop();
        Lost();
    } else if (now - std::min(lastSendTime, lastHeardTime) >= NetworkDefine::HERAT_BEAT_INTERVAL) {
        // The side that has been silent longer counts: last sent at 20,000 and last heard at
        // 5,000, the ping is due at 35,000.
        webSocket->Ping();
        hasPinged = true;
        lastSendTime = pingTime = now;
    }
}

WChannel& NetOuterComponent::Create(std::string address, WChannel::Receive receive) {
    auto& channel = ComponentFactory::Create<WChannel>(std::move(address), std::move(receive));
    // Refs to disposed channels would otherwise pile up here.
    std::erase_if(channels, [](const Ref<WChannel>& old) { return !old; });
    channels.push_back(&channel);
    channel.Start();
    return channel;
}

void NetOuterComponent::Dispose() {
    if (IsDisposed()) return;
    for (const auto& channel : std::exchange(channels, {})) {
        if (channel) channel->Dispose();
    }
    Component::Dispose();
}

}  // namespace Model
