/*
 * Runs the account window: a guest binds his account to a platform, a player switches to another
 * account, or a caller only gets a platform picked. Show(State) decides which part is visible, and
 * both grids draw the same channel list. Outside Pick, a chosen channel goes to RequestThirdLogin,
 * whose answer leads to Bind or Switch. Both ask OwnerOf whether the platform account already has
 * a game account: binding needs a no, switching a yes. These coroutines are static, as the window
 * may be gone before a reply comes.
 */
#include "Hotfix/Login/Windows/UIAccountComponent.h"

#include "Hotfix/Core/Log.h"
#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/VendorLibraries.h"

namespace Hotfix {
namespace {

constexpr auto& channels = ChannelNameDefine::PLATFORM_CHANNELS;

const LoginComponent::Account& Current() { return LoginComponent::Instance().CurrentAccount(); }

// Returns the game account bound to a platform account: "" if none, std::nullopt if there is no reply.
Engine::Task<std::optional<std::string>> OwnerOf(LoginComponent::Account signedIn) {
    auto asked = AccountServerHelper::CheckThirdAccount(signedIn->AccountId);
    // The platform session is closed without waiting for the reply, so it ends whatever the server
    // answers.
    signedIn->Logout();  // its id and token stay valid
    const auto reply = co_await asked;
    if (reply) co_return reply->account();
    ShowSystemTips(LanguageKey::NET_ERROR);
    co_return std::nullopt;
}

}  // namespace

void UIAccountItemComponent::Show(std::string_view channel, const std::string& state, Look look) {
    const bool isGray = look == Look::Gray;
    nameText->SetText(LanguageHelper::Get("channel_" + std::string(channel)));
    icon->SetSprite(mUI().AtlasComponent().GetPlayerSprite(channel));
    text->SetText(state);
    button->SetColor(isGray ? Engine::Color(0.5f, 0.5f, 0.5f) : Engine::Color(0.22f, 0.58f, 0.83f));
    icon->SetColor(isGray ? Engine::Color(1, 1, 1, 0.5f) : Engine::Color(1, 1, 1));
}

void UIAccountComponent::Awake() {
    state = State::Default;
    Say({{"defaultText", LanguageKey::ACCOUNT_DESC},
         {"bindButtonText", LanguageKey::ACCOUNT_BINDING},
         {"changeButtonText", LanguageKey::ACCOUNT_SWITCH}});

    bindGroup = &CreateGroup("bindGrid", &UIAccountComponent::ChooseToBind);
    bindGroup->OnCellRender = [](UIAccountItemComponent& cell, int index) {
        using Look = UIAccountItemComponent::Look;
        const bool isHis = Current()->Channel == channels[index];
        // Gray marks cells whose click ChooseToBind ignores. Once the account isn't a guest's,
        // that is all of them, and the bound one carries the label.
        cell.Show(channels[index], isHis ? LanguageHelper::Get(LanguageKey::ACCOUNT_BOUND) : "",
                  Current()->IsGuest() ? Look::Usual : Look::Gray);
    };
    switchGroup = &CreateGroup("changeGrid", &UIAccountComponent::ChooseToSwitch);
    switchGroup->OnCellRender = [](UIAccountItemComponent& cell, int index) {
        cell.Show(channels[index], "", UIAccountItemComponent::Look::Usual);
    };

    OnClick("backButton", [this] {
        // From Bind or Switch the button leads back to the default page; only there does it close
        // the window.
        if (state == State::Default) return Close();
        Show(State::Default);
    });
    OnClick("bindButton", [this] {
        Show(State::Bind);
        SendRequest(s_account_bind_c2s(), Lock::Screen).Forget();
    });
    OnClick("changeButton", [this] { Show(State::Switch); });
}

ItemGroup<UIAccountItemComponent>& UIAccountComponent::CreateGroup(std::string_view grid,
                                                                   void (UIAccountComponent::*choose)(int)) {
    // Both grids use the same template, and a cell's index is its position in channels.
    auto& group = CreateGroupList<UIAccountItemComponent>(mUI(), Require<SceneObject>(grid),
                                                          Require<SceneObject>("channelTemplate"));
    group.OnCellClick = [this, choose](UIAccountItemComponent&, SceneObject&, int index) {
        (this->*choose)(index);
    };
    return group;
}

void UIAccountComponent::OnShow(const WindowData& data) {
    callback = data.Get<Callback>(0);
    Show(callback ? State::Pick : state);
}

void UIAccountComponent::Show(State newState) {
    state = newState;
    defaultContent->SetActive(state == State::Default);
    bindContent->SetActive(state == State::Bind);
    // Switch and Pick share one grid, and ChooseToSwitch tells them apart by the state.
    changeContent->SetActive(state == State::Switch || state == State::Pick);
    backButton->SetActive(state != State::Pick);
    titleText->SetText(LanguageHelper::Get(state == State::Bind     ? LanguageKey::ACCOUNT_BINDING
                                           : state == State::Switch ? LanguageKey::ACCOUNT_SWITCH
                                                                    : LanguageKey::ACCOUNT));
    constexpr int count = std::size(channels);
    if (state == State::Bind) bindGroup->RefreshGroup(count);
    if (changeContent->IsActive()) switchGroup->RefreshGroup(count);
}

void UIAccountComponent::ChooseToBind(int index) {
    if (!Current()->IsGuest()) return;
    // The platform's answer can come after the window is gone, hence the Ref instead of a plain
    // this.
    LoginComponent::Instance().RequestThirdLogin(
        channels[index], [self = Self(this)](bool succeeded, const Account& signedIn) {
            if (succeeded) return Bind(self, signedIn).Forget();
            ShowSystemTips(LanguageKey::ACCOUNT_BINDING_FAIL);
        });
}

// Ignore further clicks: the server refuses a second binding, and its reply may come first.
Engine::Task<> UIAccountComponent::Bind(Self self, Account signedIn) {
    // exchange returns the old flag: the first call gets false and goes on, a second gets true and
    // leaves. Without a window there is no flag to check.
    if (self && std::exchange(self->isBinding, true)) co_return;
    // BindNow has several early returns. Keeping it apart lets the flag be cleared in one place
    // after any of them.
    co_await BindNow(self, std::move(signedIn));
    if (self) self->isBinding = false;
}

Engine::Task<> UIAccountComponent::BindNow(Self self, Account signedIn) {
    const auto owner = co_await OwnerOf(signedIn);
    if (!Current()->IsGuest()) co_return;  // an earlier click has bound it
    if (!owner) {
        Log::Error("绑定帐号失败!");
        co_return;
    }
    if (!owner->empty()) {
        ShowSystemTips(LanguageKey::ACCOUNT_BINDING_PROMPT_BOUND);
        co_return;
    }
    const auto reply =
        co_await AccountServerHelper::ReqeustAccountBind(signedIn->AccountId, signedIn->Channel);
    // The account may have changed during the wait, so this is checked again before anything is
    // reported or replaced.
    if (!Current()->IsGuest()) co_return;
    // The tip for the code is hidden, because one general message follows for every failure here.
    if (!reply || !NetMsgHelper::VerifiesValidity(reply->code(), NetMsgHelper::Tips::Hidden)) {
        ShowSystemTips(LanguageKey::ACCOUNT_BINDING_FAIL);
        co_return;
    }
    // Only now, with the server's consent, does the signed-in account replace the guest's.
    LoginComponent::Instance().SetCurrentAccount(signedIn);
    if (self) self->bindGroup->RefreshGroup(std::size(channels));
    ShowSystemTips(LanguageKey::ACCOUNT_BINDING_SUCCESS);
    DataCollectHelper::BindAccountEvent(signedIn->AccountId, signedIn->Channel);
}

void UIAccountComponent::ChooseToSwitch(int index) {
    const std::string channel(channels[index]);
    if (state == State::Pick) {
        // Copied before Close, so the call below doesn't rely on the window's own field.
        const Callback pick = callback;
        Close();
        return pick(channel);
    }
    if (!Current()->IsGuest()) return SignInToSwitch(channel);
    // A guest can't return to his account.
    UIComponent::Instance().Show(
        "UIConfirm", UIConfirmData{.content = LanguageHelper::Get(LanguageKey::ACCOUNT_SWITCH_PROMPT),
                                   .callback = [self = Self(this), channel](bool yes) {
                                       // If the window is gone by the time of the answer, nothing
                                       // is switched.
                                       if (yes && self) self->SignInToSwitch(channel);
                                   }});
}

void UIAccountComponent::SignInToSwitch(const std::string& channel) {
    LoginComponent::Instance().RequestThirdLogin(channel, [](bool succeeded, const Account& signedIn) {
        if (succeeded) return Switch(signedIn).Forget();
        // A platform's library shows the error itself.
        if (!Model::VendorLibraries::call) ShowSystemTips(LanguageKey::SYSTEM_OPEN_PROMPT);
    });
}

Engine::Task<> UIAccountComponent::Switch(Account signedIn) {
    const auto owner = co_await OwnerOf(signedIn);
    if (!owner) {
        Log::Error("切换帐号失败!");
        co_return;
    }
    // The opposite of the check in BindNow: without an owner there is no game account to switch
    // to.
    if (owner->empty()) {
        ShowSystemTips(LanguageKey::ACCOUNT_SWITCH_NEW);
        co_return;
    }
    // Signing in to the current account again changes nothing, so the client isn't sent back to
    // the login.
    if (signedIn->Channel == Current()->Channel && signedIn->AccountId == Current()->AccountId) co_return;
    LoginComponent::Instance().SetCurrentAccount(signedIn);
    UIComponent::Instance().Hide("UIAccount");
    // The remembered server was chosen with the old account. With it cleared, GetServerProto goes
    // by the new account's records at the next login.
    ServerListHelper::ClearServerInfo();
    Model::Game::BackToLogin();
}

}  // namespace Hotfix
