/*
 * Sells goods from shops whose offers are drawn at random, and gold from an exchange with fixed
 * offers. Handlers of normal shops get their state from ShopOf, which first brings it up to date:
 * it resets daily counters and restocks if necessary. The gold shop is refused there and has its
 * own state, GoldExchange, with a period that starts anew on access. Nothing runs in the
 * background, so a shop that nobody opens doesn't change.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Shop/GoldRules.h"
#include "Hotfix/Shop/ShopRules.h"
#include "Practice/Servers/Rules.h"

// Shops and the gold exchange.
namespace Practice {

using namespace Hotfix;

namespace {

constexpr int neverRenewed = 0, renewedByServer = 1, renewedByPlayer = 2;  // shop_proto.refresh_reset
constexpr std::size_t offers = 14;  // number of goods that a shop offers at a time

struct Shop {
    // Also the list of what is on offer: goods without an entry can't be bought.
    std::map<int, int> goods;  // number of purchases, by goods
    // A since of 0 means that the shop has never been stocked. Where players renew the goods, it
    // is also the time from which free refreshes are regained.
    int since = 0, freeRefreshes = 1;
    int paidRefreshes = 0, day = 0;
};
struct Shops {
    std::map<int, Shop> all;
};

std::vector<int> GoodsOf(const Player& player, const shop_proto& row) {
    std::vector<int> all;
    for (const auto* goods : player.tables.GetAll<shop_drop_list>()) {
        if (goods->type == row.Id) all.push_back(goods->Id);
    }
    return all;
}

// Shuffles all goods of the shop and keeps the first ones: of 20 goods 14 are offered, of 9 all.
// The numbers of purchases start at 0 again, and so do the limits that depend on them.
void Restock(Player& player, const shop_proto& row, Shop& shop) {
    std::vector<int> all = GoodsOf(player, row);
    std::ranges::shuffle(all, player.world.random);
    all.resize(std::min(all.size(), offers));
    shop.goods.clear();
    for (const int goods : all) shop.goods[goods] = 0;
}

Shop& ShopOf(Player& player, const shop_proto& row) {
    RefuseUnless(row.Id != goldShopId);
    Shop& shop = player.Of<Shops>().all[row.Id];
    // Subtracting the hours moves the change of the day: with a regain_time of 5, paid refreshes
    // are reset five hours later than the day of the world begins.
    const int now = player.world.Now(), day = player.world.DayOf(now - row.regain_time * 3600);
    if (std::exchange(shop.day, day) != day) shop.paidRefreshes = 0;
    const bool isOver = row.refresh_reset == renewedByServer && now >= shop.since + row.refresh_time;
    // False if any of the goods has vanished from the table. Then the whole shop is restocked, as
    // Buy couldn't find the row.
    const bool isSold = std::ranges::all_of(shop.goods, [&](const auto& each) {
        return player.tables.Get<shop_drop_list>(each.first) != nullptr;
    });
    if (shop.since == 0 || isOver || !isSold) {
        shop.since = now;
        Restock(player, row, shop);
    }
    if (row.refresh_reset == neverRenewed) {  // goods that are new in the table
        // Existing entries keep their number of purchases. Such a shop ends up offering all its
        // goods, even more than 14.
        for (const int goods : GoodsOf(player, row)) shop.goods.try_emplace(goods, 0);
    }
    return shop;
}

void Fill(const shop_proto& row, const Shop& shop, shop_info& info) {
    info.set_last_refresh_time(shop.since);
    if (row.refresh_reset == renewedByServer) info.set_auto_end_time(shop.since + row.refresh_time);
    info.set_free_refresh_count(shop.freeRefreshes);
    info.set_day_refresh_count(shop.paidRefreshes);
    for (const auto& [goods, count] : shop.goods) {
        auto& item = *info.add_shop_items();
        item.set_goods_id(goods);
        item.set_purchase_num(count);
    }
}

void ShowShop(Player& player, const show_shop_c2s& request, show_shop_s2c& reply) {
    const auto& row = player.Find<shop_proto>(request.shop_tid());
    Fill(row, ShopOf(player, row), *reply.mutable_shop_infos());
}

void Buy(Player& player, const shop_purchase_c2s& request, shop_purchase_s2c& reply) {
    Shop& shop = ShopOf(player, player.Find<shop_proto>(request.shop_tid()));
    const auto offer = shop.goods.find(request.goods_id());
    RefuseUnless(offer != shop.goods.end(), Refusal::NotFound);
    const auto& goods = player.Find<shop_drop_list>(offer->first);
    // A limit below 1 means no limit. With a limit of 3, the fourth purchase is refused.
    RefuseUnless(goods.limit_buy_num < 1 || offer->second < goods.limit_buy_num, Refusal::LimitReached);
    player.Pay({goods.money_type_price.at(0)});
    player.Give({{goods.item_id, goods.num}}, reply.mutable_rewards());
    reply.mutable_purchase_item()->set_goods_id(offer->first);
    // Incremented before it is sent, so the reply includes this purchase.
    reply.mutable_purchase_item()->set_purchase_num(++offer->second);
    player.Did(Deed::Purchase);
}

void Refresh(Player& player, const shop_manually_refresh_c2s& request, shop_manually_refresh_s2c& reply) {
    const auto& row = player.Find<shop_proto>(request.shop_tid());
    RefuseUnless(row.refresh_reset == renewedByPlayer);
    Shop& shop = ShopOf(player, row);
    const int now = player.world.Now(), vip = static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL));
    // The limit of free refreshes grows with the VIP level; a level without a row adds what an
    // empty row contains.
    const int most = player.Find<const_params>(ConstProtoDefine::SHOP_FREE_LIMIT).values.at(0) +
                     player.tables.GetOrEmpty<vip_privilege>(vip).shop_free_limit;
    const FreeRefreshes free{shop.freeRefreshes, shop.since, row.refresh_time, most};
    if (const int count = free.Count(now); count > 0) {
        // At the limit, the time starts anew. Otherwise it advances by whole intervals only, so
        // that the one in progress isn't lost: with a refresh_time of 3,600 and two refreshes
        // regained, since moves by 7,200 and not up to now.
        shop.since = count == most ? now : shop.since + free.Regained(now) * row.refresh_time;
        // One less, for the refresh that happens now.
        shop.freeRefreshes = count - 1;
    } else {
        RefuseUnless(shop.paidRefreshes < row.max, Refusal::LimitReached);
        // Prices are numbered from 1 within each shop: after 2 paid refreshes, the row for the
        // third is used.
        const auto& price = player.Find<shop_cast>(JoinKey(row.Id, shop.paidRefreshes + 1));
        player.Pay({{price.cast, price.num}});
        ++shop.paidRefreshes;
    }
    Restock(player, row, shop);
    Fill(row, shop, *reply.mutable_shop_infos());
}

struct GoldExchange {
    int start = 0;              // of the period
    std::map<int, int> bought;  // by offer
};

GoldExchange& GoldExchangeOf(Player& player) {
    auto& exchange = player.Of<GoldExchange>();
    const int now = player.world.Now();
    // The period starts when a player first comes after the end of the last one, not at a fixed
    // hour. A start of 0 is long past, so a new player gets a fresh period at once.
    if (now >= exchange.start + player.Find<shop_proto>(goldShopId).refresh_time) exchange = {now, {}};
    return exchange;
}

void ShowGoldExchange(Player& player, const get_shop_coin_c2s&, get_shop_coin_s2c& reply) {
    const auto& exchange = GoldExchangeOf(player);
    reply.set_refresh_time(exchange.start);
    for (const auto& [offer, count] : exchange.bought) {
        auto& item = *reply.add_items();
        item.set_goods_id(offer);
        item.set_purchase_num(count);
    }
}

void BuyGold(Player& player, const coin_buy_c2s& request, coin_buy_s2c& reply) {
    const auto& offer = player.Find<shop_drop_list>(request.id());
    // The offers share a table with the goods of other shops. Without this check, any row of it
    // could be bought as gold.
    RefuseUnless(std::ranges::count(player.Find<shop_proto>(goldShopId).init_shop, offer.Id) > 0);
    auto& exchange = GoldExchangeOf(player);
    // This limit applies to one period, as the numbers are cleared with it.
    RefuseUnless(exchange.bought[offer.Id] < offer.one_buy_num, Refusal::LimitReached);
    player.Pay(offer.money_type_price);
    const int vip = static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL));
    const auto gold = GoldOfOffer(offer.num, static_cast<int>(player.Get(AttrKeyDefine::PLAYER_LEVEL)),
                                  player.tables.GetOrEmpty<vip_privilege>(vip).gold_add);
    player.Give({{CurrencyDefine::Gold, 1}}, reply.mutable_rewards(), gold);
    ++exchange.bought[offer.Id];
    reply.set_refresh_time(exchange.start);
    player.Did(Deed::Purchase);
}

}  // namespace

void RegisterShopsRules(Rulebook& rules) {
    rules.On(ShowShop);
    rules.On(Buy);
    rules.On(Refresh);
    rules.On(ShowGoldExchange);
    rules.On(BuyGold);
}

}  // namespace Practice
