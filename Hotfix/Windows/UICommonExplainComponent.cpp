/*
 * Fills in the help window from its arguments and closes it by its button.
 */
#include "Hotfix/Windows/UICommonExplainComponent.h"

#include "Hotfix/Config/LanguageHelper.h"

namespace Hotfix {

void UICommonExplainComponent::Awake() {
    OnClick("closeBtn", [this] { Close(); });
}

void UICommonExplainComponent::OnShow(const WindowData& data) {
    contentText->SetText(data.Get<std::string>(0));
    // Argument 1 may be left out, argument 0 may not.
    titleText->SetText(data.Has(1) ? data.Get<std::string>(1) : LanguageHelper::Get(LanguageKey::HELP));
}

}  // namespace Hotfix
