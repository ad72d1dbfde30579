/*
 * Tells the level system how to fight the bosses of both PvE map types. The caller stores the
 * chosen map and node in PveMapComponent first; the lambdas read them when a battle starts. One
 * template then sends either request, stores the rewards and marks the boss as passed after a
 * victory.
 */
#include "Hotfix/PveMap/MapBattles.h"

#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/PveMap/PveMapComponent.h"

namespace Hotfix {
namespace {

// Requests the battle with the boss that the player has chosen. There are rewards even after a defeat.
template <class Reply, class Request>
Engine::Task<bool> BattleMapBoss(Request request, int levelType) {
    request.set_team(TeamHelper::GetTeamIdByLevelType(levelType));
    request.set_node_id(PveMapComponent::Instance().LastBattleNodeId);
    const auto reply = co_await Ask<Reply>(request);
    // Without a reply nothing has been changed: tickets, rewards and nodes stay as they were.
    if (!reply) co_return false;
    // Decided at compile time: a reply type without count() has no ticket to update, and this call
    // isn't compiled for it.
    if constexpr (requires { reply->count(); })
        LevelManagerComponent::Instance().UpdateTicket(levelType, reply->count(), reply->time());
    BattleResultComponent::Instance().UpdateReward(reply->rewards());
    // This reads LastBattleNodeId again after the wait, so the choice must not change while the
    // request is running.
    if (reply->is_win() == BattleResultDefine::WIN_RESULT)
        PveMapComponent::Instance().UpdateLastBossNodePassedState();
    co_return true;
}

}  // namespace

void RegisterMapBattles(Registry& registry) {
    registry.Put(LevelBattle{LevelDefine::LEVEL_TYPE_SINGLE_PVE, [] {
                                 return BattleMapBoss<battle_ap_level_s2c>(
                                     battle_ap_level_c2s(), LevelDefine::LEVEL_TYPE_SINGLE_PVE);
                             }});
    registry.Put(LevelBattle{LevelDefine::LEVEL_TYPE_MULT_PVE, [] {
                                 battle_multi_level_c2s request;
                                 request.set_map_id(PveMapComponent::Instance().LastBattleMapId);
                                 return BattleMapBoss<battle_multi_level_s2c>(
                                     std::move(request), LevelDefine::LEVEL_TYPE_MULT_PVE);
                             }});
}

}  // namespace Hotfix
