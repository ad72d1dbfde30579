#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

struct ChannelNameDefine {
    static constexpr std::string_view CHANNEL_GUEST = "guest";
    static constexpr std::string_view CHANNEL_APPLE = "gamecenter";
    static constexpr std::string_view CHANNEL_GOOGLE = "googleplay";
    static constexpr std::string_view CHANNEL_FACEBOOK = "facebook";
    // Those that the account window offers for binding and switching.
    static constexpr std::string_view PLATFORM_CHANNELS[] = {CHANNEL_GOOGLE, CHANNEL_FACEBOOK};
};

// Who signs in at the account server. A guest is known by an id that the device makes up once; the others are
// signed in by their platform.
class AccountComponent {
public:
    using Answer = std::function<void(bool succeeded)>;

    // An unknown channel is a guest.
    explicit AccountComponent(std::string_view channel);

    std::string Channel;
    std::string AccountId;
    std::string Token;  // what the account server checks: a platform's token, or the guests' password

    // Fills in id and token. In the editor no platform is asked; elsewhere the answer takes as long as the
    // player, and has to keep this account alive.
    void Login(Answer answer);
    void Logout() const;
    bool IsGuest() const { return Channel == ChannelNameDefine::CHANNEL_GUEST; }
};

// Holds the account that the client logs in with, and keeps it for the next start.
class LoginComponent : public Component, public Singleton<LoginComponent> {
public:
    using Account = std::shared_ptr<AccountComponent>;
    using Answer = std::function<void(bool succeeded, Account account)>;

    // None before InitAccount.
    const Account& CurrentAccount() const { return currentAccount; }
    void SetCurrentAccount(Account account);
    void ClearAccount() { currentAccount = nullptr; }
    // Loads the account of the last start, or makes a guest; whether it is good to log in with.
    Engine::Task<bool> InitAccount();
    // Platforms' tokens run out, often within hours: gets another one. False for a guest, who has none.
    Engine::Task<bool> RenewToken() const;
    // Signs in somebody of that channel. Whoever asked decides whether he becomes the current account.
    void RequestThirdLogin(std::string_view channel, Answer answer) const;

    static Account GetLocalAccount();
    static void SaveLocalAccount(const AccountComponent& account);
    // The guest of this installation.
    static std::string GetAutoLoginAccount();

private:
    Account currentAccount;
};

}  // namespace Hotfix
