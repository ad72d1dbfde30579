/*
 * Runs the fights that cost entries and sells more entries. The handlers get their `Entries` from
 * `Entries::Of`, which first brings the stored number up to the present time by the rules in
 * `RefillOf`; reading the map directly would give old numbers. The fights themselves go through
 * `FightForEntries`, and its result decides whether boss parts or a tower floor are recorded.
 * Winning a boss level also makes it the idle level, whose rewards accumulate until they are
 * collected.
 */
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Entries.h"
#include "Practice/Servers/Rules/ExploreRules.h"

// Boss challenge, tower, resource levels, and the entries that they cost.
namespace Practice {

using namespace Hotfix;

namespace {

// How entries are refilled: all at midnight, or `added` after each `interval`.
struct Refill {
    // An `interval` of 0 selects the refill at midnight, so types of that kind leave the last two
    // out.
    int most, cost, interval = 0, added = 0;
};

Refill RefillOf(Player& player, int levelType) {
    const auto constant = [&](int id, std::size_t at = 0) {
        return At(player.Find<const_params>(id).values, at);
    };
    using Id = ConstProtoDefine;
    switch (levelType) {
        case LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE:
            return {constant(Id::BOSS_LEVEL_ENTERTIMES_UPPERLIMIT), constant(Id::BOSS_LEVEL_ENTER_COSTTIMES)};
        case LevelDefine::LEVEL_TYPE_TOWER:
            // The same constant holds the interval first and the number added second.
            return {constant(Id::TOWER_LEVEL_ENTERTIMES_UPPERLIMIT),
                    constant(Id::TOWER_LEVEL_ENTER_COSTTIMES), constant(Id::TOWER_LEVEL_ENTERTIMES_ADDSPEED),
                    constant(Id::TOWER_LEVEL_ENTERTIMES_ADDSPEED, 1)};
        case LevelDefine::LEVEL_TYPE_SINGLE_PVE:
            return {constant(Id::AP_PVE_ENTERTIMES_UPPERLIMIT), constant(Id::AP_PVE_ENTER_COSTTIMES),
                    constant(Id::AP_PVE_ENTERTIMES_ADDSPEED), constant(Id::AP_PVE_ENTERTIMES_ADDSPEED, 1)};
        default:
            // Refuses unknown types, and with them each call of `Entries::Of` or `CostOf` for such
            // a type.
            RefuseUnless(LevelDefine::IsResource(levelType));
            return {constant(Id::RESOURCE_LEVEL_ENTERTIMES_UPPERLIMIT),
                    constant(Id::RESOURCE_LEVEL_ENTER_COSTTIMES)};
    }
}

void BuyEntries(Player& player, const buy_level_enter_count_c2s& request, buy_level_enter_count_s2c& reply) {
    // Must come before the limit is checked, as it sets `bought` back to 0 on a new day.
    Entries& entries = Entries::Of(player, request.type());
    const auto& price = player.Find<level_times_price>(request.type());
    // An empty price list must be refused here, because `size() - 1` below would wrap around.
    RefuseUnless(request.count() >= 1 && !price.enter_times_price.empty());
    const int vip = static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL));
    const int more = player.tables.GetOrEmpty<vip_privilege>(vip).buy_limit;  // for resource levels only
    const int most = price.buy_limit + (LevelDefine::IsResource(request.type()) ? more : 0);
    // Subtracting on the right keeps a huge requested count from overflowing a sum.
    RefuseUnless(request.count() <= most - entries.bought, Refusal::LimitReached);
    std::int64_t total = 0;
    for (int i = 0; i < request.count(); ++i) {
        // Either each entry has its own price, or all have the first one.
        const std::size_t step = price.buy_type == LevelDefine::BUYTYPE_HAVELIMIT ? entries.bought + i : 0;
        // Past the end, the last price applies. With prices {10, 20, 30}, 2 bought and 2
        // requested, steps 2 and 3 cost 30 each, 60 in total.
        total += price.enter_times_price[std::min(step, price.enter_times_price.size() - 1)];
    }
    player.Pay({{price.item_id, 1}}, total);
    // May exceed the refill limit; `Entries::Of` keeps the surplus.
    entries.count += request.count();
    entries.bought += request.count();
    entries.buyTime = player.world.Now();
    entries.Fill(reply);
}

