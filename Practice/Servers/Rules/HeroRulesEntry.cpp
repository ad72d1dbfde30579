/*
 * Enters the handlers for a player's items and heroes in a rulebook. The two lists are copied
 * straight from the player's possessions, while the other six requests are passed on to
 * `player.heroes`, whose answer becomes the reply.
 */
#include "Practice/Servers/GameServer.h"

namespace Practice {

using namespace Hotfix;

// The handlers keep a reference to `player`, so it must outlive their use in `rules`.
void EnterHeroRules(Rulebook& rules, PlayerState& player) {
    rules.On<get_bag_item_info_c2s, get_bag_item_info_s2c>(
        [&player](const get_bag_item_info_c2s&, get_bag_item_info_s2c& reply) {
            for (const auto& item : player.possessions.Items()) *reply.add_items() = item;
        });
    rules.On<get_bag_role_info_c2s, get_bag_role_info_s2c>(
        [&player](const get_bag_role_info_c2s&, get_bag_role_info_s2c& reply) {
            for (const auto& hero : player.possessions.Heroes()) *reply.add_roles() = hero;
        });
    // The empty tags let the lambda deduce both message types, which can't be named in a plain
    // call to it.
    const auto enter = [&]<class Request, class Reply>(std::type_identity<Request>,
                                                       std::type_identity<Reply>) {
        rules.On<Request, Reply>(
            [&player](const Request& request, Reply& reply) { reply = player.heroes.Answer(request); });
    };
    enter(std::type_identity<upgrade_level_c2s>(), std::type_identity<upgrade_level_s2c>());
    enter(std::type_identity<upgrade_star_c2s>(), std::type_identity<upgrade_star_s2c>());
    enter(std::type_identity<role_upgrade_grade_c2s>(), std::type_identity<role_upgrade_grade_s2c>());
    enter(std::type_identity<role_compose_c2s>(), std::type_identity<role_compose_s2c>());
    enter(std::type_identity<change_role_classid_c2s>(), std::type_identity<change_role_classid_s2c>());
    enter(std::type_identity<reset_role_classid_c2s>(), std::type_identity<reset_role_classid_s2c>());
}

}  // namespace Practice
