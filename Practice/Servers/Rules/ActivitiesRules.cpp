/*
 * Runs the rewards that depend on time: gifts for time online, activities with login days and
 * targets, sign-ins, the level fund and the rotating deals. Activities and sign-ins share the
 * player's Calendar, which is brought up to date whenever a rule asks for it. It supplies two
 * different measures: days since the first visit decide when an activity runs, while days with a
 * visit decide which login and sign-in rewards are due. Rules check these first, then give the
 * reward and remember it.
 */
#include "Hotfix/Activities/ActivityDefine.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/MissionsRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct OnlineGifts {
    // The id of the last gift taken. Gifts are taken in the order 1, 2, 3, so this number
    // describes all of them.
    int taken = 0;
    int takenAt = 0;  // when the last one was taken, in seconds online
};

// Returns when the player would have taken the last gift, had he been online ever since.
int WaitsSince(const Player& player, const OnlineGifts& gifts) {
    // With 900 seconds online, the last gift taken at 600 and a clock of 10000, the player has
    // waited 300 seconds, so this returns 9700. Time offline moves the result forward and doesn't
    // count as waiting.
    return player.world.Now() - (player.OnlineSeconds() - gifts.takenAt);
}

void GetOnlineGifts(Player& player, const get_new_online_c2s&, get_new_online_s2c& reply) {
    const auto& gifts = player.Of<OnlineGifts>();
    reply.set_last_time(WaitsSince(player, gifts));
    for (int id = 1; id <= gifts.taken; ++id) reply.add_ids(id);
}

void TakeOnlineGift(Player& player, const take_new_online_reward_c2s& request,
                    take_new_online_reward_s2c& reply) {
    auto& gifts = player.Of<OnlineGifts>();
    const auto& gift = player.Find<on_offline>(request.id());
    const int waited = player.OnlineSeconds() - gifts.takenAt;
    RefuseUnless(gift.Id > gifts.taken, Refusal::AlreadyTaken);
    // Only the next gift can be taken. After gift 2, gift 4 is too early however long the player
    // has waited, and gift 3 needs its own time since gift 2.
    RefuseUnless(gift.Id == gifts.taken + 1 && waited >= gift.time, Refusal::TooEarly);
    player.Give(gift.reward, reply.mutable_reward());
    // The wait for the next gift starts at zero; surplus time isn't carried over.
    gifts = {.taken = gift.Id, .takenAt = player.OnlineSeconds()};
    reply.set_last_time(player.world.Now());
}

// A player's own calendar. Activities begin and end so many days after his first visit, and some count the
// days on which he has been here.
struct Calendar {
    // Numbers of days as in world.Today(). They become times when multiplied by 86400.
    int firstDay = 0, lastDay = 0;
    // Days with a visit, not days that have passed. 0 means that the calendar hasn't been used
    // yet.
    int days = 0;
};

const Calendar& CalendarOf(Player& player) {
    auto& calendar = player.Of<Calendar>();
    const int today = player.world.Today();
    if (calendar.days == 0) calendar.firstDay = today;
    // Counts each day once, at the first call on it. With calls on the days 100, 100 and 103, days
    // becomes 1, 1 and 2, while firstDay stays 100.
    if (std::exchange(calendar.lastDay, today) != today) ++calendar.days;
    return calendar;
}

int BeginOf(Player& player, const activity_proto& activity) {
    return (CalendarOf(player).firstDay + activity.start_time) * 86400;
}

bool IsOn(Player& player, const activity_proto& activity) {
    const int age = player.world.Today() - CalendarOf(player).firstDay;
    // The end is exclusive: with a start_time of 0 and an end_time of 7, the activity runs at the
    // ages 0 to 6.
    return age >= activity.start_time && age < activity.end_time;
}

// Activities that aren't running are refused like unknown ones, so the rules below needn't check
// the time again.
const activity_proto& FindRunning(Player& player, int id) {
    const auto& activity = player.Find<activity_proto>(id);
    RefuseUnless(IsOn(player, activity), Refusal::NotFound);
    return activity;
}

struct TakenActivities {
    std::map<int, std::set<int>> taken;  // days or missions, by activity
    std::map<int, int> firstDays;        // values of Calendar::days at the first visits, by activity
};

