#include "Practice/Servers/Rules.h"

// Friends and their boss.
namespace Practice {

void EnterFriendsRules(Rulebook&) {}

}  // namespace Practice
