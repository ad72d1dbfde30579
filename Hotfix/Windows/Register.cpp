/*
 * Makes the windows of the game known to the registry, together with the handlers of two events
 * that concern them. An entry names only the options in which its window differs from the
 * defaults.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/UI/UIBlackPanelComponent.h"
#include "Hotfix/UI/UILoadingComponent.h"
#include "Hotfix/UI/UILoadingTransferComponent.h"
#include "Hotfix/Windows/UIBlackBgComponent.h"
#include "Hotfix/Windows/UIBlurBgComponent.h"
#include "Hotfix/Windows/UIBottomBackBarComponent.h"
#include "Hotfix/Windows/UICommonExplainComponent.h"
#include "Hotfix/Windows/UIConfirmComponent.h"
#include "Hotfix/Windows/UIMessageBoxComponent.h"
#include "Hotfix/Windows/UISystemTipsComponent.h"
#include "Hotfix/Windows/UITextTipsComponent.h"

namespace Hotfix {

void RegisterWindows(Framework::Registry& registry) {
    AddWindow<UIBlackBgComponent>(registry);
    AddWindow<UILoadingTransferComponent>(registry);
    // Handlers are bound to an event id, so whoever raises the event needs no access to the window
    // class.
    registry.Add<ConnectEvent_LockScreen>(EventIdType::LockScreen);
    AddWindow<UIBlurBgComponent>(registry, {.blackBg = false});
    AddWindow<UIBlackPanelComponent>(registry, {.blackBg = false});
    AddWindow<UILoadingComponent>(registry, {.blackBg = false});
    AddWindow<UISystemTipsComponent>(registry, {.blackBg = false});
    // Receives what ShowSystemTips raises, and opens the window registered just above.
    registry.Add<ShowSystemTips_Event>(EventIdType::ShowSystemTips);
    AddWindow<UIConfirmComponent>(registry, {.opens = Opens::WithBounce});
    AddWindow<UIMessageBoxComponent>(registry);
    AddWindow<UITextTipsComponent>(registry);
    // The click arrives through UIBlackBgComponent, which hands it to the window manager.
    AddWindow<UICommonExplainComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIBottomBackBarComponent>(registry, {.blackBg = false});
}

}  // namespace Hotfix
