#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterDraws(Framework::Registry&) {}

}  // namespace Hotfix
