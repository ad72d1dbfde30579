#include <google/protobuf/message.h>

#include <cstdlib>

#include "Hotfix/Net/MessagePool.h"

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    Hotfix::MessagePool::Instance();
    google::protobuf::SetLogHandler(nullptr);  // a line for each text that is not UTF-8 would slow us down
    return 0;
}

// What a server sends, from its bytes to a decoded message. A message that was decoded must encode to bytes
// that give the same message again.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view frame(reinterpret_cast<const char*>(data), size);
    // Low, so that the checks of large messages are reached.
    const Hotfix::Received received =
        Hotfix::MessagePool::Instance().Decode(frame, {.bytes = 3000, .entries = 100});
    if (received.Describe().empty()) std::abort();
    if (!received.message) return 0;

    const std::string encoded = received.message->SerializeAsString();
    const std::unique_ptr<google::protobuf::Message> again(received.message->New());
    if (!again->ParseFromString(encoded) || again->SerializeAsString() != encoded) std::abort();
    return 0;
}
