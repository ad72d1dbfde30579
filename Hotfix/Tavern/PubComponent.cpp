/*
 * Keeps the player's bounties in step with the server and tells the rest of the client when they
 * change. The request coroutines share one path: they ask, leave the list untouched if there is no
 * reply, otherwise merge the answer through AddOrUpdateTask or RemoveTask, and end in Notify.
 * Bounties are shared objects, so a window that holds one sees later updates to it. Whether a
 * bounty has finished isn't sent but worked out from the server clock. The helpers at the end turn
 * heroes into the plain attributes that PubRules compares.
 */
#include "Hotfix/Tavern/PubComponent.h"

#include "Engine/Core/Format.h"
#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Core/SortHelper.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Tavern/Events.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {
namespace {

// Call this after the list has been changed, because listeners read the component again instead of
// relying on the passed bounties alone.
void Notify(PubChange change, std::vector<PubTask> tasks = {}) {
    RedDotDataManager::Instance().RefreshRedDot(RedDotDefine::TYPE_PUB);
    UIEventComponent::Instance().Invoke(EventIdType::PUB_TASK_CHANGE, change, std::move(tasks));
}

}  // namespace

// Proto must be set before this runs, since the star condition is taken from it.
void PubTaskData::Update(const pub_task& info) {
    IsLock = info.is_lock();
    IsRuning = info.is_running();
    StartTime = info.begin_run_time();
    // The message carries the whole group, so the old workers are dropped. Without this, a second
    // update would list the same heroes twice.
    Workers.clear();
    for (const pub_worker& worker : info.task_group())
        Workers.push_back({worker.role_id(), worker.role_tid()});
    const auto& ids = info.finish_condition();
    Conditions = PubRules::Conditions(*Proto, {ids.begin(), ids.end()});
}

// With StartTime 1000 and a task_time of 600, the bounty runs up to second 1599 and is finished
// from 1600 on. A bounty that hasn't started returns early, so the clock can't mark it as
// finished.
int PubTaskData::State() const {
    if (!IsRuning) return PubDefine::TASK_STATE_UNSTART;
    isFinished = isFinished || TimeHelper::ServerNowSeconds() >= EndTime();
    return isFinished ? PubDefine::TASK_STATE_FINISH : PubDefine::TASK_STATE_RUNING;
}

// Takes the seconds left: 150 of 600 gives 0.75. A bounty without a duration counts as complete,
// which also avoids dividing by zero.
float PubTaskData::Progress(int left) const {
    if (Proto->task_time <= 0) return 1;
    return 1 - static_cast<float>(left) / static_cast<float>(Proto->task_time);
}

std::vector<reward_info> PubTaskData::Rewards() const {
    return LootHelper::GetLootRewardInfos(Proto->task_reward);
}

// Sorts a copy, so the member keeps the order in which bounties arrived. The state constants 0, 1
// and 2 put running bounties after open ones and finished ones last; star and row id decide
// between equal states.
std::vector<PubTask> PubComponent::GetAllTask() const {
    std::vector<PubTask> sorted = tasks;
    SortHelper::Sort(sorted, [](const PubTask& task) {
        return std::tuple(task->State(), task->Proto->star, task->Proto->Id);
    });
    return sorted;
}

PubTask PubComponent::Get(const std::string& sid) const {
    const auto found = std::ranges::find(tasks, sid, &PubTaskData::Sid);
    return found == tasks.end() ? nullptr : *found;
}

std::set<std::string> PubComponent::WorkingRoles() const {
    std::set<std::string> roles;
    for (const PubTask& task : tasks) {
        for (const auto& worker : task->Workers) roles.insert(worker.sid);
    }
    return roles;
}

// The second value of the constant is the price for one bounty. Three open, unlocked bounties at a
// price of 10 cost 30; locked, running and finished ones add nothing, so the result can be 0.
int PubComponent::GetRefreshCost() const {
    const auto open = std::ranges::count_if(tasks, [](const PubTask& task) {
        return task->State() == PubDefine::TASK_STATE_UNSTART && !task->IsLock;
    });
    return static_cast<int>(open) * ConstHelper::GetConst(ConstProtoDefine::BOUNTY_REFRESH_CONSUMPTION, 1);
}

