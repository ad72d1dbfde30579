#pragma once

#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/PveMap/PveMapNode.h"

namespace Hotfix {

class get_ap_map_info_s2c;
class get_many_pve_info_s2c;
class node_info;
class PveMapDataComponent;

// A map of choices as the server told it last, with its places. There is one for each kind of map; it stays
// when its time is over, until the next one takes its place.
class PveMapData : public BaseData {
public:
    void Awake(int type);
    void Dispose() override;

    int MapId() const { return Proto ? Proto->Id : 0; }  // 0: there is no map now
    int MapType() const { return mapType; }
    int LevelType() const;
    // The monsters' level: the season's map has its own, the group's follows the player.
    int MonsterLevel() const;
    bool IsExpired() const;

    const pve_map_proto* Proto = nullptr;
    int StartTime = 0, EndTime = 0;  // server seconds
    int SyncTime = 0;                // names the state of the last full answer when asking for changes
    int LastNodeId = 0;              // where the player went last, 0: nowhere yet
    int MaxLayer = 1;

    // In the table's order.
    const std::vector<PveMapNode*>& GetNodes() const { return nodes; }
    std::vector<PveMapNode*> GetNodes(int layer) const;
    PveMapNode* Get(int nodeId) const;  // none: not on this map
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

// The rules of a map: what opens when something is done, how far the player is, and which way is the best.
class PveMapDataComponent : public Component {
public:
    // All of it, from the server.
    void Update(const get_ap_map_info_s2c& reply);
    void Update(const get_many_pve_info_s2c& reply);
    // What other players have changed meanwhile.
    void UpdateNodesByPoll(const Repeated<node_info>& infos);

    // Opens what lies behind it. "pve_node_state_change" tells of all that changed.
    void UpdateNodePassedState(int nodeId);
    // Health by monster_case after a lost battle; none after a won one.
    void UpdateBossHp(int nodeId, const std::optional<PveMapNode::Hps>& hps);

    // Of the places that are done: [buff, how often], in the order in which they come first.
    // NODE_EVENT_TYPE_NULL: both kinds.
    std::vector<std::pair<int, int>> GetBuffs(int eventType) const;
    int GetPassedNodesCount(int eventType) const;
    int GetBoxState(int boxId) const;
    void TakeBox(int boxId) { Map().takenBoxes.insert(boxId); }

    // Where the player went last.
    int GetLastLayer() const;
    // From a place to the end of its layer: past as few unbeaten bosses as possible, then the shortest one.
    // Empty when the table's ways lead in a circle; the log says so.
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
