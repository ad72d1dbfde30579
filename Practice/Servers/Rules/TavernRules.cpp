#include "Practice/Servers/Rules.h"

namespace Practice {

void EnterTavernRules(Rulebook&) {}

}  // namespace Practice
