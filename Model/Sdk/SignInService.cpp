/*
 * Signs players in through the platforms' libraries and turns their different replies into one
 * SignInResult. SignIn chooses a function by the channel's name, and that function hands the
 * caller's callback to a listener. Listeners hold a copy of it, since the reply may come long
 * after SignIn has returned. Google Play and Facebook need one reply, Game Center two. Nothing is
 * remembered here between calls.
 */
#include "Model/Sdk/SignInService.h"

#include "Model/Core/Define.h"
#include "Model/Sdk/VendorLibraries.h"

namespace Model {
namespace {

using Answer = SignInService::Answer;

constexpr const char* googlePlay = "playgames";
constexpr const char* facebook = "facebook";
constexpr const char* gameCenter = "gamecenter";
constexpr std::string_view signedIn = "signedIn";  // the event after a successful sign-in with any of them

// Fits replies that carry the id and the token together. Game Center can't use it, because its
// token comes with a second event.
SignInResult Success(const EventParams& details) {
    return {.succeeded = true, .accountId = details.Get("userId"), .token = details.Get("token")};
}

void SignInWithGooglePlay(const Answer& answer) {
    const JsonObject wishes{
        {"requestIdToken", true}, {"requestServerAuthCode", true}, {"forceRefreshToken", false}};
    // The order matters: the wishes must be known before the platform is activated, and the player
    // is asked last.
    VendorLibraries::Call(googlePlay, "initialize", {wishes});
    VendorLibraries::Call(googlePlay, "setDebugLogEnabled", {Define::IsDebug()});  // it writes tokens
    VendorLibraries::Call(googlePlay, "activate");
    // Any event except "signedIn" is a failure, also the "unavailable" that VendorLibraries sends.
    // The text is then "Google Play Login Error : this device has no playgames".
    VendorLibraries::Call(googlePlay, "authenticate", {}, [answer](const auto& event, const auto& details) {
        answer(event == signedIn
                   ? Success(details)
                   : SignInResult{.error = "Google Play Login Error : " + details.Get("error")});
    });
}

// Returns an empty string if the player is signed in. Don't log the raw result: it may have his token.
std::string FacebookError(const EventParams& result) {
    // The order of the checks decides the message. A result with both an error and a token counts
    // as failed, and only a token without error or cancellation gives the empty string.
    if (result.Count() == 0) return "facebook login error : result is null.";
    if (!result.Get("error").empty()) return "facebook login error : " + result.Get("error");
    if (!result.Get("cancelled").empty()) return "facebook login error : cancelled";
    return result.Get("token").empty() ? "facebook login result: empty response." : "";
}

struct AccessToken {
    std::string userId, token;
    using json = JsonFields<&AccessToken::userId, &AccessToken::token>;
};

void SignInWithFacebook(const Answer& answer) {
    // Still valid from an earlier sign-in.
    const std::string known = VendorLibraries::Call(facebook, "getCurrentAccessToken");
    // Also empty if the library is missing. The login call below then runs and its listener
    // reports the error.
    if (!known.empty()) {
        const auto token = JsonHelper::FromJson<AccessToken>(known);
        return answer({.succeeded = true, .accountId = token.userId, .token = token.token});
    }
    // Ignores the event's name, as the contents of the result decide. A missing library is still
    // noticed, because its details have an "error".
    const auto take = [answer](const std::string&, const EventParams& result) {
        const std::string error = FacebookError(result);
        answer(error.empty() ? Success(result) : SignInResult{.error = error});
    };
    VendorLibraries::Call(facebook, "logInWithReadPermissions", {JsonList{"public_profile", "email"}}, take);
}

// Players must also be verified after the sign-in. Their token is the proof.
void SignInWithGameCenter(const Answer& answer) {
    const auto verify = [answer](const std::string& event, const EventParams& player) {
        if (event != signedIn) return answer({.error = player.Get("error")});
        const std::string id = player.Get("userId");
        // The id is copied into the inner listener, because the details of the first event needn't
        // exist any more when the proof arrives.
        VendorLibraries::Call(gameCenter, "verifyUser", {}, [=](const auto& verified, const auto& proof) {
            // This failure has no message, so callers must test `succeeded` and not whether
            // `error` is empty.
            if (verified != signedIn) return answer({});
            answer({.succeeded = true, .accountId = id, .token = proof.Get("token")});
        });
    };
    VendorLibraries::Call(gameCenter, "authenticate", {}, verify);
}

}  // namespace

// The callback may run before this returns: for an unknown channel, for a Facebook token that is
// still valid, or without the library. Names are compared exactly, including case.
void SignInService::SignIn(std::string_view channel, const Answer& answer) {
    if (channel == "googleplay") return SignInWithGooglePlay(answer);
    if (channel == "facebook") return SignInWithFacebook(answer);
    if (channel == "gamecenter") return SignInWithGameCenter(answer);
    answer({.error = "there is no sign-in with " + std::string(channel)});
}

// Other channels, Game Center included, are ignored.
void SignInService::SignOut(std::string_view channel) {
    if (channel == "googleplay") VendorLibraries::Call(googlePlay, "signOut");
    if (channel == "facebook") VendorLibraries::Call(facebook, "logOut");
}

}  // namespace Model
