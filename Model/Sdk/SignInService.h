#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Model {

// What a platform says of somebody who signed in with it.
struct SignInResult {
    bool succeeded = false;
    std::string accountId, token;
    std::string error;  // why not, as far as the platform says
};

// The platforms' sign-in: "googleplay", "facebook" and "gamecenter", each in the steps that its library
// wants. Answers come on the main thread, when the player has done with it. Without the library it fails at
// once.
class SignInService {
public:
    using Answer = std::function<void(const SignInResult&)>;

    static void SignIn(std::string_view channel, const Answer& answer);
    static void SignOut(std::string_view channel);
};

}  // namespace Model
