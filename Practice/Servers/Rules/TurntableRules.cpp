#include "Practice/Servers/Rules.h"

namespace Practice {

void EnterTurntableRules(Rulebook&) {}

}  // namespace Practice
