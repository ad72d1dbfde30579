#pragma once

namespace Hotfix {

// The game logic's entry. The application hands `Start` to the host, which runs it once a start.
class Init {
public:
    // The services, then the way in.
    static void Start();
    static void StartServices();
    // Into the game; a development build asks for account and server first.
    static void StartLogin();

private:
    static void OnReconnected();
};

}  // namespace Hotfix
