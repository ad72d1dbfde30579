#include "Hotfix/Proto/missions.pb.h"
#include "Practice/Servers/Rules.h"

// Daily missions, and the counters that all kinds of tasks go by.
namespace Practice {

using namespace Hotfix;

namespace {

void GetCounters(Player& player, const get_event_info_c2s& request, get_event_info_s2c& reply) {
    *reply.mutable_events() = player.AllDeeds().Tell(request.task_type());
}

}  // namespace

void EnterMissionsRules(Rulebook& rules) { rules.On(GetCounters); }

}  // namespace Practice
