#pragma once

namespace Hotfix {

// The game logic's entry. The application hands `Start` to the host, which runs it once a start.
class Init {
public:
    // The services, then the way in.
    static void Start();
    static void StartServices();

private:
    static void StartLogin();
    static void OnReconnected();
};

}  // namespace Hotfix
