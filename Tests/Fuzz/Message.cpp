#include <google/protobuf/message.h>

#include <cstdlib>

#include "Hotfix/Net/MessagePool.h"

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    Hotfix::MessagePool::Instance();
    google::protobuf::SetLogHandler(nullptr);  // it logs every string that isn't UTF-8, which is slow
    return 0;
}

// Bytes from a server. A message that can be decoded must survive encoding and decoding.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view frame(reinterpret_cast<const char*>(data), size);
    // Low limits, to reach the checks of large messages.
    const Hotfix::Received received =
        Hotfix::MessagePool::Instance().Decode(frame, {.bytes = 3000, .entries = 100});
    if (received.Describe().empty()) std::abort();
    if (!received.message) return 0;

    const std::string encoded = received.message->SerializeAsString();
    const std::unique_ptr<google::protobuf::Message> again(received.message->New());
    if (!again->ParseFromString(encoded) || again->SerializeAsString() != encoded) std::abort();
    return 0;
}
