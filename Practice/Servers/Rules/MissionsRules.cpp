#include "Practice/Servers/Rules.h"

// Daily missions.
namespace Practice {

void EnterMissionsRules(Rulebook&) {}

}  // namespace Practice
