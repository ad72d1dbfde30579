#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// The host's interface to the game logic: the entry point, which the application sets, and the callbacks,
// which the game logic sets when it starts.
class Hotfix {
public:
    using Action = std::function<void()>;
    // Set by the application before the start.
    inline static Action entry;

    // Starts the game logic. Throws std::logic_error if there is no entry point.
    void GotoHotfix() const;

    Action Update, LateUpdate, OnApplicationQuit, OnReconnect;
};

// The roots of the host layer. Each is created on first use and destroyed by Close.
class Game {
public:
    static Model::Scene& Scene();
    static Model::EventSystem& EventSystem();
    static Model::ObjectPool& ObjectPool();
    static Model::Hotfix& Hotfix();
    // All hooks, event handlers and window types of the host layer and the application.
    static const Framework::Registry& Registry();

    // Registers more of them after the host's own. Used by the practice world and by tests.
    inline static std::vector<std::function<void(Framework::Registry&)>> additions;

    // Calls the game logic's quit callback, then Close.
    static void ClearGame();
    static void Close();
    static void Quit();
    // Restarts the client at its login, after the current frame: the caller may be iterating over components
    // that the restart disposes.
    static void BackToLogin();

private:
    struct Roots;
    static Roots& Get();
};

}  // namespace Model
