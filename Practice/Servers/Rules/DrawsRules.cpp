#include "Practice/Servers/Rules.h"

// Hero draws.
namespace Practice {

void EnterDrawsRules(Rulebook&) {}

}  // namespace Practice
