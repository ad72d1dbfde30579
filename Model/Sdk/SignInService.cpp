#include "Model/Sdk/SignInService.h"

#include "Model/Core/Log.h"

namespace Model {

void SignInService::SignIn(std::string_view channel, const Answer& answer) const {
    const auto platform = platforms.find(channel);
    if (platform != platforms.end()) return platform->second.signIn(answer);
    Log::Info("This device can't sign in with " + std::string(channel));
    answer({});
}

void SignInService::SignOut(std::string_view channel) const {
    const auto platform = platforms.find(channel);
    if (platform != platforms.end() && platform->second.signOut) platform->second.signOut();
}

}  // namespace Model
