#pragma once

#include "Model/Config/ConfigTables.h"

namespace Hotfix {
class battle_result;
}

namespace Practice {

// Fights a battle out with the client's own rules. The units choose for themselves: the strongest skill that
// is ready, bosses any of theirs. What is given are the units and the seed; what comes are the commands, the
// winner, who is left with how much health, and who did how much. A client that replays them comes to the
// same.
//
// Who hasn't beaten the enemies when the big rounds are over has lost.
void Decide(Model::ConfigTables& tables, Hotfix::battle_result& battle);

}  // namespace Practice
