#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterSocial(Framework::Registry&) {}

}  // namespace Hotfix
