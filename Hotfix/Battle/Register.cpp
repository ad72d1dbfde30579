#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterBattle(Framework::Registry&) {}

}  // namespace Hotfix
