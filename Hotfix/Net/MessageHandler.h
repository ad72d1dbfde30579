#pragma once

#include <google/protobuf/message.h>

#include <memory>

#include "Model/Core/Framework/Registry.h"

namespace Hotfix {

class IMHandler {
public:
    virtual ~IMHandler() = default;
    virtual const google::protobuf::Descriptor& GetMessageType() const = 0;
    // `message` must be of that type.
    virtual void Handle(std::shared_ptr<const google::protobuf::Message> message) = 0;
};

struct MessageHandlerEntry {
    std::unique_ptr<IMHandler> (*make)();
};

// Handles messages that no request waits for (pushes):
//
//     class RoleUpdate_MsgHandler : public AMHandler<update_role_s2c> {
//         void Run(std::shared_ptr<const update_role_s2c> message) override;
//     };
//     registry.Add<RoleUpdate_MsgHandler>();
//
// Handlers may keep the message for as long as they need it.
template <class Message>
class AMHandler {
public:
    virtual ~AMHandler() = default;
    virtual void Run(std::shared_ptr<const Message> message) = 0;

    template <class Handler>
    static void Enter(Framework::Registry& registry) {
        registry.Put(MessageHandlerEntry{
            []() -> std::unique_ptr<IMHandler> { return std::make_unique<Entered<Handler>>(); }});
    }

private:
    // Needs the definition of Message, which the headers of handlers only declare.
    template <class Handler>
    struct Entered final : IMHandler {
        const google::protobuf::Descriptor& GetMessageType() const override { return *Message::descriptor(); }
        void Handle(std::shared_ptr<const google::protobuf::Message> message) override {
            static_cast<AMHandler&>(handler).Run(std::static_pointer_cast<const Message>(std::move(message)));
        }
        Handler handler;
    };
};

}  // namespace Hotfix
