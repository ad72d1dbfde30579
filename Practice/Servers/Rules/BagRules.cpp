#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Heroes/ItemDefine.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

using namespace Hotfix;

namespace {

void Sell(PlayerState& player, const item_sale_c2s& request, item_sale_s2c& reply) {
    const auto& item = player.tables.GetOrEmpty<item_proto>(request.item_tid());
    const int count = request.item_num();
    if (item.sell != 1 || count < 1 || !player.possessions.Pay({{item.Id, count}})) {
        reply.set_code(Refused);
        return;
    }
    RowList price = item.sell_value;
    for (auto& money : price) money.at(1) *= count;
    player.Give(price, *reply.mutable_rewards());
}

void Compose(PlayerState& player, const compose_chip_c2s& request, compose_chip_s2c& reply) {
    const auto* const chip = player.tables.Get<chips_compose>(request.tid());
    const int count = request.count();
    if (!chip || count < 1 || !player.possessions.Pay({{chip->Id, chip->chips_count * count}})) {
        reply.set_code(Refused);
        return;
    }
    const int made = At(chip->itresource_id, 0);
    if (player.tables.GetOrEmpty<item_proto>(chip->Id).sub_type != ItemSubTypeDefine::CHIP_ROLE) {
        return player.Give({{made, count}}, *reply.mutable_rewards());
    }
    for (int i = 0; i < count; ++i) player.possessions.AddHero(made, chip->c_star);
    reward_info& heroes = *reply.add_rewards();
    heroes.set_type(3);
    heroes.set_tid(made);
    heroes.set_count(count);
}

// For each piece of a request that a hero puts on or takes off.
template <class Request, class Reply>
void Dress(PlayerState& player, const Request& request, Reply& reply,
           bool (Possessions::*change)(role_info&, const std::string&)) {
    role_info* const hero = player.possessions.FindHero(request.role_id());
    for (const std::string& equip : request.equip_ids()) {
        if (!hero || !(player.possessions.*change)(*hero, equip)) reply.set_code(Refused);
    }
}

}  // namespace

void EnterBagRules(Rulebook& rules, PlayerState& player) {
    rules.On<item_sale_c2s, item_sale_s2c>(
        [&player](const auto& request, auto& reply) { Sell(player, request, reply); });
    rules.On<compose_chip_c2s, compose_chip_s2c>(
        [&player](const auto& request, auto& reply) { Compose(player, request, reply); });
    rules.On<equip_up_c2s, equip_up_s2c>(
        [&player](const auto& request, auto& reply) { Dress(player, request, reply, &Possessions::PutOn); });
    rules.On<equip_down_c2s, equip_down_s2c>([&player](const auto& request, auto& reply) {
        Dress(player, request, reply, &Possessions::TakeOff);
    });
    rules.On<get_red_dot_info_c2s, get_red_dot_info_s2c>(
        [&player](const get_red_dot_info_c2s& request, get_red_dot_info_s2c& reply) {
            for (const int type : request.dots()) {
                auto& dot = *reply.add_red_dots();
                dot.set_k(type);
                dot.set_v(player.news.contains(type) ? 1 : 0);
            }
        });
}

}  // namespace Practice
