/*
 * Remembers what to open after a battle until the exploration scene has loaded, and then opens it
 * once. SetInfo stores the request; FollowOn starts DoFollowOn, which reopens the window of the
 * level type, then takes the registered way back, then runs the stored action.
 */
#include "Hotfix/Adventure/SwitchSceneComponent.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

void ReopenScreen(int levelType) {
    auto& windows = UIComponent::Instance();
    if (levelType == LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE) {
        windows.Show("UIBossChallenge");
    } else if (levelType == LevelDefine::LEVEL_TYPE_TOWER) {
        windows.Show("UILevelGroup");
        windows.Show("UITowerMain");
    } else if (LevelDefine::IsResource(levelType)) {
        windows.Show("UILevelGroup");
        windows.Show("UILevelRes", levelType);
    } else if (levelType == LevelDefine::LEVEL_TYPE_SINGLE_PVE ||
               levelType == LevelDefine::LEVEL_TYPE_MULT_PVE) {
        windows.Show("UILevelGroup");
        UIJumpHelper::GoTo({JumpIdDefine::LEVEL, levelType, 0});
    }
}

}  // namespace

void SwitchSceneComponent::SetInfo(int levelType, Action action, bool isCover) {
    levelTypeCache = levelType;
    actionCache = std::move(action);
    actionCover = isCover;
    onceFlag = true;
}

Engine::Task<> SwitchSceneComponent::DoFollowOn() {
    // Clears the flag while reading it, so a scene that loads without a new SetInfo opens nothing.
    if (!std::exchange(onceFlag, false)) co_return;
    // Taken out before the first wait, so a SetInfo that comes during it keeps its own action.
    const Action action = std::exchange(actionCache, nullptr);
    try {
        ReopenScreen(levelTypeCache);
        const auto& ways = Game::Registry().All<WayBack>();
        const auto way = std::ranges::find(ways, levelTypeCache, &WayBack::levelType);
        // `actionCover` counts only together with an action: without one, the way back is still
        // taken.
        if (way != ways.end() && !(action && actionCover)) {
            co_await way->go();
            Game::EventSystem().Run(EventIdType::UI_BATTLE_RESULT_HIDE);
        }
        if (action) co_await action();
    } catch (const Engine::Cancelled&) {
        // Cancellation must reach the caller, so the waiting queue isn't checked in this case.
        throw;
    } catch (...) {
        Engine::LogCaught("Failed to return to the screen before the battle");
    }
    // Even then: otherwise, popups would wait until after the next battle.
    Game::EventSystem().Run(EventIdType::CHECK_UI_WAITING_QUEUE);
}

void FollowOn::Run() { SwitchSceneComponent::Instance().DoFollowOn().Forget(); }

}  // namespace Hotfix