// Returns on how many days the player has been here since the activity began. Counts from the first call.
int DaysIn(Player& player, const activity_proto& activity) {
    const int days = CalendarOf(player).days;
    // The first call fixes the starting value, and try_emplace keeps it afterwards. If the player
    // missed days before the activity, a late first call loses visits, so GetActivities makes this
    // call for each running activity.
    auto& firstDays = player.Of<TakenActivities>().firstDays;
    // Less than start_time + 1 if the player missed a day before.
    const auto [first, isNew] = firstDays.try_emplace(activity.Id, std::min(days, activity.start_time + 1));
    // The first day counts as 1. With a start_time of 3 and a visit every day, a first call at age
    // 5 finds days = 6 and stores 4, so the result is 3.
    return days - first->second + 1;
}

void GetActivities(Player& player, const get_activity_info_c2s&, get_activity_info_s2c& reply) {
    for (const activity_proto* activity : player.tables.GetAll<activity_proto>()) {
        if (!IsOn(player, *activity)) continue;
        DaysIn(player, *activity);  // begins to count
        activity_info& info = *reply.add_activity();
        info.set_tid(activity->Id);
        info.set_start_time(BeginOf(player, *activity));
        info.set_end_time((CalendarOf(player).firstDay + activity->end_time) * 86400);
    }
}

void GetLoginDays(Player& player, const get_activity_n_login_c2s& request, get_activity_n_login_s2c& reply) {
    const auto& activity = FindRunning(player, request.activity_id());
    reply.set_acc_day(DaysIn(player, activity));
    for (const int id : player.Of<TakenActivities>().taken[activity.Id]) reply.add_ids(id);
}

void TakeLoginDay(Player& player, const take_activity_n_login_reward_c2s& request,
                  take_activity_n_login_reward_s2c& reply) {
    const auto& activity = FindRunning(player, request.activity_id());
    const auto& day = player.Find<n_day_login>(request.id());
    auto& taken = player.Of<TakenActivities>().taken[activity.Id];
    // The id comes from the client, so the day must be one that this activity lists.
    RefuseUnless(std::ranges::count(activity.c_sub_id, day.Id) > 0);
    RefuseUnless(!taken.contains(day.Id), Refusal::AlreadyTaken);
    // Compares visits, so a missed day delays the reward.
    RefuseUnless(DaysIn(player, activity) >= day.day, Refusal::TooEarly);
    player.Give(day.reward, reply.mutable_rewards());
    taken.insert(day.Id);
}

void GetTargets(Player& player, const get_activity_n_task_c2s& request, get_activity_n_task_s2c& reply) {
    const auto& activity = FindRunning(player, request.activity_id());
    for (const int id : player.Of<TakenActivities>().taken[activity.Id]) reply.add_task_id_list(id);
}

void TakeTarget(Player& player, const take_activity_n_task_reward_c2s& request,
                take_activity_n_task_reward_s2c& reply) {
    const auto& activity = FindRunning(player, request.activity_id());
    const auto& day = player.Find<n_day_task>(request.day());
    auto& taken = player.Of<TakenActivities>().taken[activity.Id];
    // Both links are checked: the day must belong to the activity, and the mission to the day.
    RefuseUnless(std::ranges::count(activity.c_sub_id, day.Id) > 0 &&
                 std::ranges::count(day.task_id, request.task_id()) > 0);
    RefuseUnless(!taken.contains(request.task_id()), Refusal::AlreadyTaken);
    // active_day counts from 1 and from the activity's beginning, whether or not the player was
    // here: day 1 opens at once, day 3 opens 172800 seconds later.
    RefuseUnless(player.world.Now() >= BeginOf(player, activity) + (day.active_day - 1) * 86400,
                 Refusal::TooEarly);
    RefuseUnlessDone(player, request.task_id());
    for (const int loot : player.Find<mission_proto>(request.task_id()).reward) {
        player.GiveLoot(loot, reply.mutable_rewards());
    }
    // Stores the mission and not the day, since each mission of a day is taken separately.
    taken.insert(request.task_id());
}

struct SignIns {
    // firstDay counts visits, so days without one don't use up the group.
    int group = 1, firstDay = 1;  // a value of Calendar::days
    // How many rewards of the group were taken, and thus also the index of the next one.
    int received = 0;
};

int SignedDays(Player& player, const SignIns& signIns) {
    const auto length = static_cast<int>(player.Find<sign_group>(signIns.group).reward_id.size());
    // Both ends count, hence the + 1. In a group of 7 that began at visit 8, visit 10 gives 3
    // signed days, and visit 20 gives 13, limited to 7.
    return std::min(CalendarOf(player).days - signIns.firstDay + 1, length);
}

