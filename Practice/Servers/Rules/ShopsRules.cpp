#include "Practice/Servers/Rules.h"

// Shops and the gold exchange.
namespace Practice {

void EnterShopsRules(Rulebook&) {}

}  // namespace Practice
