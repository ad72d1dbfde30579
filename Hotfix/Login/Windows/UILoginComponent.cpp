/*
 * Takes the player from an unknown account to a running game. Awake starts InitAccount, which
 * leads to ShowAccount directly or after a channel has been chosen and signed in with. ShowAccount
 * then picks one of two panels: a developer's guest types an id and goes through LogIn to the
 * server panel, others start there. Enter continues from the server panel into the game. The
 * chosen server is kept in serverProto, and isBusy stops a second login from starting while one is
 * waiting.
 */
#include "Hotfix/Login/Windows/UILoginComponent.h"

#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/Windows/UIAccountComponent.h"
#include "Hotfix/Login/Windows/UILoginAgoAccountRecordComponent.h"
#include "Hotfix/Login/Windows/UIServerComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Define.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"
#include "Model/UI/MonoBaseTouch.h"

namespace Hotfix {
namespace {

constexpr int twoFrames = 2 * GameDefine::FRAME_TIME_MS;

// Refers to the account that LoginComponent holds, so LogIn changes the shared one when it writes
// the id through it.
const LoginComponent::Account& CurrentAccount() { return LoginComponent::Instance().CurrentAccount(); }

// Both conditions matter: in other builds, a guest gets a server automatically, like a platform
// account.
bool IsDeveloperGuest() { return Model::Define::IsDebug() && CurrentAccount()->IsGuest(); }

// Not a member function: the first scene closes all windows, and this coroutine must continue.
Engine::Task<> EnterGame(ServerListProto server) {
    auto& host = Model::Game::EventSystem();
    host.Run(Model::EventIdType::ConnectingBegin);
    co_await LoginHelper::PrepareScene();
    host.Run(Model::EventIdType::ConnectingEnd);
    const bool succeeded = co_await LoginHelper::Login(std::move(server));
    if (!succeeded) co_return;
    UIComponent::Instance().Hide("UILogin");
    host.Run(Model::EventIdType::LoadingFinish);
}

// Sets a flag of the window while a coroutine exists, even if it is destroyed during a wait.
class Busy {
public:
    Busy(Ref<UILoginComponent> window, bool& flag) : window(window), flag(flag) { flag = true; }
    ~Busy() {
        // The flag is a member of the window, so it may be written only while the window exists.
        if (window) flag = false;
    }
    // A copy would clear the flag at its own end, while the coroutine is still running.
    Busy(const Busy&) = delete;

private:
    Ref<UILoginComponent> window;
    bool& flag;
};

}  // namespace

void UILoginComponent::Awake() {
    Say({{"loginBtnText", LanguageKey::LOGIN},
         {"enterBtnText", LanguageKey::START},
         {"noticeBtnText", LanguageKey::BTN_NOTICE}});
    serverNameText->SetText("");

    // Ignore clicks while a login is running.
    OnClick("LoginBtn", [this] {
        if (!isBusy) LogIn().Forget();
    });
    OnClick("enterBtn", [this] {
        if (!isBusy) Enter().Forget();
    });
    OnClick("serverBtn", [this] {
        // This window may be gone by the time a server is chosen, so the callback checks its
        // reference first.
        UIComponent::Instance().Show(
            "UIServer", UIServerComponent::Callback([self = Self(this)](const ServerListProto& server) {
                if (self) self->OnServerChange(server);
            }));
    });
    OnClick("noticeBtn", [] { ShowNotice().Forget(); });
    if (Model::Define::IsDebug()) {
        account->Owner().GetOrAdd<Model::MonoBaseTouch>().OnHandlePointerClick =
            [this](const Engine::PointerEvent&) { ShowAgoAccounts(); };
        // The list is created by the first click on the field, so there may be none to hide yet.
        account->onChanged.Add([this](const std::string&) {
            if (aUiLoginAgoAccountRecord) aUiLoginAgoAccountRecord->HideAgoAccount();
        });
    }
    // Neither panel is shown until the account is known; ShowAccount then shows one.
    loginContent->SetActive(false);
    serverContent->SetActive(false);
    InitAccount().Forget();
}

void UILoginComponent::OnShow(const WindowData&) { PlayMusic().Forget(); }

Engine::Task<> UILoginComponent::PlayMusic() {
    co_await TimeHelper::Timer().WaitAsync(twoFrames, Lifetime());
    BGMComponent::Instance().PlayMainMusic();
}

Engine::Task<> UILoginComponent::InitAccount() {
    co_await TimeHelper::Timer().WaitAsync(twoFrames, Lifetime());
    const bool isGood = co_await LoginComponent::Instance().InitAccount();
    // A guest may continue even if the initialisation reports a failure. Only other accounts must
    // then choose a channel.
    if (isGood || CurrentAccount()->IsGuest()) {
        ShowAccount();
    } else {
        AskForChannel();
    }
}

void UILoginComponent::AskForChannel() {
    UIComponent::Instance().Show(
        "UIAccount", UIAccountComponent::Callback([self = Self(this)](const std::string& channel) {
            if (self) self->OnSelectLoginChannel(channel);
        }));
}

void UILoginComponent::OnSelectLoginChannel(const std::string& channel) {
    LoginComponent::Instance().RequestThirdLogin(
        channel, [self = Self(this)](bool succeeded, LoginComponent::Account signedIn) {
            if (!self) return;
            // A failed sign-in asks for a channel again, so the player can try another one.
            if (!succeeded) return self->AskForChannel();
            // Must come before ShowAccount, which reads the current account to fill the field and
            // pick the panel.
            LoginComponent::Instance().SetCurrentAccount(std::move(signedIn));
            self->ShowAccount();
        });
}

// A guest in a debug build sees the login panel, and the server button is ready for when LogIn
// shows the other panel. Everyone else sees the server panel without that button, because Enter
// chooses the server for them.
void UILoginComponent::ShowAccount() {
    account->SetText(CurrentAccount()->AccountId);
    const bool choosesAccount = IsDeveloperGuest();
    loginContent->SetActive(choosesAccount);
    serverContent->SetActive(!choosesAccount);
    serverBtn->SetActive(choosesAccount);
}

Engine::Task<> UILoginComponent::LogIn() {
    const std::string id = account->GetText();
    // Blank input ends here, before anything is saved or isBusy is set.
    if (InputFieldHelper::Trimmed(id).empty()) {
        ShowSystemTips(LanguageKey::ACCOUNT_NULL_NOTICE);
        co_return;
    }
    const Busy busy(this, isBusy);
    // The id is stored before the server is requested, so it is kept even if that fails.
    CurrentAccount()->AccountId = id;
    PlayerPrefsHelper::SetString(PlayerPrefsDefine::ACCOUNT, id);
    PlayerPrefsHelper::Save();
    if (aUiLoginAgoAccountRecord) PastAccounts::SaveAccount(id);  // only for developers who use the list
    const bool succeeded = co_await LoginAccountServer();
    if (!succeeded) co_return;
    loginContent->SetActive(false);
    serverContent->SetActive(true);
}

// The result is copied into serverProto at once, so later steps don't depend on the returned
// pointer.
Engine::Task<bool> UILoginComponent::LoginAccountServer() {
    const ServerListProto* const server = co_await LoginHelper::ChooseServer(nullptr);
    if (!server) co_return false;
    OnServerChange(*server);
    co_return true;
}

Engine::Task<> UILoginComponent::Enter() {
    const Busy busy(this, isBusy);
    // A developer's guest already has a server from LogIn and may have changed it with the server
    // button. Choosing again would overwrite that.
    if (!IsDeveloperGuest()) {
        const bool succeeded = co_await LoginAccountServer();
        if (!succeeded) co_return;
    }
    co_await LoginGameServer();
}

Engine::Task<> UILoginComponent::LoginGameServer() {
    if (!serverProto) {
        ShowSystemTips(LanguageKey::SERVER_NULL_ERROR);
        co_return;
    }
    // EnterGame can outlive this window and its serverProto, so it gets a copy of its own.
    ServerListProto server = *serverProto;
    if (server.IsOpen == 0) {
        ShowSystemTips(LanguageKey::SERVER_MATINTENANCE_NOTICE);
        co_return;
    }
    co_await EnterGame(std::move(server));
}

// Automatic and manual choices both end here, which keeps the displayed name and the server to
// enter in step.
void UILoginComponent::OnServerChange(const ServerListProto& server) {
    serverProto = server;
    serverNameText->SetText(ServerListHelper::GetServerName(&server));
}

Engine::Task<> UILoginComponent::ShowNotice() {
    const auto notice = co_await AccountServerHelper::GetNotice();
    // Being static, this coroutine holds no window and has to look it up by name after the wait.
    if (!UIComponent::Instance().Get("UILogin")) co_return;  // he has logged in by now
    if (notice) {
        UIComponent::Instance().Show("UINotice", notice->content());
    } else {
        ShowSystemTips(LanguageKey::GET_NOTICE_ERROR);
    }
    UIComponent::Instance().HideLoadingTransfer();
}

void UILoginComponent::ShowAgoAccounts() {
    SceneObject& field = account->Owner();
    // The list is created once and then reused by later clicks.
    if (!aUiLoginAgoAccountRecord) {
        aUiLoginAgoAccountRecord = &CreateSubUI("UILoginAgoAccountRecord", field.Parent())
                                        .AddUIComponent<UILoginAgoAccountRecordComponent>();
        aUiLoginAgoAccountRecord->EventOnClickAccountItem = [this](const std::string& id) {
            account->SetText(id);
        };
        // A field at y = 100 puts the list at 100 - 33 - 103 = -36. Both have the same parent, so
        // local positions can be compared.
        const float below = field.transform.LocalPosition().y - 33 - 103;
        aUiLoginAgoAccountRecord->mUI().RootObject->transform.SetLocalPosition({0, below, 0});
    }
    aUiLoginAgoAccountRecord->ShowAgoAccount(account->GetText());
}

}  // namespace Hotfix
