/*
 * Lets players draw heroes from pools, for free at intervals or for a price, and exchange the
 * points they collect for a gift. Draw settles the payment or the free turn first, then picks the
 * heroes one by one by weight. Draws remembers each player's free turns and the pools he knows.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/draw.pb.h"
#include "Practice/Servers/Rules.h"

// Hero draws.
namespace Practice {

using namespace Hotfix;

namespace {

struct Draws {
    // A pool without an entry reads as 0, so its first free draw is due at once.
    std::map<int, int> nextFree;  // by pool
    std::set<int> known;          // pools that he has drawn from
};

void ShowPools(Player& player, const show_draw_card_c2s&, show_draw_card_s2c& reply) {
    for (const drawcard* pool : player.tables.GetAll<drawcard>()) {
        auto& info = *reply.add_cardinfos();
        info.set_card_tid(pool->Id);
        info.set_count_down(player.Of<Draws>().nextFree[pool->Id]);
    }
}

void PayForDraw(Player& player, const draw_card_c2s& request, const RowList& options) {
    RefuseUnless(request.consumes_size() == 1);
    const draw_item& paid = request.consumes(0);
    // The client says how it pays, and both item and count must equal one of the pool's options.
    // If 1 ticket or 300 diamonds are allowed, 299 diamonds are refused.
    RefuseUnless(std::ranges::count(options, std::vector<int>{paid.tid(), paid.count()}) > 0);
    player.Pay({{paid.tid(), paid.count()}});
    if (paid.tid() == CurrencyDefine::Diamond) player.Did(Deed::DiamondDraw);
}

// Returns the heroes of a pool. A first draw may be limited to those that new players don't have yet.
std::vector<const draw_drop_list*> HeroesOf(Player& player, const drawcard& pool, bool isFirst) {
    // Stays empty if there is no limit, and then all heroes of the pool qualify.
    std::vector<int> first;
    if (isFirst && pool.first_group_id != 0)
        first = player.Find<draw_group_list>(pool.first_group_id).loot_id;
    std::vector<const draw_drop_list*> heroes;
    for (const auto* hero : player.tables.GetAll<draw_drop_list>()) {
        if (hero->type == pool.Id && (first.empty() || std::ranges::count(first, hero->Id) > 0))
            heroes.push_back(hero);
    }
    return heroes;
}

void Draw(Player& player, const draw_card_c2s& request, draw_card_s2c& reply) {
    const auto& pool = player.Find<drawcard>(request.card_tid());
    const int times = request.draw_type() == 2 ? 10 : 1;
    if (request.is_free() != 0) {
        int& next = player.Of<Draws>().nextFree[pool.Id];
        // Free draws are single, and a pool without a free_time has none.
        RefuseUnless(times == 1 && pool.free_time > 0);
        RefuseUnless(player.world.Now() >= next, Refusal::TooEarly);
        // Counts from now, not from when the draw was due, so missed free draws don't add up.
        next = player.world.Now() + pool.free_time;
        reply.set_count_down(next);
    } else {
        PayForDraw(player, request, times == 1 ? pool.one_draw : pool.ten_draw);
    }

    for (int i = 0; i < times; ++i) {
        // insert returns true just once per pool, so in a player's first ten draws at once, the
        // limit applies to the first hero and not to the other nine. Free draws count as well.
        const bool isFirst = player.Of<Draws>().known.insert(pool.Id).second;
        const int tid =
            player.world.Pick(HeroesOf(player, pool, isFirst), [](const auto* hero) { return hero->weight; })
                ->item_id;
        player.GiveHero(tid, player.Find<role_proto>(tid).star, nullptr);
        reply.add_role_tids(tid);
    }
    // Free draws earn points too, and ten draws earn ten times the score.
    player.Give(pool.draw_score, nullptr, times);
    player.Did(Deed::Draw, times);
}

void TakeGift(Player& player, const get_gift_c2s&, get_gift_s2c& reply) {
    // The gift is row 1 of its table, which holds both the price in points and the reward.
    const auto& gift = player.Find<draw_score_reawrd>(1);
    player.Pay({{CurrencyDefine::PrizeDrawScore, gift.draw_score}});
    player.Give(gift.reward, reply.mutable_reward());
}

}  // namespace

void RegisterDrawsRules(Rulebook& rules) {
    rules.On(ShowPools);
    rules.On(Draw);
    rules.On(TakeGift);
}

}  // namespace Practice
