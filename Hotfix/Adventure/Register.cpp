/*
 * Connects the adventure feature to the rest of the game: it binds handler classes to event types,
 * adds the windows with their options and finally adds the level jumps.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/CreatureTriggerComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelJumps.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/SwitchSceneComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Adventure/Windows/UIJoyStickComponent.h"
#include "Hotfix/Adventure/Windows/UILevelRewardComponent.h"
#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"
#include "Hotfix/Adventure/Windows/UIRoleTeamComponent.h"
#include "Hotfix/Adventure/Windows/UISceneNameComponent.h"
#include "Hotfix/Adventure/Windows/UIWorldMapComponent.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/teams.pb.h"

namespace Hotfix {

void RegisterAdventure(Registry& registry) {
    // A new handler class needs a line here too; the compiler doesn't report one that is left out.
    registry.Add<TeamMemberEvent>(EventIdType::UPDATE_TEAM_MEMBER);
    registry.Add<Team_MsgHandler>();
    // MainLevelComponent::GotoLevel raises this event with the level id and the level type, in
    // that order.
    registry.Add<StartVorrimEvent>(EventIdType::StartVorrim);
    registry.Add<EndVorrim_Event>(EventIdType::EndVorrim);
    registry.Add<OnReconnected>(EventIdType::ON_RECONNECTED);
    registry.Add<VorrimStopMove>(EventIdType::STOP_MOVE);
    registry.Add<Vorrim_Event>(EventIdType::SET_AUTO_EXPLORE);
    registry.Add<BattleStartWaring_Event>(EventIdType::BATTLE_START_WARNING);
    // Brings the player back to a window after a battle. FollowOn starts
    // SwitchSceneComponent::DoFollowOn, which has to wait for the exploration scene.
    registry.Add<FollowOn>(EventIdType::LOAD_IDLE_SCENE_FINISH);
    registry.Add<BattleResultHandleEvent>(EventIdType::BATTLE_RESULT_HANDLE);

    // Options that aren't named keep their defaults. Those that are must follow the order of their
    // declaration, or the code doesn't compile.
    AddWindow<UIJoyStickComponent>(registry, {.blackBg = false});
    AddWindow<UILevelRewardComponent>(registry, {.queued = true});
    AddWindow<UILevelTimesBuyComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIMapInformationComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIRoleTeamComponent>(registry, {.closesOnBlackClick = true, .asyncSteps = 2});
    AddWindow<UISceneNameComponent>(registry, {.blackBg = false});
    AddWindow<UIStartVorrimComponent>(registry, {.opens = Opens::WithAnimator, .blackBg = false});
    // The accompanying window is given as a string, so a misspelt name shows up only at run time.
    AddWindow<UIWorldMapComponent>(registry, {.covers = Covers::World, .with = {"UIBottomBackBar"}});

    RegisterLevelJumps(registry);
}

}  // namespace Hotfix
