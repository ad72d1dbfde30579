/*
 * Manages a list of tasks that take time and need heroes who meet their conditions. GetTasks fills
 * the list once a day, and items can add tasks or replace those that are neither locked nor
 * running. Start assigns heroes; Collect, after the time is over, or FinishByItem, at a price,
 * then give the reward and remove the task. All of them work on the same vector in Tavern, so a
 * reference to a task is valid only until the list changes.
 */
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/tavern.pb.h"
#include "Hotfix/Tavern/PubRules.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"

// Bounty tasks, on which the player sends heroes.
namespace Practice {

using namespace Hotfix;

namespace {

struct Tavern {
    std::vector<pub_task> tasks;
    int day = 0;   // when the list was created
    // Never decreases, even when tasks are removed, because it provides both unique ids and the
    // position in the table for the first tasks.
    int made = 0;  // number of tasks created so far
};

// The result refers to an element of the list. Don't keep it while tasks are added or erased.
pub_task& Find(Player& player, const std::string& sid) {
    auto& tasks = player.Of<Tavern>().tasks;
    const auto found = std::ranges::find(tasks, sid, &pub_task::pub_task_sid);
    RefuseUnless(found != tasks.end(), Refusal::NotFound);
    return *found;
}

// The conditions are copied into the task, and Start checks this copy. As the counter is
// incremented first, ids start at 1.
pub_task& Add(Player& player, const bounty_task& kind) {
    Tavern& tavern = player.Of<Tavern>();
    pub_task& task = tavern.tasks.emplace_back();
    task.set_pub_task_sid(std::to_string(++tavern.made));
    task.set_pub_task_tid(kind.Id);
    for (const int id : kind.task_conditions) task.add_finish_condition(id);
    return task;
}

// Adds a random task. The more stars, the rarer it is.
pub_task& AddAny(Player& player, int fromStar = 0) {
    std::vector<const bounty_task*> kinds;
    for (const auto* kind : player.tables.GetAll<bounty_task>()) {
        if (kind->star >= fromStar) kinds.push_back(kind);
    }
    // The weight is one divided by the stars: a kind with 4 stars has a weight of 0.25 and is
    // drawn a quarter as often as one with 1 star. Stars in the table have to be above 0.
    return Add(player, *player.world.Pick(kinds, [](const auto* kind) { return 1.0 / kind->star; }));
}

bool IsReplaced(const pub_task& task) { return !task.is_lock() && !task.is_running(); }

void GetTasks(Player& player, const request_pub_tasks_c2s&, request_pub_tasks_s2c& reply) {
    Tavern& tavern = player.Of<Tavern>();
    if (const int today = player.world.Today(); std::exchange(tavern.day, today) != today) {
        // Locked and running tasks survive the change of the day. They aren't subtracted from the
        // number of new tasks, so the list can be longer than the daily number.
        std::erase_if(tavern.tasks, IsReplaced);
        const auto level = static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL));
        const int count =
            player.Find<const_params>(ConstProtoDefine::BOUNTY_MAXIMUM_TASK_PER_DAY).values.at(0) +
            player.tables.GetOrEmpty<vip_privilege>(level).bounty_maximum_task_per_day;
        // The first tasks of a new player are one of each kind.
        const auto& kinds = player.tables.GetAll<bounty_task>();
        for (int i = 0; i < count; ++i) {
            // With 8 kinds and 5 tasks a day, the first day brings kinds 0 to 4, and the second
            // brings 5 to 7 and two random ones. Tasks added by items increase the counter as
            // well.
            if (tavern.made < std::ssize(kinds)) {
                Add(player, *kinds[static_cast<std::size_t>(tavern.made)]);
            } else {
                AddAny(player);
            }
        }
    }
    // Done at every request, not just on a new day, and for running tasks too: the other handlers
    // need the row of a task.
    std::erase_if(tavern.tasks,
                  [&](const pub_task& task) { return !player.tables.Get<bounty_task>(task.pub_task_tid()); });
    for (const pub_task& task : tavern.tasks) *reply.add_pub_tasks() = task;
}

void AddByItem(Player& player, const use_add_pub_task_item_c2s& request, use_add_pub_task_item_s2c& reply) {
    const auto itemOf = [&](int key) { return player.Find<const_params>(key).values.at(0); };
    const bool isAdvanced = request.item_tid() == itemOf(ConstProtoDefine::BOUNTY_ADVANCED);
    // Only the two items named in the constants are accepted, before one is paid.
    RefuseUnless(isAdvanced || request.item_tid() == itemOf(ConstProtoDefine::BOUNTY_ORDINARY));
    player.Pay({{request.item_tid(), 1}});
    constexpr int advancedStar = 4;
    *reply.mutable_add_task() = AddAny(player, isAdvanced ? advancedStar : 0);
}

