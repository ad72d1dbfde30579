#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class UILoginAgoAccountRecordComponent;

// The way into development builds: any account, and any of the servers. A guest names his account first and
// chooses the server then; somebody whom a platform signed in goes where the account server leads him.
class UILoginComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override;

private:
    using Self = Ref<UILoginComponent>;

    static Engine::Task<> PlayMusic(Self self);
    static Engine::Task<> InitAccount(Self self);
    void AskForChannel();
    void OnSelectLoginChannel(const std::string& channel);
    void ShowAccount();

    static Engine::Task<> LogIn(Self self);
    static Engine::Task<bool> LoginAccountServer(Self self);
    static Engine::Task<> Enter(Self self);
    static Engine::Task<> LoginGameServer(Self self);
    static Engine::Task<> ShowNotice();
    void OnServerChange(const ServerListProto& server);
    void ShowAgoAccounts();

    Part<SceneObject> loginContent = Require("loginContent"), serverContent = Require("serverContent");
    Part<Engine::TextInput> account = Require("Account");
    Part<SceneObject> serverBtn = Require("serverBtn");
    Part<Text> serverNameText = Require("serverNameText");
    std::optional<ServerListProto> serverProto;  // the chosen one
    Ref<UILoginAgoAccountRecordComponent> aUiLoginAgoAccountRecord;
    bool isBusy = false;  // with a login: further touches wait for its end
};

}  // namespace Hotfix