// The boss challenge

struct Bosses {
    std::map<int, std::set<int>> passed;  // broken parts of the boss, by level
    int idleLevel = 0, since = 0;

    // A new player's first idle rewards accumulate from his first visit.
    static Bosses& Of(Player& player) {
        Bosses& bosses = player.Of<Bosses>();
        if (bosses.since == 0) bosses.since = player.world.Now();
        return bosses;
    }
};

void GetBosses(Player& player, const get_level_boss_info_c2s&, get_level_boss_info_s2c& reply) {
    for (const auto& [id, parts] : Bosses::Of(player).passed) {
        auto& level = *reply.add_levels();
        level.set_level_tid(id);
        auto& boss = *level.add_bosses();
        boss.set_tid(At(player.Find<boss_level_proto>(id).boss_born, 0));
        boss.mutable_parts()->Assign(parts.begin(), parts.end());
    }
    Entries::Of(player, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE).Fill(reply);
}

void GetBossIdling(Player& player, const get_hang_level_boss_info_c2s&, get_hang_level_boss_info_s2c& reply) {
    reply.set_level(Bosses::Of(player).idleLevel);
    reply.set_time(Bosses::Of(player).since);
}

void FightBoss(Player& player, const battle_boss_level_c2s& request, battle_boss_level_s2c& reply) {
    const auto& level = player.Find<boss_level_proto>(request.level_tid());
    if (!FightForEntries(player, level, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, request.team(), reply))
        return;
    Bosses& bosses = Bosses::Of(player);
    const std::vector<int>& broken = BrokenParts(player);
    // Parts add up over several fights. `[]` makes an entry even if no part broke, and this entry
    // is what marks the level as passed.
    bosses.passed[level.Id].insert(broken.begin(), broken.end());
    bosses.idleLevel = level.Id;  // keep the idle rewards that haven't been collected yet
}

// Collects the rewards of the idle level, then sets another one.
void CollectBossIdling(Player& player, const take_boss_level_hang_reward_c2s& request,
                       take_boss_level_hang_reward_s2c& reply) {
    Bosses& bosses = Bosses::Of(player);
    // Only a level that has been won can be set as idle.
    RefuseUnless(bosses.passed.contains(request.level()));
    const std::int64_t times =
        TimesEarned(player, bosses.since, ConstProtoDefine::BOSSCHALLENGE_REWARD_ADD_SECOND);
    if (bosses.idleLevel != 0 && times > 0) {
        const auto& level = player.Find<boss_level_proto>(bosses.idleLevel);
        // A copy, since the loots of broken parts are appended and the config row must stay as it
        // is.
        std::vector<int> earned = level.hang_reward_item;
        for (const auto& part : level.part_hang_reward) {
            // A row starts with the part, followed by its loots: {3, 501, 502} adds 501 and 502 if
            // part 3 has been broken.
            if (bosses.passed[level.Id].contains(At(part, 0)))
                earned.insert(earned.end(), part.begin() + 1, part.end());
        }
        for (const int loot : earned) player.GiveLoot(loot, reply.mutable_rewards(), times);
    }
    // Only now does the requested level replace the old one, whose rewards have just been paid,
    // and the clock restarts.
    bosses.idleLevel = request.level();
    bosses.since = player.world.Now();
}

// The tower and the resource levels

struct Floors {
    int passed = 0;
};

void GetTower(Player& player, const get_level_tower_info_c2s&, get_level_tower_info_s2c& reply) {
    reply.set_max_level(player.Of<Floors>().passed);
    Entries::Of(player, LevelDefine::LEVEL_TYPE_TOWER).Fill(reply);
}

