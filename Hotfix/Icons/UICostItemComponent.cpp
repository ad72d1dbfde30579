/*
 * Shows an item with a price and marks the price red when the balance is too low. ShowByItem and
 * ShowNullState switch the same cell between a price and an empty slot, so each undoes what the
 * other has hidden or shown.
 */
#include "Hotfix/Icons/UICostItemComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ColorHelper.h"

namespace Hotfix {

void UICostItemComponent::Awake() {
    // Read before ShowByItem can turn the text red, so that the template's own colour can be
    // restored.
    defaultNumColor = numText->GetColor();
    if (!itemButton) return;
    const auto click = [this] {
        if (onClick) {
            onClick(*this);
        } else if (resId > 0) {
            ItemHelper::ShowItemTips(resId);
        }
    };
    OnClick(*itemButton, click, Press::Plain);
}

void UICostItemComponent::ShowByItem(int itemId, std::int64_t count) {
    // Compares with what the player has now; the other overload takes a balance from the caller.
    ShowByItem(itemId, count, GameResHelper::GetItemNum(itemId));
}

void UICostItemComponent::ShowByItem(int itemId, std::int64_t count, std::int64_t currentCount) {
    resId = itemId;
    const item_proto* const item = ItemHelper::GetItem(itemId);
    icon->SetSprite(item ? mUI().AtlasComponent().GetItemSprite(item->c_res_name) : nullptr);
    icon->Owner().SetActive(true);
    if (addgo) addgo->SetActive(false);
    if (count != 0 || AlwaysShowCount) {
        numText->SetText(NumHelper::GetItemNumWithKM(itemId, count));
        // Having exactly the price is enough: with a price of 500, a balance of 499 is red and 500
        // isn't.
        numText->SetColor(currentCount < count ? ColorHelper::Red : defaultNumColor);
    } else {
        numText->SetText("");
    }
    mUI().SetActive(true);
}

void UICostItemComponent::ShowNullState() {
    mUI().SetActive(true);
    icon->Owner().SetActive(false);
    if (addgo) addgo->SetActive(true);
}

}  // namespace Hotfix
