#include "Hotfix/Adventure/VorrimComponent.h"

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void StartVorrimEvent::Run(int levelId, int /*levelType*/) {
    auto* const windows = UIComponent::InstanceOrNone();
    if (!windows) return;  // the rules run without a picture too
    windows->HideAll();
    Game::EventSystem().Run(EventIdType::EndVorrim);
    Game::Scene().AddComponent<VorrimComponent>(levelId);
    Game::EventSystem().Run(EventIdType::SET_AUTO_EXPLORE, MainLevelComponent::Instance().IsIdle());
}

void EndVorrim_Event::Run() { Game::Scene().RemoveComponent<VorrimComponent>(); }

void Vorrim_Event::Run(bool isAutoExplore) {
    if (isAutoExplore) {
        UIComponent::Instance().Show("UILevelChoose");
        Game::EventSystem().Run(EventIdType::LOAD_IDLE_SCENE_FINISH);
    } else {
        UIComponent::Instance().Show("UIStartVorrim", MainLevelComponent::Instance().CurLevel());
    }
}

}  // namespace Hotfix
