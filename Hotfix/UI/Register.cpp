#include "Hotfix/Core/Register.h"
#include "Hotfix/UI/Bars.h"
#include "Hotfix/UI/CountdownManagerComponent.h"
#include "Hotfix/UI/LongPressComponent.h"
#include "Hotfix/UI/RedDotComponent.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIBackgrounds.h"
#include "Hotfix/UI/UIBlackBgComponent.h"
#include "Hotfix/UI/UICells.h"
#include "Hotfix/UI/UICommonIconComponent.h"
#include "Hotfix/UI/UIConfirmComponent.h"
#include "Hotfix/UI/UIDragComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/UI/UIFlyTipsComponent.h"
#include "Hotfix/UI/UIGrayComponent.h"
#include "Hotfix/UI/UIHalfBlackComponent.h"
#include "Hotfix/UI/UILoadingComponent.h"
#include "Hotfix/UI/UILoadingTransferComponent.h"
#include "Hotfix/UI/UINonuniformDataInUniformProgressBar.h"
#include "Hotfix/UI/UINotices.h"
#include "Hotfix/UI/UINumGroupComponent.h"
#include "Hotfix/UI/UISimpleAnimations.h"
#include "Hotfix/UI/UIStarComponent.h"
#include "Hotfix/UI/UISystemTipsComponent.h"
#include "Hotfix/UI/UITabComponent.h"

namespace Hotfix {

void RegisterUI(Registry& registry) {
    registry.Add<WaitingQueueEvent>(EventIdType::CHECK_UI_WAITING_QUEUE);

    AddWindow<UIBlackBgComponent>(registry);
    AddWindow<UILoadingTransferComponent>(registry);
    registry.Add<ConnectEvent_LockScreen>(EventIdType::LockScreen);
    AddWindow<UIBlurBgComponent>(registry, {.blackBg = false});
    AddWindow<UIBlackPanelComponent>(registry, {.blackBg = false});
    AddWindow<UILoadingComponent>(registry, {.blackBg = false});
    AddWindow<UISystemTipsComponent>(registry, {.blackBg = false});
    registry.Add<ShowSystemTips_Event>(EventIdType::ShowSystemTips);
    AddWindow<UIConfirmComponent>(registry, {.opens = Opens::WithBounce});
    AddWindow<UIConfirmWithIconComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIMessageBoxComponent>(registry);
    AddWindow<UITextTipsComponent>(registry);
    AddWindow<UICommonExplainComponent>(registry, {.closesOnBlackClick = true});
    for (const int type :
         {RedDotDefine::TYPE_MAIN, RedDotDefine::TYPE_ACTIVITY_ONE, RedDotDefine::TYPE_ACTIVITY_TWO}) {
        registry.Put(RedDotEntry::Fixed(type, true));
    }
    AddWindow<UIQuickBarComponent>(registry, {.blackBg = false});
    AddWindow<UITopInformationComponent>(registry, {.blackBg = false});
    AddWindow<UIBottomBackBarComponent>(registry, {.blackBg = false});
}

}  // namespace Hotfix
