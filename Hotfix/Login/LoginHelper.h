#pragma once

#include "Hotfix/Login/AccountServerHelper.h"

namespace Hotfix {

class login_s2c;

// The steps of a login, from the account server to the first screen.
class LoginHelper {
public:
    // Signs in at the account server, calls `onSignedIn`, and selects a game server for the player. Returns
    // null if a step fails; the log says why.
    static Engine::Task<const ServerListProto*> ChooseServer(std::function<void()> onSignedIn);
    // Creates the components that hold the player's data, and waits until they are ready.
    static Engine::Task<> PrepareScene();
    // Logs in to the game server and loads the player's data. Returns false if the server doesn't allow it; the
    // player has been told why, and it can be retried. Throws if content is missing.
    static Engine::Task<bool> Login(ServerListProto server);

    // Set by tests: start in the lobby, which loads faster than the level where the player's heroes walk.
    inline static bool StartsInLobby = false;

private:
    static Engine::Task<bool> LoadAll(std::shared_ptr<const login_s2c> login, ServerListProto server);
    static void Remember(const ServerListProto& server);
    // Opens the first screen, and starts time synchronization and customer support.
    static void AfterLogin();
    static std::string DescribeDevice();
};

}  // namespace Hotfix
