/*
 * Applies the rules of a PvE map: it builds the node graph from the tables, lays the server's
 * states over it and spreads unlocking along the connections. A full update goes through Begin,
 * InitNodes, LoadNodes and Link, and ends with RefreshNodesState. Later changes from battles or
 * polling alter single nodes, spread from those that were passed, and raise one event with the
 * collected nodes. The queries at the end read the same nodes, and PathSearch walks their
 * NextNodes.
 */
#include "Engine/Core/Format.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Proto/pvemap.pb.h"
#include "Hotfix/PveMap/Events.h"
#include "Hotfix/PveMap/PveMapData.h"
#include "Hotfix/PveMap/PveMapHelper.h"

namespace Hotfix {
namespace {

using Nodes = std::vector<PveMapNode*>;

// Keeps the order of first insertion and ignores duplicates.
void AddNew(Nodes& nodes, PveMapNode* node) {
    if (std::ranges::find(nodes, node) == nodes.end()) nodes.push_back(node);
}

// Unlocks locked nodes. Empty ones are passed immediately.
void Open(const Nodes& nodes, Nodes& changed) {
    for (PveMapNode* const node : nodes) {
        // Nodes that are unlocked or passed are left alone, so opening one twice can't undo
        // progress.
        if (node->State != PveMapDefine::NODE_STATE_LOCKED) continue;
        node->State = node->IsNullNode() ? PveMapDefine::NODE_STATE_PASSED : PveMapDefine::NODE_STATE_UNLOCK;
        AddNew(changed, node);
    }
}

// Searches the best path to an end of the layer, depth first.
class PathSearch {
public:
    // The path begins with the starting node itself, and so does the result.
    explicit PathSearch(PveMapNode& from) : path{&from} {}

    Nodes Find() {
        Follow(*path.front());
        return best;
    }

private:
    // A node that is reached twice before an end closes a cycle, or joins two paths: the table is wrong.
    void Follow(const PveMapNode& node) {
        for (PveMapNode* const next : node.NextNodes) {
            // `met` holds the nodes entered since the last end was found. It is cleared at each
            // end, so the second check is still needed to catch a way back to a node on the
            // current path.
            if (!met.insert(next).second || std::ranges::find(path, next) != path.end()) return Fail(node);
            path.push_back(next);
            if (next->IsEndNode()) {
                // With equal weights the path found first wins.
                if (best.empty() || Weight(path) < Weight(best)) best = path;
                met.clear();
                path.pop_back();
                // The end also finishes this node: its remaining successors aren't tried.
                return;
            }
            Follow(*next);
            // After a failure the path is left as it is; the search only unwinds.
            if (hasFailed) return;
            path.pop_back();
        }
    }

    void Fail(const PveMapNode& node) {
        std::string ids;
        // Lists the nodes backwards, from the faulty one to the start.
        for (auto each = path.rbegin(); each != path.rend(); ++each)
            ids += (ids.empty() ? "" : ",") + std::to_string((*each)->NodeId());
        Log::Error(Engine::Format("前置节点配置有误, 路径查找失败, 节点列表: {0} 错误配置点:node_id:{1}", ids,
                                  node.NodeId()));
        hasFailed = true;
        // Paths found before the failure are dropped as well, so the caller gets nothing rather
        // than a path from a faulty table.
        best.clear();
    }

    static int Weight(const Nodes& nodes) {
        int weight = 0;
        // An unbeaten boss costs as much as 100 other nodes. A path of five nodes with one such
        // boss weighs 104 and loses to a detour of seven nodes without one, which weighs 7.
        for (const PveMapNode* const node : nodes)
            weight += node->IsBossNode() && !node->IsPassed() ? 100 : 1;
        return weight;
    }

