/*
 * Builds a table of handlers indexed by opcode, then uses it to pass each message on. Awake must
 * run before Handle, since without it the table is empty and messages are only logged.
 */
#include "Hotfix/Net/MessageDispatherComponent.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/OpcodeRegistry.h"

namespace Hotfix {

void MessageDispatherComponent::Awake() {
    for (const MessageHandlerEntry& entry : Game::Registry().All<MessageHandlerEntry>()) {
        auto handler = entry.make();
        const std::uint16_t opcode = OpcodeOf(handler->GetMessageType());
        if (opcode >= handlers.size()) handlers.resize(opcode + 1);
        handlers[opcode].push_back(std::move(handler));
    }
}

void MessageDispatherComponent::Handle(std::uint16_t opcode,
                                       std::shared_ptr<const google::protobuf::Message> message) {
    if (opcode >= handlers.size() || handlers[opcode].empty()) {
        Log::Error("消息 " + message->GetDescriptor()->full_name() + " 没有处理");
        return;
    }
    const auto& all = handlers[opcode];
    for (const auto& handler : all) {
        try {
            // The last handler gets this function's own reference, so a pooled message isn't held
            // here any longer. That is why the catch block asks the handler for the type, not the
            // message.
            handler->Handle(&handler == &all.back() ? std::move(message) : message);
        } catch (...) {
            Engine::LogCaught("A handler of " + handler->GetMessageType().full_name() + " failed");
        }
    }
}

}  // namespace Hotfix
