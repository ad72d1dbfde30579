#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Model {

// The result of a sign-in with a platform.
struct SignInResult {
    bool succeeded = false;
    std::string accountId, token;
    std::string error;  // the platform's message, if there is one
};

// Signs players in with a platform: "googleplay", "facebook" or "gamecenter". The callback is called on the
// main thread, when the player has finished. Without the platform's library, it is called immediately, with
// an error.
class SignInService {
public:
    using Answer = std::function<void(const SignInResult&)>;

    static void SignIn(std::string_view channel, const Answer& answer);
    static void SignOut(std::string_view channel);
};

}  // namespace Model
