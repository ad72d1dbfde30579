#pragma once

#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/PveMap/PveMapDefine.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

// A place on a map of choices: what waits there, how far the player is with it, and to which others ways
// lead. The map's record owns it and makes all anew with each full answer of the server: hold it by Ref.
class PveMapNode : public BaseData {
public:
    // Health by monster_case, in the order in which the level names them.
    using Hps = std::vector<std::pair<int, std::int64_t>>;

    void Init(const pve_map_proto& map, const pve_map_node_proto& node);

    int NodeId() const { return proto->Id; }
    int MapId() const { return map->Id; }
    const pve_map_node_proto& Proto() const { return *proto; }
    int Layer() const { return proto->c_events_layer; }
    bool IsEndNode() const { return proto->node_type == PveMapDefine::NODE_TYPE_END; }
    bool IsStartNode() const { return Layer() == 1 && proto->node_type == PveMapDefine::NODE_TYPE_START; }

    // Its cell. Rows go up the map.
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

    // Ways and conditions, in both directions, in the table's order.
    std::vector<PveMapNode*> PrevNodes, NextNodes, PrevEventNodes, NextEventNodes;

    // What the bosses have left: they keep their wounds from one try to the next.
    void InitBossHp(int level);
    void SetHp(int monsterCase, std::int64_t hp);
    void ClearHps();
    const Hps& BossHps() const { return bossHps; }
    const Hps& BossMaxHps() const { return bossMaxHps; }
    std::int64_t TotalBossHp() const { return Total(bossHps); }
    std::int64_t TotalBossMaxHp() const { return Total(bossMaxHps); }
    // From 0 to 1, of one of them or of all together. 0 for who has none.
    float HpShare(int monsterCase) const;
    float HpShare() const;

private:
    static std::int64_t Total(const Hps& hps);

    const pve_map_proto* map = nullptr;
    const pve_map_node_proto* proto = nullptr;
    const event_proto* event = nullptr;  // none: nothing waits there
    Hps bossHps, bossMaxHps;
};

}  // namespace Hotfix
