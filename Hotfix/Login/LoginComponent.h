#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

struct ChannelNameDefine {
    static constexpr std::string_view CHANNEL_GUEST = "guest";
    static constexpr std::string_view CHANNEL_APPLE = "gamecenter";
    static constexpr std::string_view CHANNEL_GOOGLE = "googleplay";
    static constexpr std::string_view CHANNEL_FACEBOOK = "facebook";
    // Offered by the account window for binding and switching.
    static constexpr std::string_view PLATFORM_CHANNELS[] = {CHANNEL_GOOGLE, CHANNEL_FACEBOOK};
};

// An account at the account server. Guests have an id that is generated once on the device; all others are
// signed in by their platform.
class AccountComponent {
public:
    using Answer = std::function<void(bool succeeded)>;

    // An unknown channel gives a guest account.
    explicit AccountComponent(std::string_view channel);

    std::string Channel;
    std::string AccountId;
    std::string Token;  // what the account server checks: a platform's token, or the guests' password

    // Signs in and sets the id and the token: immediately for guests and in editor mode. Otherwise the
    // platform asks the player, and `answer` must keep this account alive.
    void Login(Answer answer);
    void Logout() const;
    bool IsGuest() const { return Channel == ChannelNameDefine::CHANNEL_GUEST; }
};

// Holds the account that the client logs in with, and saves it for the next start.
class LoginComponent : public Component, public Singleton<LoginComponent> {
public:
    using Account = std::shared_ptr<AccountComponent>;
    using Answer = std::function<void(bool succeeded, Account account)>;

    // Returns null before InitAccount.
    const Account& CurrentAccount() const { return currentAccount; }
    void SetCurrentAccount(Account account);
    void ClearAccount() { currentAccount = nullptr; }
    // Loads the saved account, or creates a guest. Returns false if it couldn't be signed in.
    Engine::Task<bool> InitAccount();
    // Replaces the platform's token, which may expire within hours. Returns false on failure and for guests.
    Engine::Task<bool> RenewToken() const;
    // Signs in an account of that channel. It doesn't become the current account.
    void RequestThirdLogin(std::string_view channel, Answer answer) const;

    static Account GetLocalAccount();
    static void SaveLocalAccount(const AccountComponent& account);
    // Returns the guest id of this installation.
    static std::string GetAutoLoginAccount();

private:
    Account currentAccount;
};

}  // namespace Hotfix
