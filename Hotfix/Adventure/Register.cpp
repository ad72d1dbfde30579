#include "Hotfix/Core/Register.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/teams.pb.h"

namespace Hotfix {

void RegisterAdventure(Registry& registry) {
    registry.Add<LevelTicketDataAwakeSystem>();
    registry.Add<LevelManagerComponentAwakeSystem>();
    registry.Add<MainLevelComponentAwakeSystem>();
    registry.Add<TowerManagerComponentAwakeSystem>();
    registry.Add<BossChallengeComponentAwakeSystem>();
    registry.Add<IdleManagerComponentAwakeSystem>();

    registry.Add<TeamDataAwakeSystem>();
    registry.Add<TeamDataCacheAwakeSystem>();
    registry.Add<TeamMemberEvent>(EventIdType::UPDATE_TEAM_MEMBER);
    registry.Add<Team_MsgHandler>();
}

}  // namespace Hotfix
