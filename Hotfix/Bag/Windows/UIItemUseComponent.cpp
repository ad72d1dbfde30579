/*
 * Asks for an amount in one of two modes that the item's type selects: fragments are counted in
 * combinations, other items in pieces. The texts, the limit and the preview each test the type, so
 * a change to the modes must cover all three.
 */
#include "Hotfix/Bag/Windows/UIItemUseComponent.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/LanguageKey.h"

namespace Hotfix {

void UIItemUseComponent::Awake() {
    bagComponent = &CreateSubUI("UIBagItem", node.Get()).AddUIComponent<UIBagItemComponent>();
    InitControls("summonBtn");
}

void UIItemUseComponent::OnShow(const WindowData& data) {
    ItemAmountComponent::OnShow(data);
    const bool isChip = Item().type == ItemTypeDefine::CHIP;
    Say({{"titleText", isChip ? LanguageKey::ITEM_COMPOSE_TITLE : LanguageKey::USE},
         {"btnText", isChip ? LanguageKey::SUMMON : LanguageKey::USE}});
}

// For fragments: how many times they can be combined.
std::int64_t UIItemUseComponent::Available() const {
    const std::int64_t owned = ItemAmountComponent::Available();
    const bool isChip = Item().type == ItemTypeDefine::CHIP;
    return isChip ? ItemHelper::GetChipComposeMaxCount(Item().Id, owned) : owned;
}

void UIItemUseComponent::ShowCount(int count) {
    // Other items pass Total() to the cell, not the count.
    if (Item().type != ItemTypeDefine::CHIP) return bagComponent->ShowItem(Item().Id, Total());
    const chips_compose* const compose = ItemHelper::GetChipComposeInfo(Item().Id);
    // If a combination takes 10 fragments, a count of 3 gives 30. Without a row for the fragment
    // it gives 0.
    bagComponent->ShowChip(Item().Id, std::int64_t{count} * (compose ? compose->chips_count : 0));
}

}  // namespace Hotfix
