#include "Practice/Servers/Rules.h"

namespace Practice {

void EnterMailRules(Rulebook&) {}

}  // namespace Practice
