/*
 * Enters the factories of the confirmation, cheat and loading windows under their UIType, and the
 * handlers for the begin and end of loading under their event ids.
 */
#include "Model/Core/Register.h"
#include "Model/Core/EventIdType.h"
#include "Model/UI/CheatMenu.h"
#include "Model/UI/OverdrawMonitor.h"
#include "Model/UI/UIConfirmComponent.h"
#include "Model/UI/UILoadingComponent.h"

namespace Model {

void RegisterUI(Registry& registry) {
    registry.Put(UIFactory::Of<UIConfirmComponent>(UIType::UIConfirmPackage));
    registry.Put(UIFactory::Of<CheatMenuWindow>(UIType::CheatMenu));
    // Built from a name and a function, because this window brings its own CreateWindow.
    registry.Put(UIFactory{std::string(UIType::UILoadingRes), &UILoadingComponent::CreateWindow});
    registry.Add<LoadingBeginEvent_CreateLoadingUI>(EventIdType::LoadingBegin);
    registry.Add<LoadingFinishEvent_RemoveLoadingUI>(EventIdType::LoadingFinish);
}

}  // namespace Model
