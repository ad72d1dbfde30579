#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterLogic(Framework::Registry& registry) { RegisterNet(registry); }

}  // namespace Hotfix
