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

void MessageDispatherComponent::Handle(const std::shared_ptr<const google::protobuf::Message>& message) {
    const std::string& type = message->GetDescriptor()->full_name();
    const auto found = handlers.find(message->GetDescriptor());
    if (found == handlers.end()) {
        Log::Error("消息 " + type + " 没有处理");
        return;
    }
    for (const auto& handler : found->second) {
        try {
            handler->Handle(message);
        } catch (...) {
            Engine::LogCaught("A handler of " + type + " failed");
        }
    }
}

}  // namespace Hotfix
