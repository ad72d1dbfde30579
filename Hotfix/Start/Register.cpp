/*
 * Adds UILoginAnimationComponent to the given registry as a window.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Start/Windows/UILoginAnimationComponent.h"

namespace Hotfix {

void RegisterStart(Registry& registry) { AddWindow<UILoginAnimationComponent>(registry); }

}  // namespace Hotfix