void Refresh(Player& player, const refresh_pub_task_by_item_c2s&, refresh_pub_task_by_item_s2c& reply) {
    auto& tasks = player.Of<Tavern>().tasks;
    // Counted before the removal, as the same number of tasks has to be added afterwards.
    const auto count = std::ranges::count_if(tasks, IsReplaced);
    RefuseUnless(count > 0);
    player.Pay({player.Find<const_params>(ConstProtoDefine::BOUNTY_REFRESH_CONSUMPTION).values}, count);
    // The removed tasks are copied to the reply while they still exist. New ones are added after
    // the removal, or they would be erased with the old ones, being neither locked nor running.
    for (const pub_task& task : tasks) {
        if (IsReplaced(task)) *reply.add_del_tasks() = task;
    }
    std::erase_if(tasks, IsReplaced);
    for (int i = 0; i < count; ++i) *reply.add_add_tasks() = AddAny(player);
}

void Lock(Player& player, const update_pub_task_lock_state_c2s& request, update_pub_task_lock_state_s2c&) {
    pub_task& task = Find(player, request.pub_task_sid());
    // The lock only matters for replacement, from which a running task is exempt anyway.
    RefuseUnless(!task.is_running());
    task.set_is_lock(request.is_lock());
}

void Start(Player& player, const add_worker_to_pub_task_c2s& request, add_worker_to_pub_task_s2c& reply) {
    pub_task& task = Find(player, request.pub_task_sid());
    const auto& kind = player.Find<bounty_task>(task.pub_task_tid());
    // The set reveals duplicates: for a task that needs 3 heroes, the ids a, a, b make a set of 2
    // and are refused. The size of the request is compared as well, since a, a, b, c would make a
    // set of 3.
    const std::set<std::string> sids(request.role_ids().begin(), request.role_ids().end());
    RefuseUnless(!task.is_running() && std::ssize(sids) == kind.task_num &&
                 request.role_ids_size() == kind.task_num);
    // A hero can work on one task at a time. Heroes become free when their task is removed from
    // the list.
    for (const pub_task& other : player.Of<Tavern>().tasks) {
        for (const pub_worker& busy : other.task_group()) RefuseUnless(!sids.contains(busy.role_id()));
    }
    std::vector<PubRoleData> roles;
    std::vector<pub_worker> workers;
    for (const std::string& sid : request.role_ids()) {
        const role_info& hero = player.Hero(sid);
        const auto& row = player.Find<role_proto>(hero.tid());
        roles.push_back({.star = static_cast<int>(Possessions::Get(hero, AttrKeyDefine::STAR)),
                         .race = row.ele,
                         .cls = row.role_class});
        auto& worker = workers.emplace_back();
        worker.set_role_id(sid);
        worker.set_role_tid(hero.tid());
    }
    const auto& ids = task.finish_condition();
    // Each condition needs at least one matching hero, but one hero may fulfil several.
    for (const auto& condition : PubRules::Conditions(kind, {ids.begin(), ids.end()})) {
        RefuseUnless(std::ranges::any_of(
            roles, [&](const auto& role) { return PubRules::IsMatchCondition(condition, role); }));
    }
    // The task is changed only here, after all checks, so a refused request leaves it as it was.
    task.set_is_running(true);
    task.set_begin_run_time(player.world.Now());
    for (const pub_worker& worker : workers) *task.add_task_group() = worker;
    *reply.mutable_refresh_task() = task;
}

void Reward(Player& player, const pub_task& task, Player::Rewards* rewards) {
    for (const int loot : player.Find<bounty_task>(task.pub_task_tid()).task_reward)
        player.GiveLoot(loot, rewards);
    // The loot is given first because the task is an element of this list and is gone afterwards.
    // The lambda has its own copy of the id, as erasing moves elements while they are still being
    // compared.
    std::erase_if(player.Of<Tavern>().tasks,
                  [sid = task.pub_task_sid()](const pub_task& each) { return each.pub_task_sid() == sid; });
}

void Collect(Player& player, const pub_task_reward_c2s& request, pub_task_reward_s2c& reply) {
    const pub_task& task = Find(player, request.pub_task_sid());
    const int end = task.begin_run_time() + player.Find<bounty_task>(task.pub_task_tid()).task_time;
    // A task that hasn't been started has no start time, so its end would seem long past. That's
    // why is_running is checked too.
    RefuseUnless(task.is_running() && player.world.Now() >= end, Refusal::TooEarly);
    Reward(player, task, reply.mutable_rewards());
}

void FinishByItem(Player& player, const pub_task_finish_by_item_c2s& request,
                  pub_task_finish_by_item_s2c& reply) {
    const pub_task& task = Find(player, request.pub_task_sid());
    RefuseUnless(task.is_running());
    const auto& price = player.Find<bounty_task>(task.pub_task_tid()).task_cast;
    // The second value of the price is the amount. If it is 0, finishing is free and there is
    // nothing to pay.
    if (At(price, 1) > 0) player.Pay({price});
    Reward(player, task, reply.mutable_rewards());
}

}  // namespace

void RegisterTavernRules(Rulebook& rules) {
    rules.On(GetTasks);
    rules.On(AddByItem);
    rules.On(Refresh);
    rules.On(Lock);
    rules.On(Start);
    rules.On(Collect);
    rules.On(FinishByItem);
}

}  // namespace Practice
