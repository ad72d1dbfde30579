/*
 * Labels the title of the announcement window and makes its button close it.
 */
#include "Hotfix/Login/Windows/UINoticeComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UINoticeComponent::Awake() {
    Say({{"titleText", LanguageKey::TITLE_NOTICE}});
    OnClick("closeBtn", [this] { Close(); });
}

}  // namespace Hotfix
