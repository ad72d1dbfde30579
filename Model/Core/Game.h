#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// The game logic, seen from the host: an entry that the application hands over, and the callbacks that the
// logic's start stores here.
class Hotfix {
public:
    using Action = std::function<void()>;
    // Set by the application before the start.
    inline static Action entry;

    // Runs the logic's start.
    void GotoHotfix() const;

    Action Update, LateUpdate, OnApplicationQuit, OnReconnect;
};

// The roots of the host layer. Each is made when it is first read, and dropped by Close.
class Game {
public:
    static Model::Scene& Scene();
    static Model::EventSystem& EventSystem();
    static Model::ObjectPool& ObjectPool();
    static Model::Hotfix& Hotfix();
    // What the host layer tells the framework, and every other part that asks for its kind of entry.
    static const Framework::Registry& Registry();

    // What an application adds to the layer's own entries; the practice world and the tests do.
    inline static std::vector<std::function<void(Framework::Registry&)>> additions;

    // The logic layer's quit callback, then Close.
    static void ClearGame();
    static void Close();
    static void Quit();
    // Restarts the client at its login, after the current frame: whoever asks may be in the middle of a pass
    // over components that the restart takes away.
    static void BackToLogin();

private:
    struct Roots;
    static Roots& Get();
};

}  // namespace Model
