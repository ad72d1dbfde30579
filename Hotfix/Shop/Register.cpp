#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterShop(Framework::Registry&) {}

}  // namespace Hotfix