void GetSignIns(Player& player, const activity_sign_list_c2s&, activity_sign_list_s2c& reply) {
    auto& signIns = player.Of<SignIns>();
    const auto& group = player.Find<sign_group>(signIns.group);
    const int length = static_cast<int>(group.reward_id.size());
    const bool isOver = CalendarOf(player).days - signIns.firstDay >= length;
    // Moves on only when all rewards are received, so none is lost. For a group of 7 that began at
    // visit 1, this is possible from visit 8 on. Without a next group, the player stays in the
    // finished one.
    if (isOver && signIns.received == length && group.next_group_id != 0) {
        // Leaves received at its default of 0, and makes the current visit the first day of the
        // new group.
        signIns = {.group = group.next_group_id, .firstDay = CalendarOf(player).days};
    }
    reply.set_group_id(signIns.group);
    reply.set_already_day(signIns.received);
    reply.set_sign_day(SignedDays(player, signIns));
}

void ReceiveSignIns(Player& player, const activity_sign_reward_c2s&, activity_sign_reward_s2c& reply) {
    auto& signIns = player.Of<SignIns>();
    const auto& days = player.Find<sign_group>(signIns.group).reward_id;
    const int signedDays = SignedDays(player, signIns);
    RefuseUnless(signIns.received < signedDays, Refusal::AlreadyTaken);
    // Gives all outstanding rewards at once: with 2 received and 4 signed days, those at the
    // indexes 2 and 3. SignedDays is limited to the group's length, which keeps the index in
    // range.
    while (signIns.received < signedDays) {
        const int day = days[static_cast<std::size_t>(signIns.received++)];
        player.GiveLoot(player.Find<sign_data>(day).reward, reply.mutable_rewards());
    }
    reply.set_already_day(signIns.received);
}

struct LevelFund {
    std::set<int> levels;  // taken
};

void GetFund(Player& player, const level_fund_list_c2s&, level_fund_list_s2c& reply) {
    for (const int level : player.Of<LevelFund>().levels) {
        level_fund_state& state = *reply.add_states();
        state.set_lv(level);
        state.set_state(ActivityDefine::LevelFundDataHadReceived);
    }
}

void TakeFund(Player& player, const level_fund_reward_c2s& request, level_fund_reward_s2c& reply) {
    const auto& row = player.Find<level_reward>(request.lv());
    auto& taken = player.Of<LevelFund>().levels;
    RefuseUnless(!taken.contains(row.Id), Refusal::AlreadyTaken);
    // The row's id is also the player level that it requires.
    RefuseUnless(player.Get(AttrKeyDefine::PLAYER_LEVEL) >= row.Id, Refusal::TooEarly);
    player.GiveLoot(row.ordinary_reward, reply.mutable_rewards());
    // Ordinary and advanced rewards are given together, so one entry in levels covers both.
    for (const int loot : row.advanced_reward) player.GiveLoot(loot, reply.mutable_rewards());
    taken.insert(row.Id);
}

// Returns the current group of deals. None can be bought: that would need an app store.
template <class Deals>
void GetCurrentDeals(Player& player, int days, activity_limit_purchase_s2c& reply) {
    const auto& groups = player.tables.GetAll<Deals>();
    // Also prevents a division by zero in the modulo below.
    RefuseUnless(!groups.empty(), Refusal::NotFound);
    // Periods are counted from day 0, not from the player's first visit, so all players see the
    // same group. On day 100 with 7 days, the period is 14; of 3 groups, the one at index 2 is
    // current, and it expires when day 105 begins.
    const int period = player.world.Today() / days;
    reply.set_group_id(groups[static_cast<std::size_t>(period) % groups.size()]->Id);
    reply.set_expire_time((period + 1) * days * 86400);
}

void GetDeals(Player& player, const activity_limit_purchase_c2s& request,
              activity_limit_purchase_s2c& reply) {
    if (request.type() == ActivityDefine::SaleWeekType)
        return GetCurrentDeals<weekly_deals>(player, 7, reply);
    RefuseUnless(request.type() == ActivityDefine::SaleMonthType);
    // A month is a fixed period of 30 days here, independent of the calendar.
    GetCurrentDeals<monthly_deals>(player, 30, reply);
}

}  // namespace

// The order of these calls doesn't matter, since the rulebook finds a rule by the type of its
// request.
void RegisterActivitiesRules(Rulebook& rules) {
    rules.On(GetOnlineGifts);
    rules.On(TakeOnlineGift);
    rules.On(GetActivities);
    rules.On(GetLoginDays);
    rules.On(TakeLoginDay);
    rules.On(GetTargets);
    rules.On(TakeTarget);
    rules.On(GetSignIns);
    rules.On(ReceiveSignIns);
    rules.On(GetFund);
    rules.On(TakeFund);
    rules.On(GetDeals);
}

}  // namespace Practice
