/*
 * Drives battles through the game's own managers and reads the scene to tell what is shown.
 * FightsTeam and FightsBoss send a request and step the client until IsOnStage finds a body for
 * every unit. RestartBattle and PlayedToTheEnd then work on the battle that BattleManagerComponent
 * holds.
 */
#include "Tests/Support/Watched.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

TeamMembers MainTeam() {
    return TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllMembers();
}

bool FightsTeam(Client& client) {
    LevelManagerComponent::Instance().SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
    // IsOnStage comes first: it is false without a battle manager, so the manager is only asked
    // about bosses when there is one.
    return client.Until([] { return IsOnStage() && !BattleManagerComponent::Instance().IsBossBattle(); });
}

bool FightsBoss(Client& client, const TeamMembers& team, int level) {
    const int bosses = LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE;
    TeamHelper::SendSetTeamRequest(TeamHelper::GetTeamIdByLevelType(bosses), team).Forget();
    // Gives the team request three frames before the battle request follows.
    client.Step(3);
    LevelManagerComponent::Instance().SendBattleRequest(level, bosses).Forget();
    return client.Until(IsOnStage);
}

void RestartBattle(const std::function<void(battle_result&)>& change) {
    // Changes a copy, so the message of the running battle stays as it is.
    const auto battle = std::make_shared<battle_result>(BattleManagerComponent::Instance().Config());
    change(*battle);
    Game::EventSystem().Run(EventIdType::BATTLE_START, std::shared_ptr<const battle_result>(battle));
}

bool PlayedToTheEnd(Client& client, const std::function<void(int)>& look) {
    for (int frame = 0; frame < 6000; ++frame) {
        // Looks the manager up again for each frame, since it may be gone after a step.
        const auto* const manager = BattleManagerComponent::InstanceOrNone();
        if (!manager) return false;
        if (manager->Battle().IsOver()) return true;
        client.Step();
        look(frame);
    }
    return false;
}

bool IsOnStage() {
    const auto* const manager = BattleManagerComponent::InstanceOrNone();
    const auto bodyOf = [](const Creature* unit) { return PictureStage::BodyOf(*unit) != nullptr; };
    return manager && std::ranges::all_of(manager->Battle().Logic.Teams(), bodyOf);
}

Engine::Vector3 CameraPosition() {
    return Model::CameraComponent::Instance().MainCamera()->Owner().transform.Position();
}

bool IsInBlackRoom() { return CameraPosition().x > 1000; }
