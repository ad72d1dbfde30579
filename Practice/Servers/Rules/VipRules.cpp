/*
 * Pays the daily reward of a player's VIP level, and raises the level as points come in. Both
 * parts find their row by the current level, which is kept in the player's attributes.
 */
#include "Practice/Servers/Rules/VipRules.h"

#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

const vip_proto* RowOf(const Player& player) {
    return player.tables.Get<vip_proto>(static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL)));
}

void TakeDailyReward(Player& player, const take_daily_vip_reward_c2s&, take_daily_vip_reward_s2c& reply) {
    constexpr int counter = AttrKeyDefine::PLAYER_VIP_DAILY_REWARD;  // the last level that was paid
    const vip_proto* const row = RowOf(player);
    RefuseUnless(row && !row->vip_daily_reward.empty());
    const int paid = player.CountOfToday(counter);
    // A level is compared, not a number of claims: someone paid at level 3 who reaches 5 on the
    // same day is paid again, with the whole reward of level 5.
    RefuseUnless(paid < row->Id, Refusal::AlreadyTaken);
    for (const int loot : row->vip_daily_reward) player.GiveLoot(loot, reply.mutable_rewards());
    // Adds the difference, so the counter ends at the level itself: 3 + (5 - 3) = 5.
    player.CountToday(counter, row->Id - paid);
}

}  // namespace

void GiveVipPoints(Player& player, std::int64_t points) {
    if (points <= 0) return;
    const std::int64_t all = player.Get(AttrKeyDefine::VIP_EXP) + points;
    player.Set(AttrKeyDefine::VIP_EXP, all);
    // Points are a running total that a new level doesn't reduce, so one gift can pass several
    // levels. RowOf is asked again after each step, and a missing row or a threshold of 0 ends the
    // climb.
    for (const vip_proto* row = RowOf(player); row && row->vip_exp > 0 && all >= row->vip_exp;
         row = RowOf(player)) {
        player.Set(AttrKeyDefine::VIP_LEVEL, row->Id + 1);
        if (const vip_proto* const next = RowOf(player)) {
            for (const int loot : next->vip_level_reward) player.GiveLoot(loot, nullptr);
        }
    }
}

void RegisterVipRules(Rulebook& rules) { rules.On(TakeDailyReward); }

}  // namespace Practice
