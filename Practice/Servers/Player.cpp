/*
 * Carries out what requests do to one player: takes costs, hands out goods, and keeps experience,
 * online time, daily counters and deeds. Goods go through Give or GiveHero, which change the
 * player and note the same amounts in the rewards of the reply. Writes to info go through
 * ChangeInfo, which sets a flag. CollectChanges later turns the changes of the possessions, the
 * deeds and the flagged info into messages, in this order, and TakePushes hands them over.
 */
#include "Practice/Servers/Player.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Core/Helpers.h"
#include "Practice/Servers/GameWorld.h"
#include "Practice/Servers/Rules/SeasonPassRules.h"
#include "Practice/Servers/Rules/VipRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

// Adds to the reward of the same kind, if there is one.
void AddReward(Player::Rewards* rewards, int type, int tid, std::int64_t count) {
    if (!rewards) return;
    const auto known = std::ranges::find_if(
        *rewards, [&](const reward_info& each) { return each.type() == type && each.tid() == tid; });
    reward_info& reward = known != rewards->end() ? *known : *rewards->Add();
    reward.set_type(type);
    reward.set_tid(tid);
    // A new entry starts at 0, so one addition serves both cases: drops of 5 and then 3 of the
    // same kind end as one entry of 8.
    reward.set_count(reward.count() + count);
}

}  // namespace

// possessions is built from the member tables, so tables has to stay declared before it.
Player::Player(GameWorld& world, int uid) : world(world), tables(world.tables), possessions(tables) {
    info.set_sid(SidOf(uid));
    info.set_uid(uid);
}

role_info& Player::Hero(const std::string& sid) {
    role_info* const hero = possessions.FindHero(sid);
    RefuseUnless(hero, Refusal::NotFound);
    return *hero;
}

item_info& Player::Item(const std::string& sid) {
    item_info* const item = possessions.FindItem(sid);
    RefuseUnless(item, Refusal::NotFound);
    return *item;
}

void Player::Pay(const RowList& cost, std::int64_t times) {
    RefuseUnless(possessions.Pay(cost, times), Refusal::NotEnough);
    // Reached only if the payment succeeded. A cost of 50 diamonds with times 3 counts as 150.
    GiveVipPoints(*this, SumOf(cost, CurrencyDefine::Diamond) * times);
}

void Player::Give(const RowList& goods, Rewards* rewards, std::int64_t times) {
    for (const auto& item : goods) {
        const int tid = At(item, 0);
        const std::int64_t count = At(item, 1) * times;
        // Experience doesn't enter the bag. It is turned into levels at once.
        if (tid == CurrencyDefine::PlayerExp) {
            GiveExperience(count);
            AddReward(rewards, ResourceDefine::PLAYER_EXP, tid, count);
        } else if (tid == CurrencyDefine::ApScore) {
            GiveSeasonScore(*this, count);
            possessions.AddItem(tid, count);  // to spend in the season's shop
            AddReward(rewards, ResourceDefine::AP_EXP, tid, count);
        } else if (tid != 0) {  // loot may have empty places
            possessions.AddItem(tid, count);
            AddReward(rewards, ResourceDefine::ITEM, tid, count);
        }
    }
}

void Player::GiveLoot(int id, Rewards* rewards, std::int64_t times) {
    const auto& row = tables.GetOrEmpty<loot>(id);
    // Here the drops are [hero, count], and each hero starts with the star of its own table row.
    if (row.type == ResourceDefine::ROLE) {
        for (const auto& hero : row.c_drop_list)
            GiveHero(At(hero, 0), tables.GetOrEmpty<role_proto>(At(hero, 0)).star, rewards,
                     At(hero, 1) * times);
        return;
    }
    // For these two types the id in the drop is ignored: [7, 100] in experience loot is given as
    // [PlayerExp, 100].
    const int instead = row.type == ResourceDefine::PLAYER_EXP ? CurrencyDefine::PlayerExp
                        : row.type == ResourceDefine::AP_EXP   ? CurrencyDefine::ApScore
                                                               : 0;
    for (const auto& drop : row.c_drop_list)
        Give({{instead != 0 ? instead : At(drop, 0), At(drop, 1)}}, rewards, times);
}

void Player::GiveHero(int tid, int star, Rewards* rewards, std::int64_t count) {
    for (std::int64_t i = 0; i < count; ++i) possessions.AddHero(tid, star);
    // Counted once for the whole batch, under the quality as key, so that conditions for one
    // quality can use it.
    Did(Deed::NewHero, static_cast<int>(count), tables.GetOrEmpty<role_proto>(tid).quality);
    AddReward(rewards, ResourceDefine::ROLE, tid, count);
}

