#pragma once

#include <google/protobuf/message.h>

#include <functional>
#include <memory>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Net/NetMsgHelper.h"

namespace Hotfix {

using MessagePointer = std::shared_ptr<const google::protobuf::Message>;

// Where locked requests go: the session, once there is one. It answers with the reply, or with none when the
// line is closed or the same request is on its way already.
using GameServerCall = std::function<Engine::Task<MessagePointer>(const google::protobuf::Message& request)>;
inline LogicStatic<GameServerCall> gameServerCall;

// Asks the game server, with the screen locked until the answer is there:
//
//     const get_team_info_c2s request;
//     const auto reply = co_await Ask<get_team_info_s2c>(request);
//     if (!reply) co_return;
//
// None when there is no answer, or the server refused; then the player was told why.
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> Wait(Engine::Task<MessagePointer> answer) {
    const MessagePointer message = co_await answer;
    auto reply = std::dynamic_pointer_cast<const Reply>(message);
    if (reply && !NetMsgHelper::VerifiesValidity(reply->code())) reply = nullptr;
    co_return reply;
}
template <class Reply>
Engine::Task<std::shared_ptr<const Reply>> Ask(const google::protobuf::Message& request) {
    return Wait<Reply>(gameServerCall.Value()(request));
}

}  // namespace Hotfix
