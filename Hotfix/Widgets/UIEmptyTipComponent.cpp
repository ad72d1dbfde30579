/*
 * Fills the tip with a localized default text on creation.
 */
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

void UIEmptyTipComponent::Awake() { SetText(LanguageHelper::Get(LanguageKey::ITS_EMPTY)); }

}  // namespace Hotfix
