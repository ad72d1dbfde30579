#include "Hotfix/Net/MessageDispatherComponent.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

void MessageDispatherComponent::Awake() {
    handlers.clear();
    for (const MessageHandlerEntry& entry : Game::Registry().All<MessageHandlerEntry>()) {
        auto handler = entry.make();
        handlers[&handler->GetMessageType()].push_back(std::move(handler));
    }
}

void MessageDispatherComponent::Handle(std::shared_ptr<const google::protobuf::Message> message) {
    const google::protobuf::Descriptor* const type = message->GetDescriptor();
    const auto found = handlers.find(type);
    if (found == handlers.end()) {
        Log::Error("消息 " + type->full_name() + " 没有处理");
        return;
    }
    for (const auto& handler : found->second) {
        try {
            handler->Handle(&handler == &found->second.back() ? std::move(message) : message);
        } catch (...) {
            Engine::LogCaught("A handler of " + type->full_name() + " failed");
        }
    }
}

}  // namespace Hotfix
