#pragma once

#include <google/protobuf/message.h>

#include "Engine/Async/Task.h"
#include "Model/Core/ModelHelper.h"

namespace Hotfix {

// Sends requests to the account server: one message in the body of an HTTP POST, one in that of the response.
class HttpPbHelper {
public:
    // Returns null if there is no reply or if it can't be decoded. Both are logged.
    template <class Reply>
    static Engine::Task<std::shared_ptr<const Reply>> Request(std::string url,
                                                              const google::protobuf::Message& data,
                                                              Model::WebRequestAsync::Headers header) {
        return Read<Reply>(Model::ModelHelper::HttpRequest(std::move(url), Encode(data), std::move(header)));
    }

private:
    static std::string Encode(const google::protobuf::Message& data);
    // Decodes a reply. Returns false and logs an error if it is malformed or too large.
    static bool Understand(google::protobuf::Message& reply, const std::string& body);

    template <class Reply>
    static Engine::Task<std::shared_ptr<const Reply>> Read(Engine::Task<std::optional<std::string>> post) {
        const auto body = co_await post;
        if (!body || body->empty()) co_return nullptr;
        auto reply = std::make_shared<Reply>();
        if (!Understand(*reply, *body)) co_return nullptr;
        co_return reply;
    }
};

}  // namespace Hotfix
