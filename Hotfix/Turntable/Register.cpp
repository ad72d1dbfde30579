#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterTurntable(Framework::Registry&) {}

}  // namespace Hotfix