    Nodes path, best;
    std::set<const PveMapNode*> met;
    bool hasFailed = false;
};

}  // namespace

void PveMapDataComponent::Update(const get_ap_map_info_s2c& reply) {
    Map().Begin(reply.map_id(), reply.start_time(), reply.end_time(), reply.last_node());
    // Must be set before InitNodes, which computes the bosses' health from this level.
    Map().playerLevel = reply.player_lv();
    InitNodes(reply.nodes());
}

void PveMapDataComponent::Update(const get_many_pve_info_s2c& reply) {
    Map().Begin(reply.map_id(), reply.start_time(), reply.end_time(), reply.last_node());
    Map().SyncTime = reply.syn_time();
    // Begin has just emptied the set, so this has to follow it.
    Map().takenBoxes.insert(reply.ids().begin(), reply.ids().end());
    InitNodes(reply.nodes());
}

void PveMapDataComponent::InitNodes(const Repeated<node_info>& infos) {
    // Comes before the check, so that a reply without a valid map leaves no old nodes behind.
    Map().Clear();
    if (!Map().Proto) return;
    LoadNodes();
    for (const node_info& info : infos) {
        PveMapNode* const node = Map().Get(info.id());
        if (!node) {
            Log::Error(Engine::Format("pve map node : 不存在的节点ID => {0}", info.id()));
            continue;
        }
        node->State = info.status();
        // Overrides the health that LoadNodes has set for the monsters' level. Monsters missing
        // from the reply keep that value.
        for (const monster_hp& monster : info.monster_hps()) node->SetHp(monster.id(), monster.hp());
    }
    RefreshNodesState();
}

void PveMapDataComponent::LoadNodes() {
    PveMapData& map = Map();
    map.MaxLayer = 1;
    int ends = 0;
    for (const pve_map_node_proto* const row : PveMapHelper::GetPveMapNodeProtos(map.MapId())) {
        auto& node = ComponentFactory::CreateData<PveMapNode>(std::to_string(row->Id));
        node.Init(*map.Proto, *row);
        node.InitBossHp(map.MonsterLevel());
        map.nodes.push_back(&node);
        map.MaxLayer = std::max(map.MaxLayer, node.Layer());
        if (node.IsEndNode()) ++ends;
    }
    // Each layer should have one end: three layers need three end nodes. A mismatch is logged, and
    // loading continues.
    if (ends != map.MaxLayer) {
        Log::Error(
            Engine::Format("pve_map_node_proto mapId: {0} => 最终节点与层级数量不匹配!!", map.MapId()));
    }
    // Needs the complete list, because a row may refer to a node further down the table.
    Link();
}

void PveMapDataComponent::Link() {
    // The member pointers let one function fill both kinds of connections, in both directions. If
    // node 12 names 10 and 11 as predecessors, they enter its PrevNodes, and 12 enters the
    // NextNodes of each. An id that isn't on the map is logged and skipped.
    const auto link = [this](PveMapNode& node, const std::vector<int>& ids, Nodes PveMapNode::*before,
                             Nodes PveMapNode::*behind, std::string_view missing) {
        for (const int id : ids) {
            if (PveMapNode* const other = Map().Get(id)) {
                (node.*before).push_back(other);
                (other->*behind).push_back(&node);
            } else {
                Log::Error(Engine::Format(missing, node.NodeId(), id));
            }
        }
    };
    for (PveMapNode* const node : Map().nodes) {
        link(*node, node->Proto().c_pre_nodes, &PveMapNode::PrevNodes, &PveMapNode::NextNodes,
             "pve_map_node_proto id :{0}, 配置的前置节点ID{1}不存在!");
        link(*node, node->Proto().pre_events, &PveMapNode::PrevEventNodes, &PveMapNode::NextEventNodes,
             "pve_map_node_proto id :{0}, 配置的前置事件节点ID{1}不存在!");
    }
}

void PveMapDataComponent::RefreshNodesState() {
    Nodes begun, changed;
    for (PveMapNode* const node : Map().nodes) {
        if (!node->IsStartNode()) continue;
        // Start nodes have no predecessor to unlock them. An empty one is passed at once and so
        // joins `begun` below.
        Open({node}, changed);
        if (node->IsPassed()) begun.push_back(node);
    }
    // `changed` is discarded: a full load raises no event from here.
    Spread(std::move(begun), changed);
}

// Follows connections only: nodes that a condition unlocks don't unlock the ones behind them.
void PveMapDataComponent::Spread(Nodes passed, Nodes& changed) {
    // The list grows during the loop, so it is walked by index; an iterator could become invalid.
    // AddNew admits each node once, which ends the loop even if the table has a cycle.
    for (std::size_t i = 0; i < passed.size(); ++i) {
        const PveMapNode& node = *passed[i];
        Open(node.NextNodes, changed);
        Open(node.NextEventNodes, changed);
        for (PveMapNode* const next : node.NextNodes) {
            // Includes empty nodes that Open has just passed. If 1 is passed and 2 is empty, 2
            // passes too, and its successor 3 is unlocked in a later round.
            if (next->IsPassed()) AddNew(passed, next);
        }
    }
}

void PveMapDataComponent::UpdateNodePassedState(int nodeId) {
    PveMapNode* const node = Map().Get(nodeId);
    // An id that isn't on this map changes nothing and raises no event.
    if (!node) return;
    node->State = PveMapDefine::NODE_STATE_PASSED;
    Nodes changed{node};
    Spread({node}, changed);
    Game::EventSystem().Run(EventIdType::PVE_NODE_STATE_CHANGE, changed);
}

void PveMapDataComponent::UpdateNodesByPoll(const Repeated<node_info>& infos) {
    Nodes changed, passed;
    for (const node_info& info : infos) {
        PveMapNode* const node = Map().Get(info.id());
        if (!node) continue;
        // Listeners get each reported node of this map, even if its status is the same as before.
        AddNew(changed, node);
        // Spreading starts only at nodes that have just become passed. The exchange stores the new
        // status and returns the old one for the comparison.
        if (std::exchange(node->State, info.status()) != info.status() && node->IsPassed())
            passed.push_back(node);
    }
    if (changed.empty()) return;
    // Runs after all statuses are stored, so Open doesn't treat a node as locked that the same
    // reply reports as unlocked.
    Spread(std::move(passed), changed);
    Game::EventSystem().Run(EventIdType::PVE_NODE_STATE_CHANGE, changed);
}

void PveMapDataComponent::UpdateBossHp(int nodeId, const std::optional<PveMapNode::Hps>& hps) {
    PveMapNode* const node = Map().Get(nodeId);
    if (!node || !node->IsBossNode()) return;
    if (hps) {
        // The player, and the monsters with him, may have reached a new level since the map was loaded.
        node->UpdateMaxHp(Map().MonsterLevel());
        // Follows UpdateMaxHp, so the remaining health is set against the current maximum.
        for (const auto& [monsterCase, hp] : *hps) node->SetHp(monsterCase, hp);
    } else {
        // This clears the health only. The passed state is set by UpdateNodePassedState.
        node->ClearHps();
    }
    Game::EventSystem().Run(EventIdType::PVE_NODE_STATE_CHANGE, Nodes{node});
}

std::vector<std::pair<int, int>> PveMapDataComponent::GetBuffs(int eventType) const {
    std::vector<std::pair<int, int>> buffs;
    for (const PveMapNode* const node : Map().nodes) {
        if (!node->IsPassed() || !node->IsBuffNode()) continue;
        if (eventType != PveMapDefine::NODE_EVENT_TYPE_NULL && node->EventType() != eventType) continue;
        // Nodes with equal arguments share one entry: arguments 7, 9, 7 give [7, 2] and [9, 1].
        const auto found = std::ranges::find(buffs, node->EventArg(), &std::pair<int, int>::first);
        if (found == buffs.end()) {
            buffs.emplace_back(node->EventArg(), 1);
        } else {
            ++found->second;
        }
    }
    return buffs;
}

int PveMapDataComponent::GetPassedNodesCount(int eventType) const {
    return static_cast<int>(std::ranges::count_if(Map().nodes, [&](const PveMapNode* node) {
        return node->IsPassed() && node->EventType() == eventType;
    }));
}

int PveMapDataComponent::GetBoxState(int boxId) const {
    if (!Map().Proto) return PveMapDefine::BOX_STATE_LOCK;
    const auto& boxes = Map().Proto->completion_reward;
    const auto box = std::ranges::find(boxes, boxId, [](const std::vector<int>& row) { return At(row, 0); });
    if (box == boxes.end()) return PveMapDefine::BOX_STATE_LOCK;
    // Checked before the count, so a taken box never appears as available again.
    if (Map().takenBoxes.contains(boxId)) return PveMapDefine::BOX_STATE_REWARD;
    // A row holds the box id and the number of bosses it needs. For {3, 5}, box 3 unlocks at the
    // fifth passed boss. Without a map or a row the box counts as locked.
    return GetPassedNodesCount(PveMapDefine::NODE_EVENT_TYPE_BOSS) >= At(*box, 1)
               ? PveMapDefine::BOX_STATE_UNLOCK
               : PveMapDefine::BOX_STATE_LOCK;
}

int PveMapDataComponent::GetLastLayer() const {
    const PveMapNode* const last = Map().Get(Map().LastNodeId);
    // Before the first visit, or if the node isn't on this map, the player is in layer 1.
    return last ? last->Layer() : 1;
}

std::vector<PveMapNode*> PveMapDataComponent::GetPath(PveMapNode& from) const {
    // An end node has nothing ahead of it. An empty result can also mean that the search failed or
    // reached no end.
    return from.IsEndNode() ? Nodes{} : PathSearch(from).Find();
}

}  // namespace Hotfix
