#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/HeroRules.h"

// Fusion and recovery of heroes.
namespace Practice {

using namespace Hotfix;

namespace {

void Fuse(Player& player, const role_compose_c2s& request, role_compose_s2c& reply) {
    const auto& costs = player.Find<role_star>(JoinKey(request.tid(), request.star()));
    RefuseUnless(!costs.role_main_cost.empty());
    PayHeroes(player, costs, OfferedHeroes(request), reply.mutable_reward());
    player.GiveHero(request.tid(), request.star(), nullptr);
}

}  // namespace

void EnterFusionRules(Rulebook& rules) { rules.On(Fuse); }

}  // namespace Practice
