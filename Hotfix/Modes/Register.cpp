#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterModes(Framework::Registry&) {}

}  // namespace Hotfix
