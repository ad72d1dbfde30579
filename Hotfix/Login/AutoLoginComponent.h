#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

// Logs the player in automatically when the client starts. The loading window shows the progress. If a step
// fails, the player is told, and it is retried when he has confirmed.
class AutoLoginComponent : public Component {
public:
    // False while this login's loading window is visible: no other one may be shown then.
    inline static auto& LoadingFinish = UIHelper::MayShowLoading;

    void Awake();
    void Dispose() override;

private:
    Engine::Task<> StartLogin();
    // Returns the game server to log in to. On failure, tells the player and retries.
    static Engine::Task<ServerListProto> LoginAccountServer();
    static Engine::Task<bool> LoginGameServer(ServerListProto server);
    static Engine::Task<> WaitConfirm(int contentKey);
};

// Called when the first screen is ready. Closes the loading window.
class AutoLoginFinishEvent : public AEvent<> {
public:
    void Run() override;

private:
    static Engine::Task<> FinishLoading();
};

}  // namespace Hotfix
