#pragma once

#include "Model/Config/ConfigTables.h"

namespace Hotfix {
class battle_result;
}

namespace Practice {

// Computes a battle with the client's own rules, from its units and seed. Adds the commands, the winner, and
// the health and statistics of the units. A client that replays the commands gets the same result.
//
// Units use the strongest skill that is ready, bosses a random one. The attacker loses if enemies are left
// after the last big round.
void Decide(Model::ConfigTables& tables, Hotfix::battle_result& battle);

}  // namespace Practice
