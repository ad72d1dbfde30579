#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/Behaviour.h"

namespace Model {

// The behaviour of the entry scene. Loads the scene "Init".
class Launch final : public Engine::Behaviour {
public:
    void OnStart() override;
};

// The bootstrap: starts the host, then the game logic, and updates both every frame.
class Init final : public Engine::Behaviour {
public:
    void OnStart() override { GameStart().Forget(); }
    void OnFrame() override;
    void OnLateFrame() override;
    void OnQuit() override;

    static Engine::Task<> GameStart();
    // Asks whether to start again, because the game can't continue without content that is missing. The next
    // content update may bring it.
    static Engine::Task<> OfferRestart();
    // Runs the action at the end of OnFrame, in this frame or the next.
    static void SyncAction(std::function<void()> action);

private:
    static void DoSyncActions();
};

}  // namespace Model
