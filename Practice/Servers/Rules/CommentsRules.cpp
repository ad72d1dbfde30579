#include "Practice/Servers/Rules.h"

// Comments on heroes.
namespace Practice {

void EnterCommentsRules(Rulebook&) {}

}  // namespace Practice
