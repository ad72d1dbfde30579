/*
 * Carries out the player's actions on PvE maps and reads the tables behind them. A map is fetched
 * from the server or reused from PveMapComponent, then a node is triggered: a boss leads through
 * the team window to SendRequestBattle, any other node is settled by one request and an event.
 * Boss battles come back through PveBattleResultEvent, which stores the remaining health. The two
 * halves of a battle share only the map and node ids kept in PveMapComponent, so TriggerNode must
 * have set them before the other two run.
 */
#include "Hotfix/PveMap/PveMapHelper.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/pvemap.pb.h"
#include "Hotfix/PveMap/Events.h"
#include "Hotfix/PveMap/PveMapComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/BattleDefine.h"

namespace Hotfix {
namespace {

bool IsSingle(const PveMapData& map) { return map.MapType() == PveMapDefine::MAP_TYPE_SINGLE; }

// Any map type other than MAP_TYPE_SINGLE counts as a group map here.
int LevelTypeOf(const PveMapNode& node) {
    return ConfigComponent::GetOrEmpty<pve_map_proto>(node.MapId()).map_type == PveMapDefine::MAP_TYPE_SINGLE
               ? LevelDefine::LEVEL_TYPE_SINGLE_PVE
               : LevelDefine::LEVEL_TYPE_MULT_PVE;
}

// Returns true if the server has accepted it.
Engine::Task<bool> TakeAlone(int nodeId) {
    battle_ap_level_c2s request;
    request.set_node_id(nodeId);
    const auto reply = co_await Ask<battle_ap_level_s2c>(request);
    if (!reply) co_return false;
    // The reply carries the new ticket count and time, so the next CheckEnterBattleCost works with
    // the server's numbers.
    LevelManagerComponent::Instance().UpdateTicket(LevelDefine::LEVEL_TYPE_SINGLE_PVE, reply->count(),
                                                   reply->time());
    co_return true;
}

Engine::Task<bool> TakeInGroup(int mapId, int nodeId, bool isBox) {
    battle_multi_level_c2s request;
    request.set_map_id(mapId);
    request.set_node_id(nodeId);
    const auto reply = co_await Ask<battle_multi_level_s2c>(request);
    // Only a box shows rewards. This happens before TriggerNode looks at the map again, so the
    // player sees them even if the map has been replaced meanwhile.
    if (reply && isBox) ShowRewards(reply->rewards());
    co_return reply != nullptr;
}

}  // namespace

Engine::Task<> PveMapHelper::OpenPveMap(int mapType) {
    PveMapData* const map = co_await RequestPveInfo(mapType);
    // Whether the map is open is asked only after the fetch, so that the answer can rest on fresh
    // data.
    if (map && PveMapComponent::Instance().IsOpen(mapType)) UIComponent::Instance().GoTo("UIPveMapMain", map);
}

Engine::Task<PveMapData*> PveMapHelper::RequestPveInfo(int mapType) {
    AsyncMutex& mutex = PveMapComponent::Instance().mutex;
    // Wait for a running request before looking at the held map. A second caller then finds the
    // map that the first one fetched and needs no request of its own.
    co_await AsyncMutex::Unlocked(mutex);
    PveMapData* const held = PveMapComponent::Instance().GetMapData(mapType);
    if (held && !held->IsExpired()) co_return held;
    // Held until the coroutine ends, across the wait for the reply, and released on each return,
    // also when there is no reply. A failed request leaves the held map as it was.
    const AsyncMutex::Guard guard(mutex);
    if (mapType == PveMapDefine::MAP_TYPE_SINGLE) {
        const get_ap_map_info_c2s request;
        const auto reply = co_await Ask<get_ap_map_info_s2c>(request);
        if (!reply) co_return nullptr;
        PveMapData& map = PveMapComponent::Instance().GetOrCreate(mapType);
        map.Rules().Update(*reply);
        LevelManagerComponent::Instance().UpdateTickets(LevelDefine::LEVEL_TYPE_SINGLE_PVE, *reply);
        co_return &map;
    }
    const get_many_pve_info_c2s request;
    const auto reply = co_await Ask<get_many_pve_info_s2c>(request);
    if (!reply) co_return nullptr;
    PveMapData& map = PveMapComponent::Instance().GetOrCreate(mapType);
    map.Rules().Update(*reply);
    co_return &map;
}

bool PveMapHelper::CheckEnterBattleCost(const PveMapData& map) {
    if (IsSingle(map))
        return LevelManagerComponent::Instance().IsEnoughToEnterLevel(LevelDefine::LEVEL_TYPE_SINGLE_PVE);
    // The group's map is paid for with items from a constant list, the single one with the tickets
    // of its level type.
    return GameResHelper::CheckItemCost(
        ConstHelper::GetConstList(ConstProtoDefine::GROUP_PVE_ENTER_COSTTIMES));
}

// The parameters are Refs taken by value: the coroutine keeps its own copies while it waits, and
// can tell afterwards whether the map and node still exist.
Engine::Task<> PveMapHelper::TriggerNode(Ref<PveMapData> map, Ref<PveMapNode> node) {
    if (!map || !node || node->State == PveMapDefine::NODE_STATE_LOCKED) co_return;
    if (!CheckEnterBattleCost(*map)) {
        ShowSystemTips(LanguageKey::NOT_ENOUGH_TIMES);
        co_return;
    }
    const int nodeId = node->NodeId();
    if (node->IsBossNode()) {
        // Ids are stored instead of pointers, because the map may recreate its nodes before the
        // team is chosen or the battle ends. Nothing is marked as passed here.
        PveMapComponent::Instance().LastBattleMapId = map->MapId();
        PveMapComponent::Instance().LastBattleNodeId = nodeId;
        TeamHelper::OpenRoleTeamUI(map->LevelType(), SendRequestBattle);
        co_return;
    }
    const bool isTaken = IsSingle(*map) ? co_await TakeAlone(nodeId)
                                        : co_await TakeInGroup(map->MapId(), nodeId, node->IsBoxNode());
    // The map may have been fetched again in the meantime.
    if (!isTaken || !map || !node || node->IsNullNode()) co_return;
    map->LastNodeId = nodeId;
    map->Rules().UpdateNodePassedState(nodeId);
    // Tested once more, since the update of the map's state has run since the last check.
    if (node) Game::EventSystem().Run(EventIdType::PVE_NODE_TRIGGERED, node.Get());
}

// Passed as a callback to the team window. It looks the node up by the stored ids, and sends
// nothing if the map or the node can't be found any more.
void PveMapHelper::SendRequestBattle() {
    const auto& maps = PveMapComponent::Instance();
    const PveMapData* const map = maps.LastBattleMap();
    const PveMapNode* const node = map ? map->Get(maps.LastBattleNodeId) : nullptr;
    if (node)
        LevelManagerComponent::Instance().SendBattleRequest(node->EventArg(), map->LevelType()).Forget();
}

void PveMapHelper::UpdateBossHp(const battle_result& result) {
    const auto& maps = PveMapComponent::Instance();
    PveMapData* const map = maps.LastBattleMap();
    if (!map) return;
    // Stays without a value after a victory, which differs from an empty list. After a defeat it
    // lists each unit of FACTION_2 with its health: a unit with tid 5 and 300 health left adds {5,
    // 300}.
    std::optional<PveMapNode::Hps> left;
    if (result.win_faction() != BattleDefine::FACTION_1) {
        left.emplace();
        for (const battle_unit_info& unit : result.units()) {
            if (unit.faction() == BattleDefine::FACTION_2) left->emplace_back(unit.tid(), unit.unit_hp());
        }
    }
    map->Rules().UpdateBossHp(maps.LastBattleNodeId, left);
}

std::vector<const pve_map_node_proto*> PveMapHelper::GetPveMapNodeProtos(int mapId) {
    std::vector<const pve_map_node_proto*> rows;
    // The map's id is the node's id without its last three digits: 12007 / 1000 = 12, so node
    // 12007 belongs to map 12. New rows must keep to this numbering.
    std::ranges::copy_if(ConfigComponent::GetAll<pve_map_node_proto>(), std::back_inserter(rows),
                         [&](const pve_map_node_proto* row) { return row->Id / 1000 == mapId; });
    return rows;
}

PveMapNode::Hps PveMapHelper::GetMaxBossHp(const PveMapNode& node, int monsterLevel) {
    // Several monsters with the same id count as one: the server identifies them by it.
    std::map<int, bool> seen;
    PveMapNode::Hps hps;
    for (const int monster : GetLevel(node).boss_born) {
        // The first look-up inserts false and exchanges it for true, so later ones skip the
        // monster. With boss_born {5, 5, 7} the result has two entries, for 5 and 7, in the row's
        // order.
        if (!std::exchange(seen[monster], true))
            hps.emplace_back(monster, MonsterHelper::GetMonsterTrueHPByCaseId(monster, monsterLevel));
    }
    return hps;
}

// Call it for boss nodes only: the event's argument is a level there, but a buff or a chest on
// other nodes.
const LevelRow& PveMapHelper::GetLevel(const PveMapNode& node) {
    return LevelHelper::GetLevelRow(node.EventArg(), LevelTypeOf(node));
}

const std::string& PveMapHelper::GetBossIcon(const PveMapNode& node) {
    return LevelHelper::GetLevelIcon(node.EventArg(), LevelTypeOf(node));
}

std::vector<reward_info> PveMapHelper::GetDisplayRewards(const PveMapNode& node) {
    if (LevelTypeOf(node) == LevelDefine::LEVEL_TYPE_MULT_PVE) return {};
    return LootHelper::GetLootRewardInfos(GetLevel(node).pass_reward);
}

// Empty for a group map and for a level without a difficulty key. The boss window hides its text
// in that case.
std::string PveMapHelper::GetDifficulty(const PveMapNode& node) {
    if (LevelTypeOf(node) == LevelDefine::LEVEL_TYPE_MULT_PVE) return {};
    const std::string& key = ConfigComponent::GetOrEmpty<ap_level_proto>(node.EventArg()).c_difficulty;
    return key.empty() ? key : LanguageHelper::Get(key);
}

int PveMapHelper::GetBoxProgressMaxValue(const pve_map_proto& map) {
    int most = 0;
    // The second number of each entry is the requirement, and the entries may be in any order: {1,
    // 3}, {2, 8}, {3, 5} give 8. Without entries the result is 0.
    for (const auto& box : map.completion_reward) most = std::max(most, At(box, 1));
    return most;
}

void PveBattleResultEvent::Run(std::shared_ptr<const battle_result> result) {
    // The event also brings results of other level types. Without this test they would change the
    // health on the map that was challenged last.
    if (result->level_type() == LevelDefine::LEVEL_TYPE_SINGLE_PVE ||
        result->level_type() == LevelDefine::LEVEL_TYPE_MULT_PVE) {
        PveMapHelper::UpdateBossHp(*result);
    }
}

}  // namespace Hotfix
