#include "Practice/Servers/Rules.h"

// How far the tutorial is.
namespace Practice {

void EnterGuideRules(Rulebook&) {}

}  // namespace Practice
