#pragma once

#include "Hotfix/Login/AccountServerHelper.h"

namespace Hotfix {

class login_s2c;

// From the chosen game server to a player who can play.
class LoginHelper {
public:
    // Signs the current account in at the account server, which calls `onSignedIn`, and finds the game server
    // that suits it; none when that failed, and the log says why.
    static Engine::Task<const ServerListProto*> ChooseServer(std::function<void()> onSignedIn);
    // Waits until what the game keeps of player and world stands.
    static Engine::Task<> PrepareScene();
    // Signs in and loads what the player has. False when the server refuses or a load fails; the player was
    // told why, and it can be tried again.
    static Engine::Task<bool> Login(ServerListProto server);

    // The game begins where the player's heroes walk. Tests of other things begin in the lobby, which is there
    // at once.
    inline static bool StartsInLobby = false;

private:
    static Engine::Task<bool> LoadAll(std::shared_ptr<const login_s2c> login, ServerListProto server);
    static void Remember(const ServerListProto& server);
    // What follows the login: the first screen, the server's time, the customer support.
    static void AfterLogin();
    static std::string DescribeDevice();
};

}  // namespace Hotfix
