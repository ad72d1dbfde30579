/*
 * Turns a request into the bytes of an HTTP body and fills a reply object from the bytes of a
 * response. Request encodes first, then Read awaits the body and passes it to Understand, whose
 * result decides between the reply and null.
 */
#include "Hotfix/Net/HttpPbHelper.h"

#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/MessagePool.h"
#include "Hotfix/Net/MessageShape.h"
#include "Hotfix/Net/NetMsgHelper.h"
#include "Hotfix/Net/OpcodeRegistry.h"

namespace Hotfix {

std::string HttpPbHelper::Encode(const google::protobuf::Message& data) {
    const std::unique_ptr<google::protobuf::Message> copy(data.New());
    copy->CopyFrom(data);
    copy->GetReflection()->SetInt32(copy.get(), copy->GetDescriptor()->FindFieldByNumber(1),
                                    OpcodeOf(*data.GetDescriptor()));
    return copy->SerializeAsString();
}

bool HttpPbHelper::Understand(google::protobuf::Message& reply, const std::string& body) {
    const google::protobuf::Descriptor& type = *reply.GetDescriptor();
    const MessagePool::Limits limits;
    // The cheap size check comes first, and entries are counted before decoding, which would
    // allocate memory for them.
    const bool fits = body.size() <= limits.bytes && MessageShape::Of(type).HasAtMost(limits.entries, body);
    if (fits && ReadMessage(reply, body)) {
        NetMsgHelper::LogCode(reply);
        return true;
    }
    Log::Error("The account server's " + type.name() + (fits ? " can't be decoded" : " is too large"));
    return false;
}

}  // namespace Hotfix