// Changes a known bounty in place and appends an unknown one. Without a config row it logs, leaves
// the list as it is and returns null, so callers must test the result before they announce it.
PubTask PubComponent::AddOrUpdateTask(const pub_task& info) {
    const auto* const proto = ConfigComponent::Get<bounty_task>(info.pub_task_tid());
    if (!proto) {
        Log::Error(Engine::Format("bounty_task has no row {0}", info.pub_task_tid()));
        return nullptr;
    }
    PubTask task = Get(info.pub_task_sid());
    if (!task) task = tasks.emplace_back(std::make_shared<PubTaskData>(info.pub_task_sid(), *proto));
    // A known bounty may arrive with another row id, so the row is set again, and before Update,
    // which reads it.
    task->Proto = proto;
    task->Update(info);
    return task;
}

// Drops the list's reference; a window that still holds the bounty keeps it alive. An unknown sid
// changes nothing.
void PubComponent::RemoveTask(const std::string& sid) {
    std::erase_if(tasks, [&](const PubTask& task) { return task->Sid == sid; });
}

Engine::Task<> PubComponent::RequestTasks(Lock lock) {
    if (!IsExpired()) co_return;
    // The day is taken before the wait. If it changes while the request is under way, the list
    // still counts as the earlier day's and is requested again, instead of passing for the new
    // day's.
    const Period today = DaysComponent::Today();
    const request_pub_tasks_c2s request;
    const auto reply = co_await Ask<request_pub_tasks_s2c>(request, lock);
    if (!reply) co_return;
    // The old list is given up once the reply is there, so a failed request leaves it in place.
    // The bounties that follow are new objects, even for a sid that was listed before.
    tasks.clear();
    for (const pub_task& info : reply->pub_tasks()) AddOrUpdateTask(info);
    // Both fields are set before Notify, because the window reads the end of the day when it
    // handles the change.
    listReady = true;
    day = today;
    Notify(PubChange::Loaded);
}

Engine::Task<> PubComponent::AddTask(int itemId) {
    use_add_pub_task_item_c2s request;
    request.set_item_tid(itemId);
    const auto reply = co_await Ask<use_add_pub_task_item_s2c>(request);
    if (!reply || !reply->has_add_task()) co_return;
    if (const PubTask task = AddOrUpdateTask(reply->add_task())) Notify(PubChange::Added, {task});
}

Engine::Task<> PubComponent::RefreshTasks() {
    const refresh_pub_task_by_item_c2s request;
    const auto reply = co_await Ask<refresh_pub_task_by_item_s2c>(request);
    if (!reply) co_return;
    // Removal comes first, so a bounty that the reply both deletes and adds ends up in the list.
    for (const pub_task& info : reply->del_tasks()) RemoveTask(info.pub_task_sid());
    std::vector<PubTask> added;
    for (const pub_task& info : reply->add_tasks()) {
        if (PubTask task = AddOrUpdateTask(info)) added.push_back(std::move(task));
    }
    // Raised even if nothing was added, since bounties may have been removed.
    Notify(PubChange::Refreshed, std::move(added));
}

Engine::Task<> PubComponent::SetLock(std::string sid, bool isLock) {
    update_pub_task_lock_state_c2s request;
    request.set_pub_task_sid(sid);
    request.set_is_lock(isLock);
    const auto reply = co_await Ask<update_pub_task_lock_state_s2c>(request);
    // Looked up after the wait, because the list may have been replaced or the bounty removed in
    // the meantime. The sid is a by-value parameter so that it outlives the caller's string.
    const PubTask task = Get(sid);
    if (!reply || !task) co_return;
    task->IsLock = isLock;
    Notify(PubChange::Locked, {task});
}

