#include "Practice/Servers/Rules.h"

namespace Practice {

void EnterSeasonPassRules(Rulebook&) {}

}  // namespace Practice
