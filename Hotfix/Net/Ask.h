#pragma once

#include <google/protobuf/message.h>

#include <functional>
#include <memory>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Net/NetMsgHelper.h"

namespace Hotfix {

using MessagePointer = std::shared_ptr<const google::protobuf::Message>;

// Screen: blocks the screen until the reply arrives. Meanwhile, other such requests of its type are rejected.
enum class Lock { Screen, Nothing };

// Gets all requests instead of the game server, if a test has set it.
using GameServerCall = std::function<Engine::Task<MessagePointer>(const google::protobuf::Message& request)>;
inline LogicStatic<GameServerCall> gameServerCall;

// Sends a request. Returns the reply, whatever its code, or null if there is no session or a blocking request
// of this type is pending. If the connection fails, the awaiting coroutine is destroyed: the player has to
// start again.
Engine::Task<MessagePointer> SendRequest(const google::protobuf::Message& request, Lock lock);

// Returns the reply as this type, or null if it has another type or reports an error.
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> Wait(Engine::Task<MessagePointer> answer,
                                                NetMsgHelper::Tips tips) {
    const MessagePointer message = co_await answer;
    auto reply = std::dynamic_pointer_cast<const Reply>(message);
    if (reply && !NetMsgHelper::VerifiesValidity(reply->code(), tips)) reply = nullptr;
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
    return Wait<Reply>(SendRequest(request, lock), tips);
}

}  // namespace Hotfix
