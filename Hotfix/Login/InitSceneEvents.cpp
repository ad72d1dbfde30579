/*
 * Adds the scene's components one after another, then announces InitSceneFinish. The other event's
 * handler only sets the flag that Game::InitSceneFinished gives access to.
 */
#include "Hotfix/Login/InitSceneEvents.h"

#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Res/ShaderManager.h"
#include "Hotfix/Units/NumericWatcherComponent.h"

namespace Hotfix {

void InitSceneStartEvent::Run() {
    auto& scene = Game::Scene();
    scene.AddComponent<NumericWatcherComponent>();
    scene.AddComponent<MessageDispatherComponent>();
    scene.AddComponent<LevelManagerComponent>();
    scene.AddComponent<RoleComponent>();
    scene.AddComponent<TeamManagerComponent>();
    // Not awaited: InitSceneFinish can be raised before the shaders are ready.
    ShaderManager::InitShaders().Forget();
    Game::EventSystem().Run(EventIdType::InitSceneFinish);
}

void InitSceneFinishEvent::Run() { Game::InitSceneFinished() = true; }

}  // namespace Hotfix
