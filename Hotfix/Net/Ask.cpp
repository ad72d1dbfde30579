/*
 * Passes requests to the session, or to gameServerCall if that is set, and remembers which types
 * of replies were refused last, to spare the player repeated messages.
 */
#include "Hotfix/Net/Ask.h"

#include <set>

#include "Hotfix/Net/Session.h"

namespace Hotfix {
namespace {

// Turns the session's awaitable into a Task and owns it until the answer arrives.
Engine::Task<MessagePointer> WaitFor(Engine::Awaitable<MessagePointer> answer) { co_return co_await answer; }
Engine::Task<MessagePointer> Nobody() { co_return nullptr; }

// The types of replies whose last one was a refusal.
LogicStatic<std::set<const google::protobuf::Descriptor*>> refused;

}  // namespace

Engine::Task<MessagePointer> SendRequest(const google::protobuf::Message& request, Lock lock) {
    if (gameServerCall.Value()) return gameServerCall.Value()(request);
    auto* const sessions = SessionComponent::InstanceOrNone();
    return sessions ? WaitFor(sessions->GetSession().Call(request, lock)) : Nobody();
}

bool IsAccepted(const google::protobuf::Message& reply, int code, Lock lock, NetMsgHelper::Tips tips) {
    if (code == NetMsgHelper::MSG_CODE_OK) {
        refused->erase(reply.GetDescriptor());
        return true;
    }
    // The insertion fails if the previous reply of this type was a refusal too. The tip is then
    // hidden, but only for requests that lock nothing. A success erases the entry, so the next
    // refusal is told again.
    const bool isKnown = !refused->insert(reply.GetDescriptor()).second;
    return NetMsgHelper::VerifiesValidity(
        code, isKnown && lock == Lock::Nothing ? NetMsgHelper::Tips::Hidden : tips);
}

}  // namespace Hotfix
