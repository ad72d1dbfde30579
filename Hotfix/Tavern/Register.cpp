#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterTavern(Framework::Registry&) {}

}  // namespace Hotfix
