#pragma once

#include <functional>
#include <map>
#include <string>

#include "Model/Core/HostLayer.h"

namespace Model {

// What a platform says of somebody who signed in with it.
struct SignInResult {
    bool succeeded = false;
    std::string accountId, token;
};

// The platforms' sign-in: "googleplay", "facebook" and "gamecenter". Their services live on phones; where
// there is none the answer is that it failed. Answers come on the main thread.
class SignInService : public Component, public Singleton<SignInService> {
public:
    using Answer = std::function<void(const SignInResult&)>;
    // How a platform signs in, set by the application that has its service.
    struct Platform {
        std::function<void(Answer)> signIn;
        std::function<void()> signOut;
    };
    inline static std::map<std::string, Platform, std::less<>> platforms;

    void SignIn(std::string_view channel, const Answer& answer) const;
    void SignOut(std::string_view channel) const;
};

}  // namespace Model
