/*
 * Fills a selectable cell with an item's name and icon, and keeps its id to report taps and toggle
 * its mark.
 */
#include "Hotfix/Bag/Windows/UIItemBagItemComponent.h"

#include "Hotfix/Bag/ItemHelper.h"

namespace Hotfix {

void UIItemBagItemComponent::Awake() {
    markImg->SetActive(false);
    OnClick("bgBtn", [this] { clickAction(idCache); });
}

void UIItemBagItemComponent::Show(int id, std::int64_t numb, Callback<void(int tid)> action) {
    idCache = id;
    clickAction = std::move(action);
    nameTxt->SetText(ItemHelper::GetItemName(id));
    iconComponent->ShowItemByConfig(id, numb);
}

void UIItemBagItemComponent::SetSelectState(int id) {
    // Choosing 7 twice marks cell 7, then clears it; another id clears it at once.
    markImg->SetActive(id == idCache && !markImg->IsActive());
}

}  // namespace Hotfix
