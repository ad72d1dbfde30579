#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Shop/GoldRules.h"
#include "Practice/Servers/Rules.h"

// Shops and the gold exchange.
namespace Practice {

using namespace Hotfix;

namespace {

struct GoldExchange {
    int start = 0;              // of the period
    std::map<int, int> bought;  // by offer
};

GoldExchange& GoldExchangeOf(Player& player) {
    auto& exchange = player.Of<GoldExchange>();
    const int now = player.world.Now();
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
    RefuseUnless(std::ranges::count(player.Find<shop_proto>(goldShopId).init_shop, offer.Id) > 0);
    auto& exchange = GoldExchangeOf(player);
    RefuseUnless(exchange.bought[offer.Id] < offer.one_buy_num, Refusal::LimitReached);
    player.Pay(offer.money_type_price);
    const int vip = static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL));
    const auto gold = GoldOfOffer(offer.num, static_cast<int>(player.Get(AttrKeyDefine::PLAYER_LEVEL)),
                                  player.tables.GetOrEmpty<vip_privilege>(vip).gold_add);
    player.Give({{CurrencyDefine::Gold, 1}}, reply.mutable_rewards(), gold);
    ++exchange.bought[offer.Id];
    reply.set_refresh_time(exchange.start);
}

}  // namespace

void EnterShopsRules(Rulebook& rules) {
    rules.On(ShowGoldExchange);
    rules.On(BuyGold);
}

}  // namespace Practice
