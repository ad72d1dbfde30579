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

    Engine::Task<> PlayMusic();
    Engine::Task<> InitAccount();
    void AskForChannel();
    void OnSelectLoginChannel(const std::string& channel);
    void ShowAccount();

    Engine::Task<> LogIn();
    Engine::Task<bool> LoginAccountServer();
    Engine::Task<> Enter();
    Engine::Task<> LoginGameServer();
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
