#include "Hotfix/Core/Register.h"
#include "Hotfix/Lobby/UILobbyComponent.h"
#include "Hotfix/Lobby/UILobbyTopComponent.h"
#include "Hotfix/Lobby/UIQuickBarComponent.h"
#include "Hotfix/Lobby/UITopInformationComponent.h"
#include "Hotfix/Lobby/UiLobbyMoveAnimComponent.h"

namespace Hotfix {

void RegisterLobby(Registry& registry) {
    AddWindow<UILobbyComponent>(
        registry,
        {.covers = Covers::World, .blackBg = false, .asyncSteps = 2, .with = {"UIQuickBar", "UILobbyTop"}});
    AddWindow<UILobbyTopComponent>(registry, {.asyncSteps = 4});
    AddWindow<UIQuickBarComponent>(registry, {.blackBg = false});
    AddWindow<UITopInformationComponent>(registry, {.blackBg = false});
}

}  // namespace Hotfix
