#pragma once

namespace Hotfix {

// The game logic's entry point. The application passes `Start` to the host, which calls it on each start.
class Init {
public:
    // Starts the services, then the login. If that throws, the host asks the player whether to start again.
    static void Start();
    static void StartServices();
    // Logs in automatically. In development builds, opens the login window instead.
    static void StartLogin();

private:
    static void OnReconnected();
};

}  // namespace Hotfix
