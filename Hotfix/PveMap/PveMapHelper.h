#pragma once

#include <memory>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/PveMap/PveMapNode.h"

namespace Hotfix {

class battle_result;
class PveMapData;

// What the player does on maps of choices, and what their tables say.
class PveMapHelper {
public:
    // Fetches the map when the client has none, or an old one, and shows it. Without a map nothing opens.
    static Engine::Task<> OpenPveMap(int mapType);
    // None when the server gave no answer.
    static Engine::Task<PveMapData*> RequestPveInfo(int mapType);

    // Does what waits there: leads to a battle, or takes a buff or a box. The player hears when he can't pay
    // for it.
    static Engine::Task<> TriggerNode(Ref<PveMapData> map, Ref<PveMapNode> node);
    static bool CheckEnterBattleCost(const PveMapData& map);
    // The battle with the boss that was challenged last.
    static void SendRequestBattle();
    // He keeps the wounds of a lost battle.
    static void UpdateBossHp(const battle_result& result);

    static std::vector<const pve_map_node_proto*> GetPveMapNodeProtos(int mapId);
    static PveMapNode::Hps GetMaxBossHp(const PveMapNode& node, int monsterLevel);
    // The level of a boss.
    static const LevelRow& GetLevel(const PveMapNode& node);
    static const std::string& GetBossIcon(const PveMapNode& node);
    // One boss, not a team of them.
    static bool IsSingleBoss(const PveMapNode& node) { return GetLevel(node).battle_type == 1; }
    // What a victory pays; the group's map has its boxes instead.
    static std::vector<reward_info> GetDisplayRewards(const PveMapNode& node);
    static std::string GetDifficulty(const PveMapNode& node);
    // How many bosses the last box of the map asks for.
    static int GetBoxProgressMaxValue(const pve_map_proto& map);
};

// Ends a battle on a map.
class PveBattleResultEvent : public AEvent<std::shared_ptr<const battle_result>> {
    void Run(std::shared_ptr<const battle_result> result) override;
};

}  // namespace Hotfix
