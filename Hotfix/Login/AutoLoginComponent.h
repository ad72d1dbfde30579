#pragma once

#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

// Takes a player from the start of the client into the game without asking anything, while the loading window
// tells how far it is. What fails is said, and tried again when the player has answered.
class AutoLoginComponent : public Component {
public:
    // False while the loading window of this login is up. Others show their own only after it.
    inline static auto& LoadingFinish = UIHelper::MayShowLoading;

    void Awake();
    void Dispose() override;

private:
    Engine::Task<> StartLogin();
    // The game server to log in to; asks the player and tries again until there is one.
    static Engine::Task<ServerListProto> LoginAccountServer();
    static Engine::Task<bool> LoginGameServer(ServerListProto server);
    static Engine::Task<> WaitConfirm(int contentKey);
};

// The first screen stands: takes the loading window away.
class AutoLoginFinishEvent : public AEvent<> {
public:
    void Run() override;

private:
    static Engine::Task<> FinishLoading();
};

}  // namespace Hotfix
