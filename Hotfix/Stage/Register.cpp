/*
 * Adds nothing to the registry that RegisterStage is given.
 */
#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterStage(Framework::Registry&) {}

}  // namespace Hotfix
