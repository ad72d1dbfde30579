#pragma once

namespace Hotfix {

// The game logic's entry. The application hands `Start` to the host, which runs it once a start.
class Init {
public:
    static void Start();

private:
    static void OnReconnected();
};

}  // namespace Hotfix
