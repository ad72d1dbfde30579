#include "Hotfix/Core/Register.h"
#include "Hotfix/Profile/UIPlayerComponent.h"
#include "Hotfix/Profile/UIPlayerRenameComponent.h"
#include "Hotfix/Profile/UIPlayerSetNameComponent.h"
#include "Hotfix/Profile/UIPlayersHeadComponent.h"
#include "Hotfix/UI/WindowTable.h"

namespace Hotfix {

void RegisterProfile(Registry& registry) {
    AddWindow<UISettingComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIPlayerComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIPlayerRenameComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIPlayerSetNameComponent>(registry);
}

}  // namespace Hotfix
