/*
 * Registers the confirmation window with an icon, which opens with a bounce and closes on a click
 * on the black background.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Icons/UIConfirmWithIconComponent.h"

namespace Hotfix {

void RegisterIcons(Framework::Registry& registry) {
    AddWindow<UIConfirmWithIconComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
}

}  // namespace Hotfix
