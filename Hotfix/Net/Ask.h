#pragma once

#include <google/protobuf/message.h>

#include <functional>
#include <memory>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/Lock.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Net/NetMsgHelper.h"

namespace Hotfix {

using MessagePointer = std::shared_ptr<const google::protobuf::Message>;

// Gets all requests instead of the game server, if a test has set it.
using GameServerCall = std::function<Engine::Task<MessagePointer>(const google::protobuf::Message& request)>;
inline LogicStatic<GameServerCall> gameServerCall;

// Sends a request. Returns the reply, whatever its code, or null if there is no session, a blocking request of
// this type is pending, or a request in the background has timed out. If the connection fails, the awaiting
// coroutine is destroyed: the player has to start again.
Engine::Task<MessagePointer> SendRequest(const google::protobuf::Message& request, Lock lock);

// Returns true if the reply reports success. If not, tells the player why, unless he knows that requests of
// this type are refused and hasn't asked for this one.
bool IsAccepted(const google::protobuf::Message& reply, int code, Lock lock, NetMsgHelper::Tips tips);

// Returns the reply as this type, or null if it has another type or reports an error.
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> Wait(Engine::Task<MessagePointer> answer, Lock lock,
                                                NetMsgHelper::Tips tips) {
    const MessagePointer message = co_await answer;
    auto reply = std::dynamic_pointer_cast<const Reply>(message);
    if (reply && !IsAccepted(*reply, reply->code(), lock, tips)) reply = nullptr;
    co_return reply;
}

// Sends a request to the game server, and blocks the screen until the reply arrives:
//
//     coin_buy_c2s request;
//     request.set_id(offer);
//     const auto reply = co_await Ask<coin_buy_s2c>(request);
//     if (!reply) co_return;
//
// Returns null if there is no reply, or if the server has refused the request; then the player has been told
// why.
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> Ask(const google::protobuf::Message& request,
                                               Lock lock = Lock::Screen,
                                               NetMsgHelper::Tips tips = NetMsgHelper::Tips::Shown) {
    return Wait<Reply>(SendRequest(request, lock), lock, tips);
}

}  // namespace Hotfix
