#include "Hotfix/Core/Register.h"

#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/teams.pb.h"

namespace Hotfix {

void RegisterAdventure(Registry& registry) {
    registry.Add<TeamMemberEvent>(EventIdType::UPDATE_TEAM_MEMBER);
    registry.Add<Team_MsgHandler>();
}

}  // namespace Hotfix
