#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterLogic(Framework::Registry&) {}

}  // namespace Hotfix
