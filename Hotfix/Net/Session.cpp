/*
 * Connects requests with their replies and passes everything else to the dispatcher. The channel's
 * callback decodes frames into the inbox, which is shared under a mutex, and Update moves them to
 * its own queue and delivers them. Call records a pending request under a number, the echo, which
 * Deliver looks up when a message arrives. Update then deals with malformed data, and after that
 * with waits that have become too long. Delivering a message can run code that ends the session,
 * so the order of steps matters in many places.
 */
#include "Hotfix/Net/Session.h"

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/KeepFresh.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Net/MessagePool.h"
#include "Hotfix/Net/OpcodeRegistry.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Core/Log.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Net/WChannel.h"

namespace Hotfix {
namespace {

// All messages that aren't nested begin with these two fields.
constexpr int nameField = 1, echoField = 2;

// The field must exist and be an int32, as reflection doesn't convert types.
void SetNumber(google::protobuf::Message& message, int field, int value) {
    const auto* const number = message.GetDescriptor()->FindFieldByNumber(field);
    message.GetReflection()->SetInt32(&message, number, value);
}

int GetEcho(const google::protobuf::Message& message) {
    return message.GetReflection()->GetInt32(message, message.GetDescriptor()->FindFieldByNumber(echoField));
}

// The reply to x_c2s is x_s2c.
bool Answers(const google::protobuf::Descriptor& reply, const google::protobuf::Descriptor& request) {
    // "login_s2c" answers "login_c2s" because both leave "login" without their endings.
    constexpr std::string_view asks = "_c2s", tells = "_s2c";
    const std::string_view asked = request.name(), told = reply.name();
    return asked.ends_with(asks) && told.ends_with(tells) &&
           asked.substr(0, asked.size() - asks.size()) == told.substr(0, told.size() - tells.size());
}

}  // namespace

// Decoding happens before the lock is taken, so Update doesn't wait for it. An unknown opcode is
// only logged, while other faults make the next Update end the pending calls.
void Session::Inbox::Receive(std::string_view frame) {
    Received received = MessagePool::Instance().Decode(frame);
    if (received.fault == Received::Fault::UnknownOpcode) {
        Log::Error(received.Describe());  // from a newer server; no handler needs it
        return;
    }
    if (!received.message) Log::Error(received.Describe());
    const std::lock_guard guard(lock);
    if (received.message) {
        messages.push_back(std::move(received));
    } else {
        failed = true;
    }
}

void Session::Awake(std::string address) {
    inbox = std::make_shared<Inbox>();
    // The callback shares ownership of the inbox and doesn't refer to the session, so a frame that
    // arrives during or after Dispose still has a valid place to go.
    channel = &Model::NetOuterComponent::Instance().Create(
        std::move(address), [inbox = inbox](std::string_view frame) { inbox->Receive(frame); });
}

void Session::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    if (channel) channel->Dispose();
    requestCallback.clear();
    lockMsgList.clear();
    arrived.clear();
    inbox = nullptr;
}

bool Session::IsConnected() const { return channel && channel->IsConnected(); }

void Session::ExpectEnd() {
    if (channel) channel->ExpectEnd();
}

// Works on a copy, as the caller's message is const and must not receive the opcode and echo.
// Without a channel, the message is dropped silently.
void Session::Send(const google::protobuf::Message& message, int echo) {
    if (!channel) return;
    const std::unique_ptr<google::protobuf::Message> copy(message.New());
    copy->CopyFrom(message);
    SetNumber(*copy, nameField, OpcodeOf(*message.GetDescriptor()));
    SetNumber(*copy, echoField, echo);
    channel->Send(copy->SerializeAsString());
}

Engine::Awaitable<MessagePointer> Session::Call(const google::protobuf::Message& request, Lock lock) {
    const auto* const type = request.GetDescriptor();
    // Only calls that lock the screen are checked, so several background requests of one type can
    // be pending together.
    const bool isDuplicate =
        lock == Lock::Screen && std::ranges::find(lockMsgList, type, &LockMsg::type) != lockMsgList.end();
    if (isDuplicate) Log::Error("Duplicate Msg !!!" + type->name());
    if (isDuplicate || IsDisposed() || !channel) {
        Engine::Completion<MessagePointer> none;
        auto noReply = none.Wait();
        // The result is set at once, so the caller gets null without waiting for the server.
        none.SetResult(nullptr);
        return noReply;
    }
    const int echo = RpcId++;
    const std::int64_t now = TimeHelper::ClientNow();
    Engine::Completion<MessagePointer> completion;
    auto reply = completion.Wait();
    // The call is recorded before it is sent, so it can be found whenever its reply is delivered.
    // Wait has to come before the completion is moved into the map.
    requestCallback.emplace(echo, PendingCall{type, lock, now, std::move(completion)});
    if (lock == Lock::Screen) {
        lockMsgList.push_back({type, echo, now});
        Game::EventSystem().Run(EventIdType::LockScreen, true);
    }
    Send(request, echo);
    return reply;
}

// Each lock gets one LockScreen event with true in Call and one with false here. ConnectingEnd
// follows only if this lock has shown the waiting notice.
void Session::Release(const LockMsg& lock) {
    if (lock.shown) Model::Game::EventSystem().Run(Model::EventIdType::ConnectingEnd);
    Game::EventSystem().Run(EventIdType::LockScreen, false);
}

void Session::Unlock(int echo) {
    const auto lock = std::ranges::find(lockMsgList, echo, &LockMsg::Echo);
    if (lock == lockMsgList.end()) return;
    // Copied and erased first, so that the event handlers already see the list without this lock.
    // Background calls have no entry and return above.
    const LockMsg released = *lock;
    lockMsgList.erase(lock);
    Release(released);
}

