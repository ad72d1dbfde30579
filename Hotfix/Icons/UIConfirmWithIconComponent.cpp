/*
 * Fills the question window with its text and the item's icon and count.
 */
#include "Hotfix/Icons/UIConfirmWithIconComponent.h"

namespace Hotfix {

void UIConfirmWithIconComponent::Show(const UIConfirmData& data) {
    contentText->SetText(data.content);
    itemComponent->Show(data.tid, data.count);
}

}  // namespace Hotfix
