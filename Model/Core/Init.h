#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/Behaviour.h"

namespace Model {

// The entry scene's behaviour: it goes on to the scene "Init".
class Launch final : public Engine::Behaviour {
public:
    void OnStart() override;
};

// The bootstrap: starts the host and then the game logic, and drives both in every frame.
class Init final : public Engine::Behaviour {
public:
    void OnStart() override { GameStart().Forget(); }
    void OnFrame() override;
    void OnLateFrame() override;
    void OnQuit() override;

    static Engine::Task<> GameStart();
    // Runs the action at the end of this frame's or the next frame's routine.
    static void SyncAction(std::function<void()> action);

private:
    static void DoSyncActions();
};

}  // namespace Model
