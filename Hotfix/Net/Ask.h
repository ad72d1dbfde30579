#pragma once

#include <google/protobuf/message.h>

#include <functional>
#include <memory>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Net/NetMsgHelper.h"

namespace Hotfix {

using MessagePointer = std::shared_ptr<const google::protobuf::Message>;

// What the player may do until the answer is there. A second locked request of one kind is refused.
enum class Lock { Screen, Nothing };

// Takes the requests in place of the game server's session; tests set it.
using GameServerCall = std::function<Engine::Task<MessagePointer>(const google::protobuf::Message& request)>;
inline LogicStatic<GameServerCall> gameServerCall;

// The server's answer, whatever it is, or none when there is no session, or the same locked request is on its
// way already. Who waits when the line fails is freed, as the player starts again.
Engine::Task<MessagePointer> SendRequest(const google::protobuf::Message& request, Lock lock);

// The answer as the kind of reply that it should be; none when it isn't, or says that it didn't work.
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> Wait(Engine::Task<MessagePointer> answer,
                                                NetMsgHelper::Tips tips) {
    const MessagePointer message = co_await answer;
    auto reply = std::dynamic_pointer_cast<const Reply>(message);
    if (reply && !NetMsgHelper::VerifiesValidity(reply->code(), tips)) reply = nullptr;
    co_return reply;
}

// Asks the game server, with the screen locked until the answer is there:
//
//     coin_buy_c2s request;
//     request.set_id(offer);
//     const auto reply = co_await Ask<coin_buy_s2c>(request);
//     if (!reply) co_return;
//
// None when there is no answer, or the server refused; then the player was told why.
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> Ask(const google::protobuf::Message& request,
                                               Lock lock = Lock::Screen,
                                               NetMsgHelper::Tips tips = NetMsgHelper::Tips::Shown) {
    return Wait<Reply>(SendRequest(request, lock), tips);
}

}  // namespace Hotfix