// The stored experience is what is left towards the next level. If levels 1 and 2 ask for 100 and
// 150, a player of level 1 with 80 who gets 200 has 280, pays 100 and 150, and ends at level 3
// with 30. At the last level of the table there is no next row, so experience just piles up.
void Player::GiveExperience(std::int64_t count) {
    std::int64_t level = Get(AttrKeyDefine::PLAYER_LEVEL), exp = Get(AttrKeyDefine::PLAYER_EXP) + count;
    const auto bar = [this](std::int64_t of) { return tables.Get<player_level>(static_cast<int>(of)); };
    while (bar(level) && bar(level + 1) && exp >= bar(level)->exp) exp -= bar(level++)->exp;
    Set(AttrKeyDefine::PLAYER_LEVEL, level);
    Set(AttrKeyDefine::PLAYER_EXP, exp);
    Reached(Deed::PlayerLevel, level);
}

// Use the reference at once: after the next CollectChanges the flag is cleared, and a write
// through an old reference would not be pushed.
player_info& Player::ChangeInfo() {
    infoChanged = true;
    return info;
}

std::int64_t Player::Get(int key) const { return Possessions::Get(info, key); }
void Player::Set(int key, std::int64_t value) { Possessions::SetRaw(ChangeInfo(), key, value); }

int Player::Today() const { return world.Today(); }

int Player::OnlineSeconds() const {
    // With 300 seconds from earlier visits, a login at 1000 and the last request at 1060, this is
    // 360. A login later than the last request adds nothing.
    return earlierVisits + std::max(lastRequest - static_cast<int>(info.last_login_time()), 0);
}

void Player::BeginVisit() {
    // Must come before the login time is overwritten, or the seconds of the previous visit would
    // be lost. Afterwards both times are equal, so the new visit starts at 0.
    earlierVisits = OnlineSeconds();
    lastRequest = world.Now();
    ChangeInfo().set_last_login_time(lastRequest);
}

void Player::ContinueVisit() { lastRequest = world.Now(); }

// A counter last changed on another calendar day reads as 0, even while its old count is still
// stored.
int Player::CountOfToday(int timedKey) const {
    const auto found = std::ranges::find(info.ttc_props(), timedKey, &ttc_props::type);
    const bool isThere = found != info.ttc_props().end() &&
                         GameWorld::CalendarDayOf(found->time()) == GameWorld::CalendarDayOf(world.Now());
    return isThere ? found->count() : 0;
}

void Player::CountToday(int timedKey, int by) {
    // Read before the time is set below. Otherwise yesterday's count of 4 would pass for today's,
    // and adding 1 would give 5 instead of 1.
    const int count = CountOfToday(timedKey) + by;
    auto& counters = *ChangeInfo().mutable_ttc_props();
    const auto found = std::ranges::find(counters, timedKey, &ttc_props::type);
    ttc_props& counter = found == counters.end() ? *counters.Add() : *found;
    counter.set_type(timedKey);
    counter.set_time(world.Now());
    counter.set_count(count);
}

void Player::ResetOldCounts() {
    for (int i = 0; i < info.ttc_props_size(); ++i) {
        // Calls ChangeInfo only for an outdated count, so that nothing is pushed if there is
        // nothing to reset.
        if (info.ttc_props(i).count() != 0 && CountOfToday(info.ttc_props(i).type()) == 0)
            ChangeInfo().mutable_ttc_props(i)->set_count(0);
    }
}

// Begins the day on each access, so that counters are never read or changed under an earlier day.
Deeds& Player::AllDeeds() {
    deeds.BeginDay(Today());
    return deeds;
}

void Player::Did(int deed, int times, int key) {
    AllDeeds().Add(deed, 0, times);
    // The total is kept under key 0 and the part under its own key: two heroes of quality 4 add 2
    // to both. A key of 0 would count the total twice.
    if (key != 0) deeds.Add(deed, key, times);
}

void Player::Reached(int deed, std::int64_t value, int key) {
    AllDeeds().Raise(deed, key, static_cast<int>(value));
}

void Player::CollectChanges() {
    for (auto& push : possessions.TakePushes()) early.push_back(std::move(push));
    if (auto counted = deeds.TakeChanges(); counted.events_size() > 0)
        early.push_back(std::make_shared<update_event_s2c>(std::move(counted)));
    // Clears the flag while testing it, so several changes of info since the last call lead to one
    // message.
    if (!std::exchange(infoChanged, false)) return;
    const auto push = std::make_shared<update_player_s2c>();
    *push->mutable_player() = info;  // the client forgets what a push leaves out
    early.push_back(push);
}

Player::Pushes Player::TakePushes() {
    CollectChanges();
    return std::exchange(early, {});
}

}  // namespace Practice
