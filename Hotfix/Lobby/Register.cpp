/*
 * Adds two events and the four windows of the lobby to the registry, with the options of each
 * window. The quick bar and the top bar, which two of the windows name under `with`, are
 * registered here as windows of their own.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Lobby/UILevelChooseComponent.h"
#include "Hotfix/Lobby/UILobbyComponent.h"
#include "Hotfix/Lobby/UILobbyTopComponent.h"
#include "Hotfix/Lobby/UIQuickBarComponent.h"
#include "Hotfix/Lobby/UiLobbyMoveAnimComponent.h"

namespace Hotfix {

void RegisterLobby(Registry& registry) {
    registry.Add<IdleEvent>(EventIdType::IDLE_REFRESH);
    registry.Add<ChangeBossIdleLevelEvent>(EventIdType::CHANGE_BOSSCHALLENGE_IDLE_LEVEL);

    // OnAsyncLoad of this window does its work at steps 1 and 2, so `asyncSteps` has to cover
    // both.
    AddWindow<UILevelChooseComponent>(registry, {.covers = Covers::Windows,
                                                 .opens = Opens::WithAnimator,
                                                 .blackBg = false,
                                                 .asyncSteps = 2,
                                                 .with = {"UIQuickBar", "UILobbyTop", "UISceneName"}});
    AddWindow<UILobbyComponent>(
        registry,
        {.covers = Covers::World, .blackBg = false, .asyncSteps = 2, .with = {"UIQuickBar", "UILobbyTop"}});
    AddWindow<UILobbyTopComponent>(registry, {.asyncSteps = 4});
    AddWindow<UIQuickBarComponent>(registry, {.blackBg = false});
}

}  // namespace Hotfix
