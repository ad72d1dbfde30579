#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterGear(Framework::Registry&) {}

}  // namespace Hotfix
