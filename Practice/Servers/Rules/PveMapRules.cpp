#include "Practice/Servers/Rules.h"

// Bosses on the map, for one player and for several.
namespace Practice {

void EnterPveMapRules(Rulebook&) {}

}  // namespace Practice
