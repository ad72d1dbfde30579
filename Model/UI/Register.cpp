#include "Model/Core/Register.h"
#include "Model/Core/EventIdType.h"
#include "Model/UI/CheatMenu.h"
#include "Model/UI/OverdrawMonitor.h"
#include "Model/UI/UIConfirmComponent.h"
#include "Model/UI/UILoadingComponent.h"

namespace Model {

void RegisterUI(Registry& registry) {
    registry.Add<UiAwakeSystem>();
    registry.Add<UiComponentAwakeSystem>();

    registry.Add<UIConfirmComponentAwakeSystem>();
    registry.Put(UIFactory::Of<UIConfirmComponent>(UIType::UIConfirmPackage));

    registry.Add<CheatMenuAwakeSystem>();
    registry.Add<CheatMenuUpdateSystem>();
    registry.Add<CheatMenuWindowAwakeSystem>();
    registry.Put(UIFactory::Of<CheatMenuWindow>(UIType::CheatMenu));
    registry.Add<OverdrawMonitorAwakeSystem>();
    registry.Add<OverdrawMonitorUpdateSystem>();

    registry.Add<UiLoadingComponentAwakeSystem>();
    registry.Put(UIFactory{std::string(UIType::UILoadingRes), &UILoadingComponent::CreateWindow});
    registry.Add<LoadingBeginEvent_CreateLoadingUI>(EventIdType::LoadingBegin);
    registry.Add<LoadingFinishEvent_RemoveLoadingUI>(EventIdType::LoadingFinish);
}

}  // namespace Model
