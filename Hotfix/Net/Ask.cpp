#include "Hotfix/Net/Ask.h"

#include "Hotfix/Net/Session.h"

namespace Hotfix {
namespace {

Engine::Task<MessagePointer> WaitFor(Engine::Awaitable<MessagePointer> answer) { co_return co_await answer; }
Engine::Task<MessagePointer> Nobody() { co_return nullptr; }

}  // namespace

Engine::Task<MessagePointer> SendRequest(const google::protobuf::Message& request, Lock lock) {
    if (gameServerCall.Value()) return gameServerCall.Value()(request);
    auto* const sessions = SessionComponent::InstanceOrNone();
    return sessions ? WaitFor(sessions->GetSession().Call(request, lock)) : Nobody();
}

}  // namespace Hotfix
