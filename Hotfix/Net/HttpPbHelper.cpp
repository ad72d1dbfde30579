#include "Hotfix/Net/HttpPbHelper.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/OpcodeRegistry.h"
#include "Model/Core/Log.h"

namespace Hotfix {

std::string HttpPbHelper::Encode(const google::protobuf::Message& data) {
    const std::unique_ptr<google::protobuf::Message> copy(data.New());
    copy->CopyFrom(data);
    copy->GetReflection()->SetInt32(copy.get(), copy->GetDescriptor()->FindFieldByNumber(1),
                                    OpcodeOf(*data.GetDescriptor()));
    return copy->SerializeAsString();
}

Engine::Task<std::string> HttpPbHelper::Post(std::string url, std::string body,
                                             Model::WebRequestAsync::Headers header) {
    auto& request = Model::ComponentFactory::Create<Model::WebRequestAsync>();
    const Model::Ref<Model::WebRequestAsync> self = &request;
    auto post = request.PostAsync(std::move(url), std::move(body), std::move(header));
    const bool succeeded = co_await post;
    std::string answer;
    if (!self) co_return answer;
    if (succeeded) {
        answer = self->Request()->Body();
    } else {
        Model::Log::Warning("The account server: " + self->Request()->Error());
    }
    self->Dispose();
    co_return answer;
}

void HttpPbHelper::LogUnreadable(std::string_view type) {
    Log::Error("The account server's " + std::string(type) + " can't be read");
}

std::string HMACSHA256Helper::CreateToken(std::string_view message, std::string_view secret) {
    const auto ascii = [](std::string_view text) {
        std::string plain;
        for (const char c : text) {
            const auto byte = static_cast<unsigned char>(c);
            if ((byte & 0xC0) != 0x80) plain += byte < 0x80 ? c : '?';  // one for each character
        }
        return plain;
    };
    const std::string key = ascii(secret), data = ascii(message);
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int length = 0;
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
         reinterpret_cast<const unsigned char*>(data.data()), data.size(), digest, &length);
    unsigned char text[EVP_MAX_MD_SIZE * 2];
    return {reinterpret_cast<char*>(text),
            static_cast<std::size_t>(EVP_EncodeBlock(text, digest, static_cast<int>(length)))};
}

}  // namespace Hotfix