void FightFloor(Player& player, const battle_tower_level_c2s& request, battle_tower_level_s2c& reply) {
    const auto& level = player.Find<tower_level_proto>(request.level_tid());
    int& passed = player.Of<Floors>().passed;
    const int first = At(player.Find<const_params>(ConstProtoDefine::LEVEL_TOWER_START_LEVEL).values, 0);
    // The floors must be won one by one. With 101 as the first floor, `passed` 0 allows 101, and
    // after that 102.
    RefuseUnless(level.Id == std::max(first, passed + 1));
    if (FightForEntries(player, level, LevelDefine::LEVEL_TYPE_TOWER, request.team(), reply))
        passed = level.Id;
}

void GetGoldLevels(Player& player, const get_level_res_coin_info_c2s&, get_level_res_coin_info_s2c& reply) {
    Entries::Of(player, LevelDefine::LEVEL_TYPE_RES_GOLD).Fill(reply);
}
void GetExpLevels(Player& player, const get_level_res_role_exp_info_c2s&,
                  get_level_res_role_exp_info_s2c& reply) {
    Entries::Of(player, LevelDefine::LEVEL_TYPE_RES_EXP).Fill(reply);
}
void GetChipLevels(Player& player, const get_level_res_role_chip_info_c2s&,
                   get_level_res_role_chip_info_s2c& reply) {
    Entries::Of(player, LevelDefine::LEVEL_TYPE_RES_FRAGMENT).Fill(reply);
}

// The default covers the chip levels, so callers must have checked that the type is a resource.
const LevelRow& ResourceLevel(Player& player, int levelType, int id) {
    switch (levelType) {
        case LevelDefine::LEVEL_TYPE_RES_GOLD:
            return player.Find<resource_level_coin_proto>(id);
        case LevelDefine::LEVEL_TYPE_RES_EXP:
            return player.Find<resource_level_role_exp_proto>(id);
        default:
            return player.Find<resource_level_role_chip_proto>(id);
    }
}

void FightResourceLevel(Player& player, const battle_res_level_c2s& request, battle_res_level_s2c& reply) {
    RefuseUnless(LevelDefine::IsResource(request.type()));
    const LevelRow& level = ResourceLevel(player, request.type(), request.level_tid());
    // The result isn't needed, as no progress is kept for these levels.
    FightForEntries(player, level, request.type(), request.team(), reply);
}

}  // namespace

Entries& Entries::Of(Player& player, int levelType) {
    // The map keeps references to entries valid when other types are added.
    auto& all = player.Of<std::map<int, Entries>>();
    const Refill refill = RefillOf(player, levelType);
    const auto [found, isNew] = all.try_emplace(levelType);
    Entries& entries = found->second;
    const int now = player.world.Now();
    // A type used for the first time starts full.
    if (isNew) entries = {refill.most, now};
    // Purchases are counted by calendar day, whichever way the entries refill.
    if (GameWorld::CalendarDayOf(entries.buyTime) != GameWorld::CalendarDayOf(now)) entries.bought = 0;
    if (refill.interval == 0) {
        if (GameWorld::CalendarDayOf(entries.time) == GameWorld::CalendarDayOf(now)) return entries;
        // `max` keeps bought entries above the limit, instead of cutting them at midnight.
        entries.count = std::max(entries.count, refill.most);
        entries.time = now;
    } else if (entries.count >= refill.most) {
        entries.time = now;  // the next interval begins with the next battle
    } else if (const int steps = (now - entries.time) / refill.interval; steps > 0) {
        // Adds whole intervals only. With limit 10, interval 3600, 2 added, 5 entries and 8000
        // seconds passed, 2 steps give 9.
        entries.count = std::min(refill.most, entries.count + steps * refill.added);
        // Moves on by the steps used rather than to now, so the other 800 seconds count towards
        // the next one.
        entries.time += steps * refill.interval;
    }
    return entries;
}

int Entries::CostOf(Player& player, int levelType) { return RefillOf(player, levelType).cost; }

void RegisterModesRules(Rulebook& rules) {
    rules.On(BuyEntries);
    rules.On(GetBosses);
    rules.On(GetBossIdling);
    rules.On(FightBoss);
    rules.On(CollectBossIdling);
    rules.On(GetTower);
    rules.On(FightFloor);
    rules.On(GetGoldLevels);
    rules.On(GetExpLevels);
    rules.On(GetChipLevels);
    rules.On(FightResourceLevel);
}

}  // namespace Practice