Engine::Task<> PubComponent::StartTask(std::string sid, std::vector<std::string> roles) {
    add_worker_to_pub_task_c2s request;
    request.set_pub_task_sid(sid);
    for (const std::string& role : roles) request.add_role_ids(role);
    const auto reply = co_await Ask<add_worker_to_pub_task_s2c>(request);
    if (!reply || !reply->has_refresh_task()) co_return;
    // The running flag, the start time and the workers all come from the reply; nothing is marked
    // as started in advance.
    if (const PubTask task = AddOrUpdateTask(reply->refresh_task())) Notify(PubChange::Started, {task});
}

Engine::Task<> PubComponent::CollectReward(std::string sid) {
    pub_task_reward_c2s request;
    request.set_pub_task_sid(sid);
    const auto reply = co_await Ask<pub_task_reward_s2c>(request);
    if (!reply) co_return;
    // Once the bounty has left the list, WorkingRoles no longer counts its heroes, so they are
    // free when listeners hear of the change.
    RemoveTask(sid);
    ShowRewards(reply->rewards());
    Notify(PubChange::Removed);
}

Engine::Task<> PubComponent::FinishByItem(std::string sid) {
    pub_task_finish_by_item_c2s request;
    request.set_pub_task_sid(sid);
    const auto reply = co_await Ask<pub_task_finish_by_item_s2c>(request);
    if (!reply) co_return;
    RemoveTask(sid);
    ShowRewards(reply->rewards());
    Notify(PubChange::Removed);
}

Engine::Task<bool> PubComponent::HasFinishPub() {
    if (!UISystemHelper::IsOpen(SystemDefine::PUB)) co_return false;
    // This is for a red dot: don't block the screen.
    if (!listReady) co_await RequestTasks(Lock::Nothing);
    // The earliest end among the running bounties, or empty if none is running. The first one is
    // compared with INT64_MAX and so wins; ends at 500 and 300 leave 300.
    std::optional<std::int64_t> next;
    for (const PubTask& task : tasks) {
        const int state = task->State();
        if (state == PubDefine::TASK_STATE_FINISH) co_return true;
        if (state == PubDefine::TASK_STATE_RUNING) next = std::min(next.value_or(INT64_MAX), task->EndTime());
    }
    if (next) RedDotDataManager::Instance().UpdateRedDotTime(RedDotDefine::TYPE_PUB, *next);
    co_return false;
}

// A hero without a config row gets class 0. That meets no class condition made by
// PubRules::Conditions, whose class ids start at 100.
PubRoleData PubHelper::RoleOf(const CreatureData& role) {
    const role_proto* const proto = RoleHelper::GetRoleProto(role.Tid());
    return {.star = static_cast<int>(role.GetByKey(AttrKeyDefine::STAR)),
            .race = static_cast<int>(role.GetByKey(AttrKeyDefine::ELE)),
            .cls = proto ? proto->role_class : 0};
}

std::vector<CreatureData*> PubHelper::AutoFillRoles(const PubTaskData& task) {
    const auto free = RoleComponent::Instance().GetRolesByFilter(PubComponent::Instance().WorkingRoles());
    // Filled in the same order as the free heroes, because AutoFill answers with positions that
    // are then used as indexes into that list.
    std::vector<PubRoleData> roles;
    for (const CreatureData* role : free) roles.push_back(RoleOf(*role));
    std::vector<CreatureData*> chosen;
    if (const auto positions = PubRules::AutoFill(task.Conditions, task.Proto->task_num, roles)) {
        for (const int position : *positions) chosen.push_back(free[static_cast<std::size_t>(position)]);
    }
    return chosen;
}

// Two stars share a frame: 2 and 3 give frame 2, 7 gives 4. From 8 on the result stays at 5, the
// highest frame name used here.
std::string PubHelper::GetStarFrameName(int star) {
    return "task_star_0" + std::to_string(std::clamp(star / 2 + 1, 1, 5));
}

}  // namespace Hotfix
