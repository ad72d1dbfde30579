/*
 * Sets the notice window's title from the language texts and lets its button close it with a click
 * sound.
 */
#include "Hotfix/Login/UINoticeComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UINoticeComponent::Awake() {
    Require<Text>("titleText").SetText(LanguageHelper::Get(LanguageKey::TITLE_NOTICE));
    OnClick("closeBtn", [this] {
        PlayClickSound();
        Close();
    });
}

}  // namespace Hotfix
