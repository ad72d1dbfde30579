#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterActivities(Framework::Registry&) {}

}  // namespace Hotfix
