#include "Hotfix/Login/UINoticeComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UINoticeComponent::Awake() {
    Require<Text>("titleText").SetText(LanguageHelper::Get(LanguageKey::TITLE_NOTICE));
    OnClick("closeBtn", [this] {
        Game::EventSystem().Run(EventIdType::PlaySound, int{SoundDefine::UI_CLICK});
        Close();
    });
}

}  // namespace Hotfix
