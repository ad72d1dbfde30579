#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterPveMap(Framework::Registry&) {}

}  // namespace Hotfix
