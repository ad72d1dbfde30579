#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Creates the components that hold the player's data, before it is requested from the game server.
class InitSceneStartEvent : public AEvent<> {
public:
    void Run() override;
};

class InitSceneFinishEvent : public AEvent<> {
public:
    void Run() override;
};

}  // namespace Hotfix
