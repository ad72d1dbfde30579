#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterMissions(Framework::Registry&) {}

}  // namespace Hotfix