void Session::LogWrongEcho(const google::protobuf::Descriptor& message, int echo) const {
    for (const auto& [expected, call] : requestCallback) {
        if (!Answers(message, *call.request)) continue;
        Model::Log::Info(message.name() + " has echo " + std::to_string(echo) + ", but the pending " +
                         call.request->name() + " has " + std::to_string(expected));
    }
}

void Session::Deliver(Received received) {
    const int echo = GetEcho(*received.message);
    const auto found = requestCallback.find(echo);
    // The number alone isn't enough: the first call has echo 0, and so do pushes. The type tells
    // them apart.
    if (found == requestCallback.end() ||
        !Answers(*received.message->GetDescriptor(), *found->second.request)) {
        LogWrongEcho(*received.message->GetDescriptor(), echo);
        return MessageDispatherComponent::Instance().Handle(received.opcode, std::move(received.message));
    }
    NetMsgHelper::LogCode(*received.message);
    // The call leaves the map before its coroutine can continue, which may send new requests or
    // end the session. Setting the result comes last for the same reason. After a timeout the
    // completion is empty, and a late reply is dropped here.
    auto call = requestCallback.extract(found);
    Unlock(echo);
    if (auto& reply = call.mapped().reply) reply->SetResult(std::move(received.message));
}

void Session::Fail() {
    // The list is emptied before the events run, so their handlers don't see locks that are about
    // to end.
    for (const LockMsg& lock : std::exchange(lockMsgList, {})) Release(lock);
    requestCallback.clear();
    channel->GiveUp();
}

void Session::Update(int frameTime) {
    if (!channel) return;
    const Ref<Session> self = this;
    const std::int64_t start = TimeHelper::ClientNow();
    // Stops delivering once the frame's time is used up. What is left stays in the queue for the
    // next Update.
    while (TimeHelper::ClientNow() - start < frameTime) {
        // The inbox is emptied only when the older messages are gone, which keeps the order of
        // arrival. Swapping holds the lock briefly, however many messages there are.
        if (arrived.empty()) {
            const std::lock_guard guard(inbox->lock);
            std::swap(arrived, inbox->messages);
        }
        if (arrived.empty()) break;
        Received next = std::move(arrived.front());
        // Removed before delivery, since Dispose may clear the queue in the meantime.
        arrived.pop_front();
        Deliver(std::move(next));
        if (!self) return;  // the receiver of the message may have ended the session
    }
    bool failed;
    {
        const std::lock_guard guard(inbox->lock);
        // Read and reset under one lock, so a fault reported just afterwards isn't lost.
        failed = std::exchange(inbox->failed, false);
    }
    if (failed) return Fail();
    ShowWaits(start);
    EndUnanswered(start);
}

void Session::EndUnanswered(std::int64_t now) {
    std::vector<Engine::Completion<MessagePointer>> unanswered;
    for (auto& [echo, call] : requestCallback) {
        // Time without a connection doesn't count. For a call sent at 1000 with connectTime 4000,
        // the wait at 9000 is 5000, not 8000.
        const std::int64_t wait = now - std::max(call.sendTime, connectTime);
        if (call.lock == Lock::Screen || !call.reply || wait <= Model::NetworkDefine::OFFER_RECONNECT_MS)
            continue;
        // Keep the call without its reply, so that a late one isn't taken for a push.
        unanswered.push_back(std::move(*std::exchange(call.reply, std::nullopt)));
    }
    // Done after the loop over the map, because a resumed coroutine may add calls to it or end the
    // session.
    for (auto& reply : unanswered) reply.SetResult(nullptr);
}

void Session::ShowWaits(std::int64_t now) {
    using Model::NetworkDefine;
    // While there is no connection, the channel itself shows whether the client is waiting for it.
    const bool isConnected = IsConnected();
    // Moves along while disconnected, so afterwards it holds the last time at which there was no
    // connection.
    if (!isConnected) connectTime = now;
    const auto waitsFor = [=](int milliseconds) {
        return [=](const LockMsg& lock) { return isConnected && now - lock.SendTime > milliseconds; };
    };
    constexpr int timeout = NetworkDefine::OFFER_RECONNECT_MS;
    // Both the connection and the request must be older than the timeout, so the server gets the
    // full time again after a reconnect.
    const bool isHopeless =
        now - connectTime > timeout && std::ranges::any_of(lockMsgList, waitsFor(timeout));
    // Acts only when the state changes, so the offer isn't repeated in every Update. It is
    // withdrawn once no lock has waited too long or the connection is lost.
    if (std::exchange(isIgnored, isHopeless) != isHopeless) {
        if (isHopeless) {
            for (const LockMsg& lock : lockMsgList) {
                if (!waitsFor(timeout)(lock)) continue;
                Model::Log::Warning("The server doesn't answer " + lock.type->name());
            }
            channel->OfferReconnect();
        } else {
            channel->WithdrawOffer();
        }
    }
    for (LockMsg& lock : lockMsgList) {
        // Once the offer to reconnect is made, no lock counts as late, so the waiting notices are
        // ended.
        const bool isLate = !isHopeless && waitsFor(NetworkDefine::SHOW_CONNECTING_MS)(lock);
        if (std::exchange(lock.shown, isLate) == isLate) continue;
        Model::Game::EventSystem().Run(isLate ? Model::EventIdType::ConnectingBegin
                                              : Model::EventIdType::ConnectingEnd);
    }
}

void SessionComponent::Awake(std::string address) {
    session = &ComponentFactory::Create<Session>(std::move(address));
}

void SessionComponent::KeepTime() {
    KeepFresh(*this, &TimeHelper::IsServerTimeStale, &TimeHelper::SyncServerTime).Forget();
}

void SessionComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The reference is empty if the session is already gone.
    if (session) session->Dispose();
}

}  // namespace Hotfix
