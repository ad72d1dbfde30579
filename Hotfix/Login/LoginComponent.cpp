/*
 * Turns the saved settings into the current account and signs it in if it has no id. Guests, and
 * every channel in editor mode, get an id derived from the installation's guest id, and the shared
 * password; otherwise the platform is asked. Login reports through a callback, which SignIn turns
 * into an awaitable result. InitAccount or SetCurrentAccount must run before RenewToken, which
 * uses the current account without checking it for null.
 */
#include "Hotfix/Login/LoginComponent.h"

#include "Engine/Async/Completion.h"
#include "Engine/Core/Application.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/Define.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/Core/Log.h"
#include "Model/Sdk/SignInService.h"

namespace Hotfix {
namespace {

// All guests share this password: only their ids differ. It comes from the application's configuration.
std::string GuestPassword() {
    const std::string& password = Model::GlobalConfigComponent::Instance().GlobalProto().guestPassword;
    if (password.empty()) throw std::runtime_error("the application's configuration has no 'guestPassword'");
    return password;
}

}  // namespace

AccountComponent::AccountComponent(std::string_view channel) : Channel(ChannelNameDefine::CHANNEL_GUEST) {
    // An empty or unknown name matches none of these, so the account stays a guest.
    for (const auto platform : {ChannelNameDefine::CHANNEL_FACEBOOK, ChannelNameDefine::CHANNEL_APPLE,
                                ChannelNameDefine::CHANNEL_GOOGLE}) {
        if (channel == platform) Channel = platform;
    }
    if (IsGuest()) Token = GuestPassword();
}

void AccountComponent::Login(Answer answer) {
    if (IsGuest() || Model::Define::IsEditorMode()) {
        const std::string guest = LoginComponent::GetAutoLoginAccount();
        // With the guest id "ab12", Google gives "ab12_google", Facebook "ab12_facebook" and a
        // guest plain "ab12". Google's suffix differs from its channel name, so unifying them
        // would change its ids in editor mode.
        AccountId = Channel == ChannelNameDefine::CHANNEL_GOOGLE ? guest + "_google"
                    : IsGuest()                                  ? guest
                                                                 : guest + "_" + Channel;
        Token = GuestPassword();
        if (answer) answer(true);
        return;
    }
    Model::SignInService::SignIn(Channel, [this, answer](const Model::SignInResult& result) {
        if (result.succeeded) {
            AccountId = result.accountId;
            Token = result.token;
        } else if (Channel == ChannelNameDefine::CHANNEL_APPLE && !result.error.empty()) {
            // Only Apple's errors are shown to the player; those of other channels, and empty
            // ones, just go to the log.
            ShowSystemTips(result.error);
        } else {
            Model::Log::Info(result.error);
        }
        if (answer) answer(result.succeeded);
    });
}

void AccountComponent::Logout() const {
    if (!IsGuest()) Model::SignInService::SignOut(Channel);
}

std::string LoginComponent::GetAutoLoginAccount() {
    std::string account = PlayerPrefsHelper::GetString(PlayerPrefsDefine::ACCOUNT);
    if (account.empty()) {
        // A new player may have started the client twice. Both must use the same account, since the settings
        // keep only one.
        account = Engine::Application::Current().settings.Stored().GetString(PlayerPrefsDefine::ACCOUNT);
        if (account.empty()) account = Model::DeviceHelper::GetMyUID();
        PlayerPrefsHelper::SetString(PlayerPrefsDefine::ACCOUNT, account);
    }
    PlayerPrefsHelper::Save();
    return account;
}

LoginComponent::Account LoginComponent::GetLocalAccount() {
    const std::string channel = PlayerPrefsHelper::GetString(PlayerPrefsDefine::LOGIN_CHANNEL);
    auto account = std::make_shared<AccountComponent>(channel);
    if (channel.empty()) {
        // No saved channel makes this a guest, whose token the constructor has already set, so the
        // account is complete and can be saved.
        account->AccountId = GetAutoLoginAccount();
        SaveLocalAccount(*account);
    } else {
        account->AccountId = PlayerPrefsHelper::GetString(PlayerPrefsDefine::ACCOUNT);
        // A guest without a saved token keeps the password from the constructor.
        account->Token = PlayerPrefsHelper::GetString(PlayerPrefsDefine::TOKEN, account->Token);
    }
    return account;
}

void LoginComponent::SaveLocalAccount(const AccountComponent& account) {
    PlayerPrefsHelper::SetString(PlayerPrefsDefine::LOGIN_CHANNEL, account.Channel);
    PlayerPrefsHelper::SetString(PlayerPrefsDefine::ACCOUNT, account.AccountId);
    PlayerPrefsHelper::SetString(PlayerPrefsDefine::TOKEN, account.Token);
    PlayerPrefsHelper::Save();
}

void LoginComponent::SetCurrentAccount(Account account) {
    currentAccount = std::move(account);
    SaveLocalAccount(*currentAccount);
}

namespace {

// Holding the account by value keeps it alive in the coroutine until the platform answers, as
// Login itself captures only a bare pointer.
Engine::Task<bool> SignIn(LoginComponent::Account account) {
    co_return co_await Engine::Answer<bool>([&](auto answer) { account->Login(std::move(answer)); });
}

}  // namespace

Engine::Task<bool> LoginComponent::InitAccount() {
    currentAccount = GetLocalAccount();
    // A saved id is enough: the token isn't checked here and may have expired.
    if (!currentAccount->AccountId.empty()) co_return true;
    co_return co_await SignIn(currentAccount);
}

Engine::Task<bool> LoginComponent::RenewToken() const {
    // A copy, because the current account may be replaced or cleared while the platform is asked.
    const Account account = currentAccount;
    if (account->IsGuest()) co_return false;
    account->Logout();  // the platform may have cached the rejected token
    const bool succeeded = co_await SignIn(account);
    if (succeeded) SaveLocalAccount(*account);
    co_return succeeded;
}

void LoginComponent::RequestThirdLogin(std::string_view channel, Answer answer) const {
    if (currentAccount) currentAccount->Logout();
    const auto account = std::make_shared<AccountComponent>(channel);
    // The callback owns the account, since nothing else here holds it after the return. It is
    // passed on unsaved, leaving the caller to decide about SetCurrentAccount.
    account->Login([account, answer = std::move(answer)](bool succeeded) { answer(succeeded, account); });
}

}  // namespace Hotfix
