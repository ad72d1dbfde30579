#include "Hotfix/Net/HttpPbHelper.h"

#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/OpcodeRegistry.h"

namespace Hotfix {

std::string HttpPbHelper::Encode(const google::protobuf::Message& data) {
    const std::unique_ptr<google::protobuf::Message> copy(data.New());
    copy->CopyFrom(data);
    copy->GetReflection()->SetInt32(copy.get(), copy->GetDescriptor()->FindFieldByNumber(1),
                                    OpcodeOf(*data.GetDescriptor()));
    return copy->SerializeAsString();
}

void HttpPbHelper::LogUnreadable(std::string_view type) {
    Log::Error("The account server's " + std::string(type) + " can't be read");
}

}  // namespace Hotfix
