/*
 * Connects the login module to the game: RegisterLogin ties events to their handlers and adds the
 * module's windows to the registry. LoginHelper raises InitSceneStart in PrepareScene, and
 * AUTO_LOGIN_FINISH when the player starts in the lobby, so both steps rely on these entries.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Login/AutoLoginComponent.h"
#include "Hotfix/Login/InitSceneEvents.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/Windows/UIAccountComponent.h"
#include "Hotfix/Login/Windows/UILoginAgoAccountRecordComponent.h"
#include "Hotfix/Login/Windows/UILoginChannelComponent.h"
#include "Hotfix/Login/Windows/UILoginComponent.h"
#include "Hotfix/Login/Windows/UINoticeComponent.h"
#include "Hotfix/Login/Windows/UIServerComponent.h"

namespace Hotfix {

void RegisterLogin(Registry& registry) {
    registry.Add<InitSceneStartEvent>(EventIdType::InitSceneStart);
    registry.Add<InitSceneFinishEvent>(EventIdType::InitSceneFinish);
    registry.Add<AutoLoginFinishEvent>(EventIdType::AUTO_LOGIN_FINISH);

    // Only the login and notice windows depart from the default options.
    AddWindow<UILoginComponent>(registry, {.blackBg = false});
    AddWindow<UILoginChannelComponent>(registry);
    AddWindow<UIAccountComponent>(registry);
    AddWindow<UIServerComponent>(registry);
    AddWindow<UINoticeComponent>(registry, {.closesOnBlackClick = true});
}

}  // namespace Hotfix
