#include "Practice/Servers/Rules.h"

namespace Practice {

void EnterAchievementsRules(Rulebook&) {}

}  // namespace Practice
