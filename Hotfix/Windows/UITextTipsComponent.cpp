/*
 * Closes the text window when its close button is clicked.
 */
#include "Hotfix/Windows/UITextTipsComponent.h"

namespace Hotfix {

void UITextTipsComponent::Awake() {
    OnClick("closeBtn", [this] { Close(); });
}

}  // namespace Hotfix
