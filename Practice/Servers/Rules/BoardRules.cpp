#include "Practice/Servers/Rules.h"

// The message board.
namespace Practice {

void EnterBoardRules(Rulebook&) {}

}  // namespace Practice
