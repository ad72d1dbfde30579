#pragma once

#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/PveMap/PveMapDefine.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

// A node of a PvE map: its event, its state, and its connections. The map owns its nodes and recreates them
// with each full reply of the server: hold them by Ref.
class PveMapNode : public BaseData {
public:
    // Health by monster_case, in the order of the level's row.
    using Hps = std::vector<std::pair<int, std::int64_t>>;

    void Init(const pve_map_proto& map, const pve_map_node_proto& node);

    int NodeId() const { return proto->Id; }
    int MapId() const { return map->Id; }
    const pve_map_node_proto& Proto() const { return *proto; }
    int Layer() const { return proto->c_events_layer; }
    bool IsEndNode() const { return proto->node_type == PveMapDefine::NODE_TYPE_END; }
    bool IsStartNode() const { return Layer() == 1 && proto->node_type == PveMapDefine::NODE_TYPE_START; }

    // The cell in the grid. Row 0 is at the bottom.
    int Index() const { return proto->c_point_index - 1; }
    int MaxCol() const { return map->c_events_maximum; }
    int Row() const { return MaxCol() > 0 ? Index() / MaxCol() : 0; }
    int Col() const { return MaxCol() > 0 ? Index() % MaxCol() : Index(); }

    int EventId() const { return proto->event_id; }
    int EventType() const { return event ? event->event_type : PveMapDefine::NODE_EVENT_TYPE_NULL; }
    int EventArg() const { return event ? event->event_arg : 0; }  // a level, a buff or a chest
    bool IsNullNode() const { return EventType() == PveMapDefine::NODE_EVENT_TYPE_NULL; }
    bool IsBossNode() const { return EventType() == PveMapDefine::NODE_EVENT_TYPE_BOSS; }
    bool IsBuffNode() const {
        return EventType() == PveMapDefine::NODE_EVENT_TYPE_BUFF_ROLE ||
               EventType() == PveMapDefine::NODE_EVENT_TYPE_BUFF_BOSS;
    }
    bool IsBoxNode() const { return EventType() == PveMapDefine::NODE_EVENT_TYPE_BOX; }

    int State = PveMapDefine::NODE_STATE_LOCKED;
    bool IsPassed() const { return State == PveMapDefine::NODE_STATE_PASSED; }

    // Connections and conditions, in both directions, in the table's order.
    std::vector<PveMapNode*> PrevNodes, NextNodes, PrevEventNodes, NextEventNodes;

    // The bosses' remaining health. It is kept from one battle to the next.
    void InitBossHp(int level);
    void UpdateMaxHp(int level);
    void SetHp(int monsterCase, std::int64_t hp);
    void ClearHps();
    const Hps& BossHps() const { return bossHps; }
    const Hps& BossMaxHps() const { return bossMaxHps; }
    std::int64_t TotalBossHp() const { return Total(bossHps); }
    std::int64_t TotalBossMaxHp() const { return Total(bossMaxHps); }
    // Return the remaining fraction of one boss or of all, from 0 to 1. Unknown bosses have 0.
    float HpFraction(int monsterCase) const;
    float HpFraction() const;

private:
    static std::int64_t Total(const Hps& hps);

    const pve_map_proto* map = nullptr;
    const pve_map_node_proto* proto = nullptr;
    const event_proto* event = nullptr;  // null: the node is empty
    Hps bossHps, bossMaxHps;
};

}  // namespace Hotfix
