#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class UILoginAgoAccountRecordComponent;

// The login window of development builds. Guests enter any account id and then choose a server. For accounts
// of a platform, the server is selected automatically.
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
    bool isBusy = false;  // a login is running: ignore clicks
};

}  // namespace Hotfix
