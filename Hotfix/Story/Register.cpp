/*
 * Adds UIStoryComponent to the given registry as a window.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Story/Windows/UIStoryComponent.h"

namespace Hotfix {

void RegisterStory(Registry& registry) { AddWindow<UIStoryComponent>(registry); }

}  // namespace Hotfix
