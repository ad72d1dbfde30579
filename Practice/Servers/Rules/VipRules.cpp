#include "Practice/Servers/Rules.h"

namespace Practice {

void EnterVipRules(Rulebook&) {}

}  // namespace Practice
