/*
 * Fills a registry by calling the register function of each feature in turn. Game does this once,
 * when it first builds its registry, and applies its additions afterwards. A feature whose
 * function isn't called here stays unknown to whatever reads the registry.
 */
#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterLogic(Framework::Registry& registry) {
    RegisterRes(registry);
    RegisterNet(registry);
    RegisterUI(registry);
    RegisterAccess(registry);
    RegisterWindows(registry);
    RegisterUnits(registry);
    RegisterPlayer(registry);
    RegisterBag(registry);
    RegisterHeroes(registry);
    RegisterGear(registry);
    RegisterStage(registry);
    RegisterBattle(registry);
    RegisterAdventure(registry);
    RegisterModes(registry);
    RegisterPveMap(registry);
    RegisterLogin(registry);
    RegisterLobby(registry);
    RegisterShop(registry);
    RegisterDraws(registry);
    RegisterTurntable(registry);
    RegisterTavern(registry);
    RegisterMissions(registry);
    RegisterActivities(registry);
    RegisterSocial(registry);
    RegisterGuide(registry);
    RegisterGM(registry);
}

}  // namespace Hotfix
