#pragma once

#include "Model/Core/Framework/Registry.h"

namespace Hotfix {

// Everything of the game logic that the framework has to know, folder by folder. The order is the order of
// the calls.
void RegisterLogic(Framework::Registry& registry);

void RegisterRes(Framework::Registry& registry);
void RegisterLogin(Framework::Registry& registry);
void RegisterLobby(Framework::Registry& registry);
void RegisterNet(Framework::Registry& registry);
void RegisterUI(Framework::Registry& registry);
void RegisterHeroes(Framework::Registry& registry);
void RegisterAdventure(Framework::Registry& registry);
void RegisterBattle(Framework::Registry& registry);
void RegisterProfile(Framework::Registry& registry);

}  // namespace Hotfix
