#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterGM(Framework::Registry&) {}

}  // namespace Hotfix
