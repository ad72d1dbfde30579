#include "Practice/Servers/Rules.h"

// The developers' cheats.
namespace Practice {

void EnterCheatsRules(Rulebook&) {}

}  // namespace Practice
