#pragma once

#include <memory>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/PveMap/PveMapNode.h"

namespace Hotfix {

class battle_result;
class PveMapData;

// The player's actions on PvE maps, and look-ups in their tables.
class PveMapHelper {
public:
    // Fetches the map if it is unknown or expired, and opens its window. Does nothing if there is no map.
    static Engine::Task<> OpenPveMap(int mapType);
    // Returns null if there is no reply.
    static Engine::Task<PveMapData*> RequestPveInfo(int mapType);

    // Starts the battle of a node, or takes its buff or box. If the player can't pay for it, tells him so.
    static Engine::Task<> TriggerNode(Ref<PveMapData> map, Ref<PveMapNode> node);
    static bool CheckEnterBattleCost(const PveMapData& map);
    // Requests the battle with the boss that was challenged last.
    static void SendRequestBattle();
    // Stores the boss's remaining health after a lost battle.
    static void UpdateBossHp(const battle_result& result);

    static std::vector<const pve_map_node_proto*> GetPveMapNodeProtos(int mapId);
    static PveMapNode::Hps GetMaxBossHp(const PveMapNode& node, int monsterLevel);
    // Returns the level of a boss.
    static const LevelRow& GetLevel(const PveMapNode& node);
    static const std::string& GetBossIcon(const PveMapNode& node);
    // Returns false for a team of bosses.
    static bool IsSingleBoss(const PveMapNode& node) { return GetLevel(node).battle_type == 1; }
    // Returns the rewards for a victory. The group's map has boxes instead.
    static std::vector<reward_info> GetDisplayRewards(const PveMapNode& node);
    static std::string GetDifficulty(const PveMapNode& node);
    // Returns how many beaten bosses the last box of the map requires.
    static int GetBoxProgressMaxValue(const pve_map_proto& map);
};

// Updates the bosses' health after a battle on a PvE map.
class PveBattleResultEvent : public AEvent<std::shared_ptr<const battle_result>> {
    void Run(std::shared_ptr<const battle_result> result) override;
};

}  // namespace Hotfix
