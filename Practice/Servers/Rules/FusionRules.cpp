/*
 * Turns several heroes into one: Fuse makes a chosen hero from offered ones, and Recover trades
 * heroes of one quality for a random result. Both check the request against the tables before they
 * take heroes away, and then give the new one.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/HeroRules.h"

// Fusion and recovery of heroes.
namespace Practice {

using namespace Hotfix;

namespace {

void Fuse(Player& player, const role_compose_c2s& request, role_compose_s2c& reply) {
    const auto& costs = player.Find<role_star>(JoinKey(request.tid(), request.star()));
    // A row without a main cost describes a star that can't be reached by fusion.
    RefuseUnless(!costs.role_main_cost.empty());
    PayHeroes(player, costs, OfferedHeroes(request), reply.mutable_reward());
    player.GiveHero(request.tid(), request.star(), nullptr);
}

int QualityOf(Player& player, const std::string& sid) {
    return player.Find<role_proto>(player.Hero(sid).tid()).quality;
}

// Exchanges heroes for one of the next quality or, without luck, for items that raise grades.
void Recover(Player& player, const role_recovery_c2s& request, role_recovery_s2c& reply) {
    const std::set<std::string> sids(request.role_sids().begin(), request.role_sids().end());
    RefuseUnless(!sids.empty());
    const int quality = QualityOf(player, *sids.begin());
    const auto& rule = player.Find<role_compose>(quality);
    // Comparing both sizes rules out repeated sids. With a cost of 3, the request a, a, b fails on
    // the set and a, a, b, c on the length of the list.
    RefuseUnless(std::ssize(sids) == rule.cost_num && request.role_sids_size() == rule.cost_num);
    for (const std::string& sid : sids) RefuseUnless(QualityOf(player, sid) == quality);
    // Starts only after the quality of each hero has been checked, since removed heroes can't be
    // looked up again.
    for (const std::string& sid : sids) player.possessions.RemoveHero(sid);

    std::vector<const role_proto*> better;
    std::ranges::copy_if(player.tables.GetAll<role_proto>(), std::back_inserter(better),
                         [&](const role_proto* hero) { return hero->quality == quality + 1; });
    // The rate is a percentage: 30 weighs luck with 30 against 70.
    const bool isLucky = player.world.Pick(std::array{true, false},
                                           [&](bool lucky) { return lucky ? rule.rate : 100 - rule.rate; });
    // At the highest quality nobody is better, so even a lucky draw gives the items.
    if (isLucky && !better.empty()) {
        const role_proto* const hero = player.world.Pick(better, [](const role_proto*) { return 1; });
        player.GiveHero(hero->Id, hero->star, reply.mutable_reward());
    } else {
        // The amount grows with the quality given away: quality 4 yields 20.
        player.Give({{CurrencyDefine::RoleGrade, 5 * quality}}, reply.mutable_reward());
    }
}

}  // namespace

void RegisterFusionRules(Rulebook& rules) {
    rules.On(Fuse);
    rules.On(Recover);
}

}  // namespace Practice
