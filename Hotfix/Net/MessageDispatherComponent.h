#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

// Passes received messages to the handlers of their type, in the order of their registration. Exceptions are
// logged, and the next handler is called.
class MessageDispatherComponent : public Component, public Singleton<MessageDispatherComponent> {
public:
    void Awake();
    void Handle(std::uint16_t opcode, std::shared_ptr<const google::protobuf::Message> message);

private:
    std::vector<std::vector<std::unique_ptr<IMHandler>>> handlers;  // by opcode
};

}  // namespace Hotfix
