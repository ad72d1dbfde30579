#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Makes what the game keeps of the player and the world, before the game server is asked for it.
class InitSceneStartEvent : public AEvent<> {
public:
    void Run() override;
};

class InitSceneFinishEvent : public AEvent<> {
public:
    void Run() override;
};

}  // namespace Hotfix
