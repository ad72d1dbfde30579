#include "Hotfix/Core/Register.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIBlackBgComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void RegisterUI(Registry& registry) {
    registry.Add<UiComponentAwakeSystem>();
    registry.Add<WaitingQueueEvent>(EventIdType::CHECK_UI_WAITING_QUEUE);
    registry.Add<UiAwakeSystem>();
    registry.Add<UiAwakeSystem2>();
    registry.Add<UIAnimatorComponentAwakeSystem>();
    registry.Add<UIAnimatorComponentUpdateSystem>();

    AddWindow<UIBlackBgComponent>(registry);
}

}  // namespace Hotfix
