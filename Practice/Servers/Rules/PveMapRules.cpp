/*
 * Runs two maps of nodes on which players fight bosses, open boxes and collect buffs. Both keep
 * their state in Progress, one kept with the player and one in the Group that the world holds, and
 * both send requests through FindReachable and then Visit, which relies on the checks of the
 * former. ProgressOf and GroupOf replace the state when a new period begins, so handlers get it
 * from them rather than from the player or world directly. The group's map differs in its cost,
 * its version number and the steps that neighbours take.
 */
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/pvemap.pb.h"
#include "Hotfix/PveMap/PveMapDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Entries.h"
#include "Practice/Servers/Rules/Neighbours.h"

// Maps with bosses: one for each player, and one for all together.
namespace Practice {

using namespace Hotfix;

namespace {

constexpr int seasonMap = 1, groupMap = 101;
// Durations of the maps. The group's is short, as a daily mission needs one of its bosses.
constexpr int seasonLength = 7 * 86400, groupLength = 86400;

// Progress on a map, and the health of bosses that have survived a fight.
struct Progress {
    // No time gives -1, so the first access starts a season.
    int season = -1;  // number of seasons since 1970
    std::set<int> passed;
    // By node. An entry stays after its boss is beaten, so passed has to be checked first.
    std::map<int, EnemyHealth> wounded;
    int lastNode = 0;  // in a group, see lastNodes
};

// Assigning a new value clears passed nodes, wounds and the last node together. Seasons are
// counted in whole weeks from time 0: at 1,000,000 the season is 1, which began at 604,800.
Progress& ProgressOf(Player& player) {
    auto& progress = player.Of<Progress>();
    const int season = player.world.Now() / seasonLength;
    if (progress.season != season) progress = {.season = season};
    return progress;
}

// The progress on the map that all players share; the boxes that each of them has taken, and where he is.
struct Group {
    Progress progress;
    // The version of the map in GetGroupMap is made from this, so whatever changes passed or
    // wounded has to increase it.
    int changes = 0;        // number of changes since the season began
    int neighbourCame = 0;  // time of the neighbours' last step
    std::map<std::int64_t, std::set<int>> boxes;
    std::map<std::int64_t, int> lastNodes;
};

// New players get the items that the first steps cost.
struct Visitor {
    bool wasWelcomed = false;
};

// The first access in a new day clears everything, including the boxes taken by each player.
// Setting neighbourCame to the current time makes the neighbours wait for a full pause before
// their first step.
Group& GroupOf(GameWorld& world) {
    auto& group = world.Of<Group>();
    const int season = world.Now() / groupLength;
    if (group.progress.season != season) {
        group = {};
        group.progress.season = season;
        group.neighbourCame = world.Now();
    }
    return group;
}

// Returns null both for a node without an event and for an event that isn't in the table. Callers
// treat the two alike.
const event_proto* EventOf(const GameWorld& world, const pve_map_node_proto& node) {
    return node.event_id >= 1 ? world.tables.Get<event_proto>(node.event_id) : nullptr;
}

// Nodes without an event are done as soon as they are reached.
bool IsDone(const GameWorld& world, const Progress& progress, int nodeId);
// One finished predecessor is enough, from either list. This and IsDone call each other to look
// back through nodes without events, until they meet a start node, a node with an event or one
// without predecessors. The table therefore must not contain a circle of nodes without events.
bool IsReached(const GameWorld& world, const Progress& progress, const pve_map_node_proto& node) {
    const auto isDone = [&](int id) { return IsDone(world, progress, id); };
    return (node.c_events_layer == 1 && node.node_type == PveMapDefine::NODE_TYPE_START) ||
           std::ranges::any_of(node.c_pre_nodes, isDone) || std::ranges::any_of(node.pre_events, isDone);
}
bool IsDone(const GameWorld& world, const Progress& progress, int nodeId) {
    const auto* const node = world.tables.Get<pve_map_node_proto>(nodeId);
    if (!node) return false;
    return EventOf(world, *node) ? progress.passed.contains(nodeId) : IsReached(world, progress, *node);
}

// The length has to be the one by which the season was calculated, as the times are derived from
// both: season 2 with a length of 86,400 lasts from 172,800 to 259,200.
template <class Reply>
void Fill(const Progress& progress, int length, Reply& reply) {
    const auto addNode = [&](int id, int status) -> node_info& {
        node_info& node = *reply.add_nodes();
        node.set_id(id);
        node.set_status(status);
        return node;
    };
    for (const int id : progress.passed) addNode(id, PveMapDefine::NODE_STATE_PASSED);
    for (const auto& [id, health] : progress.wounded) {
        // Visit stores the health after a victory too. Without this check, a beaten boss would be
        // sent twice, with different states.
        if (progress.passed.contains(id)) continue;
        node_info& node = addNode(id, PveMapDefine::NODE_STATE_UNLOCK);
        for (const auto& [monster, left] : health) {
            monster_hp& each = *node.add_monster_hps();
            each.set_id(monster);
            each.set_hp(left);
        }
    }
    reply.set_start_time(progress.season * length);
    reply.set_end_time((progress.season + 1) * length);
}

// Thousands of a node's id are its map, so 101003 belongs to map 101. Nodes without an event are
// refused, as there is nothing to visit, and this lets Visit use the event without checking for
// null.
const pve_map_node_proto& FindReachable(Player& player, const Progress& progress, int mapId, int nodeId) {
    const auto& node = player.Find<pve_map_node_proto>(nodeId);
    RefuseUnless(node.Id / 1000 == mapId && EventOf(player.world, node));
    RefuseUnless(!progress.passed.contains(nodeId), Refusal::NotFound);  // others may be faster
    RefuseUnless(IsReached(player.world, progress, node), Refusal::TooEarly);
    return node;
}

// Starts the event of a node. Returns false if the player has lost against its boss.
template <class Level>
bool Visit(Player& player, Progress& progress, const pve_map_node_proto& node, int levelType, int team,
           Player::Rewards* rewards) {
    const event_proto& event = *EventOf(player.world, node);
    if (event.event_type == PveMapDefine::NODE_EVENT_TYPE_BOSS) {
        // For the first fight this creates an empty entry; later ones start with the health that
        // was left.
        BattleSetup setup{.enemyHealth = progress.wounded[node.Id]};
        // Buffs aren't stored anywhere. They are collected from the passed nodes before each boss
        // fight, so every passed buff node counts in all later fights of the season.
        for (const int id : progress.passed) {
            const auto* const done = player.tables.Get<pve_map_node_proto>(id);
            const auto* const found = done ? EventOf(player.world, *done) : nullptr;
            if (!found) continue;
            if (found->event_type == PveMapDefine::NODE_EVENT_TYPE_BUFF_ROLE)
                setup.heroBuffs.push_back(found->event_arg);
            if (found->event_type == PveMapDefine::NODE_EVENT_TYPE_BUFF_BOSS)
                setup.enemyBuffs.push_back(found->event_arg);
        }
        const bool won = Fight(player, player.Find<Level>(event.event_arg), levelType, team, rewards, &setup);
        // Stored before a defeat returns, so that the next attempt continues from here. On the
        // group's map, the next attempt may be another player's.
        progress.wounded[node.Id] = setup.enemyHealth;
        if (!won) return false;
    } else if (event.event_type == PveMapDefine::NODE_EVENT_TYPE_BOX) {
        for (const int loot : player.Find<chest_proto>(event.event_arg).chest_reward)
            player.GiveLoot(loot, rewards);
    }
    // Buff nodes get here without doing anything else: to be passed is their whole effect.
    progress.passed.insert(node.Id);
    return true;
}

// The season's map

void GetSeasonMap(Player& player, const get_ap_map_info_c2s&, get_ap_map_info_s2c& reply) {
    const Progress& progress = ProgressOf(player);
    reply.set_map_id(seasonMap);
    reply.set_last_node(progress.lastNode);
    reply.set_player_lv(static_cast<int>(player.Get(AttrKeyDefine::PLAYER_LEVEL)));
    Fill(progress, seasonLength, reply);
    Entries::Of(player, LevelDefine::LEVEL_TYPE_SINGLE_PVE).Fill(reply);
}

void VisitSeasonNode(Player& player, const battle_ap_level_c2s& request, battle_ap_level_s2c& reply) {
    constexpr int type = LevelDefine::LEVEL_TYPE_SINGLE_PVE;
    Progress& progress = ProgressOf(player);
    const auto& node = FindReachable(player, progress, seasonMap, request.node_id());
    Entries& entries = Entries::Of(player, type);
    const int cost = Entries::CostOf(player, type);
    // Checked before the fight but subtracted after it, and a defeat costs as much as a victory.
    RefuseUnless(entries.count >= cost, Refusal::NotEnough);
    const bool won =
        Visit<ap_level_proto>(player, progress, node, type, request.team(), reply.mutable_rewards());
    // The client expects 0 for a victory.
    reply.set_is_win(won ? 0 : 1);
    progress.lastNode = node.Id;
    entries.count -= cost;
    reply.set_time(entries.time);
    reply.set_count(entries.count);
}

// The group's map

// The neighbours take a step from time to time, but leave the last node of each layer to the player.
void LetNeighboursPlay(GameWorld& world, Group& group) {
    constexpr int pause = 20;
    if (world.Now() - group.neighbourCame < pause) return;
    // Set even if no node is found below, so the table is searched once per pause at most. Steps
    // that were missed aren't made up for: after 200 seconds without a request, the neighbours
    // still take one step, not ten.
    group.neighbourCame = world.Now();
    for (const pve_map_node_proto* const node : world.tables.GetAll<pve_map_node_proto>()) {
        if (node->Id / 1000 != groupMap || node->node_type == PveMapDefine::NODE_TYPE_END) continue;
        if (!EventOf(world, *node) || group.progress.passed.contains(node->Id)) continue;
        if (!IsReached(world, group.progress, *node)) continue;
        // Neighbours don't fight. Even a boss is simply marked as passed, and nobody gets its
        // rewards.
        group.progress.passed.insert(node->Id);
        ++group.changes;
        return;
    }
}

void GetGroupMap(Player& player, const get_many_pve_info_c2s& request, get_many_pve_info_s2c& reply) {
    constexpr int welcome = 12;
    // The exchange sets the flag while reading it, so a player gets these items once, not once per
    // season. Only the kind of item is taken from the cost; the amount is 12.
    if (!std::exchange(player.Of<Visitor>().wasWelcomed, true)) {
        const auto& cost = player.Find<const_params>(ConstProtoDefine::GROUP_PVE_ENTER_COSTTIMES).values;
        player.Give({{At(cost, 0), welcome}}, nullptr);
    }
    Group& group = GroupOf(player.world);
    LetNeighboursPlay(player.world, group);
    reply.set_map_id(groupMap);
    // Identifies the current state of the map. The client sends 0 to get everything.
    const int version = group.changes + 1;
    reply.set_syn_time(version);
    // One more than the number of changes, the version is never 0, so a request with 0 always gets
    // the full reply. After 3 changes it is 4, and a client that sends 4 gets only the map's id
    // and the version.
    if (request.syn_time() == version) return;
    Fill(group.progress, groupLength, reply);
    reply.set_last_node(group.lastNodes[player.Sid()]);
    for (const int box : group.boxes[player.Sid()]) reply.add_ids(box);
}

void VisitGroupNode(Player& player, const battle_multi_level_c2s& request, battle_multi_level_s2c& reply) {
    Group& group = GroupOf(player.world);
    RefuseUnless(request.map_id() == groupMap);
    const auto& node = FindReachable(player, group.progress, groupMap, request.node_id());
    // Paid after the checks, so a node that another player has just passed costs nothing. The
    // fight's result comes later and doesn't matter for the price.
    player.Pay({player.Find<const_params>(ConstProtoDefine::GROUP_PVE_ENTER_COSTTIMES).values});
    const bool won = Visit<group_pve_proto>(player, group.progress, node, LevelDefine::LEVEL_TYPE_MULT_PVE,
                                            request.team(), reply.mutable_rewards());
    reply.set_is_win(won ? 0 : 1);
    if (won && EventOf(player.world, node)->event_type == PveMapDefine::NODE_EVENT_TYPE_BOSS)
        player.Did(Deed::AlliedBoss);
    group.lastNodes[player.Sid()] = node.Id;
    // A defeat counts as a change too, because the boss may have lost health that the others
    // should see.
    ++group.changes;
}

void TakeGroupBox(Player& player, const take_pve_achieve_reward_c2s& request,
                  take_pve_achieve_reward_s2c& reply) {
    Group& group = GroupOf(player.world);
    const auto& boxes = player.Find<pve_map_proto>(request.map_id()).completion_reward;
    // A row starts with the id of the box, followed by the number of bosses it needs.
    const auto box = std::ranges::find(boxes, request.id(), [](const auto& row) { return At(row, 0); });
    RefuseUnless(request.map_id() == groupMap && box != boxes.end());
    const auto isBoss = [&](int id) {
        const auto* const event = EventOf(player.world, player.Find<pve_map_node_proto>(id));
        return event && event->event_type == PveMapDefine::NODE_EVENT_TYPE_BOSS;
    };
    // Bosses count no matter who has beaten them, the neighbours included. A box that needs 3 is
    // refused while only 2 are passed.
    RefuseUnless(std::ranges::count_if(group.progress.passed, isBoss) >= At(*box, 1), Refusal::TooEarly);
    // The insertion is both the check and the record. It comes last, so that a box refused for
    // another reason isn't marked as taken.
    RefuseUnless(group.boxes[player.Sid()].insert(request.id()).second, Refusal::AlreadyTaken);
    for (const int loot : player.Find<chest_proto>(request.id()).chest_reward)
        player.GiveLoot(loot, reply.mutable_rewards());
}

}  // namespace

void RegisterPveMapRules(Rulebook& rules) {
    rules.On(GetSeasonMap);
    rules.On(VisitSeasonNode);
    rules.On(GetGroupMap);
    rules.On(VisitGroupNode);
    rules.On(TakeGroupBox);
}

}  // namespace Practice
