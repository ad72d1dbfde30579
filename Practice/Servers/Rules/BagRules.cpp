/*
 * Lists a player's items, sells them and turns chips into heroes or other items. Selling and
 * composing look up the config row, pay with the player's items, then give the result and record
 * it in the reply.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Proto/items.pb.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

void GetItems(Player& player, const get_bag_item_info_c2s&, get_bag_item_info_s2c& reply) {
    for (const auto& item : player.possessions.Items()) *reply.add_items() = item;
}

void Sell(Player& player, const item_sale_c2s& request, item_sale_s2c& reply) {
    const auto& item = player.Find<item_proto>(request.item_tid());
    RefuseUnless(item.sell == 1);
    // The number of items is passed as a factor to both sides of the sale: for 3 items, the price
    // is {Id, 1} times 3 and the proceeds are sell_value times 3.
    player.Pay({{item.Id, 1}}, request.item_num());
    player.Give(item.sell_value, reply.mutable_rewards(), request.item_num());
}

void Compose(Player& player, const compose_chip_c2s& request, compose_chip_s2c& reply) {
    const auto& chip = player.Find<chips_compose>(request.tid());
    // With a chips_count of 30 and a count of 2, this takes 60 chips for 2 results.
    player.Pay({{chip.Id, chip.chips_count}}, request.count());
    const int made = At(chip.itresource_id, 0);
    // The chip's own subtype decides what is made. Heroes need GiveHero, which also gets their
    // stars.
    if (player.Find<item_proto>(chip.Id).sub_type == ItemSubTypeDefine::CHIP_ROLE) {
        player.GiveHero(made, chip.c_star, reply.mutable_rewards(), request.count());
    } else {
        player.Give({{made, 1}}, reply.mutable_rewards(), request.count());
    }
}

}  // namespace

void RegisterBagRules(Rulebook& rules) {
    rules.On(GetItems);
    rules.On(Sell);
    rules.On(Compose);
}

}  // namespace Practice
