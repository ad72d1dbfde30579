#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/BattleRules.h"

// Boss challenge, tower and resource levels.
namespace Practice {

using namespace Hotfix;

namespace {

void FightBoss(Player& player, const battle_boss_level_c2s& request, battle_boss_level_s2c& reply) {
    const auto& level = player.Find<boss_level_proto>(request.level_tid());
    Fight(player, level, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, request.team(), reply.mutable_rewards());
    reply.set_time(player.world.Now());
    reply.set_count(5);  // it costs no entries here
}

}  // namespace

void EnterModesRules(Rulebook& rules) { rules.On(FightBoss); }

}  // namespace Practice
