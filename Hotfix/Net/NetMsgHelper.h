#pragma once

namespace google::protobuf {
class Message;
}

namespace Hotfix {

class NetMsgHelper {
public:
    static constexpr int MSG_CODE_OK = 200;

    // Returns true if the code reports success. If not, a system tip tells the player why.
    enum class Tips { Shown, Hidden };
    static bool VerifiesValidity(int code, Tips tips = Tips::Shown);

    // Logs the code of a reply that doesn't report success.
    static void LogCode(const google::protobuf::Message& reply);
};

}  // namespace Hotfix
