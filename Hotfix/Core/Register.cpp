#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterLogic(Framework::Registry& registry) {
    RegisterRes(registry);
    RegisterNet(registry);
    RegisterUI(registry);
    RegisterHeroes(registry);
    RegisterAdventure(registry);
    RegisterBattle(registry);
    RegisterLogin(registry);
    RegisterProfile(registry);
    RegisterLobby(registry);
}

}  // namespace Hotfix
