#pragma once

#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/PveMap/PveMapNode.h"

namespace Hotfix {

class get_ap_map_info_s2c;
class get_many_pve_info_s2c;
class node_info;
class PveMapDataComponent;

// A PvE map and its nodes, as the server sent them last. There is one for each type. An expired map remains
// until the next one replaces it.
class PveMapData : public BaseData {
public:
    void Awake(int type);
    void Dispose() override;

    int MapId() const { return Proto ? Proto->Id : 0; }  // 0: there is no map
    int MapType() const { return mapType; }
    int LevelType() const;
    // Returns the monsters' level: the season's map has its own, the group's has the player's.
    int MonsterLevel() const;
    bool IsExpired() const;

    const pve_map_proto* Proto = nullptr;
    int StartTime = 0, EndTime = 0;  // server seconds
    int SyncTime = 0;                // identifies the last full reply when polling for changes
    int LastNodeId = 0;              // the node that the player visited last, or 0
    int MaxLayer = 1;

    // In the table's order.
    const std::vector<PveMapNode*>& GetNodes() const { return nodes; }
    std::vector<PveMapNode*> GetNodes(int layer) const;
    PveMapNode* Get(int nodeId) const;  // null if it isn't on this map
    PveMapNode* GetEndNode(int layer) const;

    PveMapDataComponent& Rules() const;

private:
    friend class PveMapDataComponent;

    void Begin(int mapId, int startTime, int endTime, int lastNode);
    void Clear();

    int mapType = 0;
    int playerLevel = 0;
    std::vector<PveMapNode*> nodes;
    std::set<int> takenBoxes;
};

// The rules of a PvE map: what a passed node unlocks, the player's progress, and the best path.
class PveMapDataComponent : public Component {
public:
    // Replace the whole map.
    void Update(const get_ap_map_info_s2c& reply);
    void Update(const get_many_pve_info_s2c& reply);
    // Applies changes by other players.
    void UpdateNodesByPoll(const Repeated<node_info>& infos);

    // Marks a node as passed, and unlocks the next ones. Raises "pve_node_state_change" with all changes.
    void UpdateNodePassedState(int nodeId);
    // `hps` is the health by monster_case after a lost battle, or std::nullopt after a victory.
    void UpdateBossHp(int nodeId, const std::optional<PveMapNode::Hps>& hps);

    // Returns the buffs of passed nodes as [buff, count], in the order of their first nodes.
    // NODE_EVENT_TYPE_NULL means both types.
    std::vector<std::pair<int, int>> GetBuffs(int eventType) const;
    int GetPassedNodesCount(int eventType) const;
    int GetBoxState(int boxId) const;
    void TakeBox(int boxId) { Map().takenBoxes.insert(boxId); }

    // Returns the layer of the node that the player visited last.
    int GetLastLayer() const;
    // Returns the path to the end of the node's layer with the fewest unbeaten bosses, then the shortest one.
    // Empty if the nodes in the table form a cycle; that is logged.
    std::vector<PveMapNode*> GetPath(PveMapNode& from) const;

private:
    using Nodes = std::vector<PveMapNode*>;

    PveMapData& Map() const { return *static_cast<PveMapData*>(Parent); }
    void InitNodes(const Repeated<node_info>& infos);
    void LoadNodes();
    void Link();
    void RefreshNodesState();
    static void Spread(Nodes passed, Nodes& changed);
};

}  // namespace Hotfix
