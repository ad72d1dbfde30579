/*
 * Adds the profile windows to the registry. UIPlayerSetNameComponent keeps the default options,
 * while the other three ask to be closed by a click on the black background.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Profile/Windows/UIPlayerComponent.h"
#include "Hotfix/Profile/Windows/UIPlayerRenameComponent.h"
#include "Hotfix/Profile/Windows/UIPlayerSetNameComponent.h"

namespace Hotfix {

void RegisterProfile(Registry& registry) {
    AddWindow<UISettingComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIPlayerComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIPlayerRenameComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIPlayerSetNameComponent>(registry);
}

}  // namespace Hotfix
