#pragma once

#include "Model/Core/Framework/Registry.h"

namespace Hotfix {

// Everything of the game logic that the framework has to know, folder by folder. The order is the order of
// the calls.
void RegisterLogic(Framework::Registry& registry);

void RegisterRes(Framework::Registry& registry);
void RegisterNet(Framework::Registry& registry);
void RegisterUI(Framework::Registry& registry);
void RegisterAccess(Framework::Registry& registry);
void RegisterWindows(Framework::Registry& registry);
void RegisterUnits(Framework::Registry& registry);
void RegisterPlayer(Framework::Registry& registry);
void RegisterBag(Framework::Registry& registry);
void RegisterHeroes(Framework::Registry& registry);
void RegisterGear(Framework::Registry& registry);
void RegisterStage(Framework::Registry& registry);
void RegisterBattle(Framework::Registry& registry);
void RegisterAdventure(Framework::Registry& registry);
void RegisterModes(Framework::Registry& registry);
void RegisterPveMap(Framework::Registry& registry);
void RegisterLogin(Framework::Registry& registry);
void RegisterLobby(Framework::Registry& registry);
void RegisterShop(Framework::Registry& registry);
void RegisterDraws(Framework::Registry& registry);
void RegisterTurntable(Framework::Registry& registry);
void RegisterTavern(Framework::Registry& registry);
void RegisterMissions(Framework::Registry& registry);
void RegisterActivities(Framework::Registry& registry);
void RegisterSocial(Framework::Registry& registry);
void RegisterGuide(Framework::Registry& registry);
void RegisterGM(Framework::Registry& registry);

}  // namespace Hotfix
