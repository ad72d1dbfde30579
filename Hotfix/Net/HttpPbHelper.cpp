#include "Hotfix/Net/HttpPbHelper.h"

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
    const bool succeeded = co_await request.PostAsync(std::move(url), std::move(body), std::move(header));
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

}  // namespace Hotfix
