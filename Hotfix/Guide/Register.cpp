#include "Hotfix/Core/Register.h"

namespace Hotfix {

void RegisterGuide(Framework::Registry&) {}

}  // namespace Hotfix
