/*
 * Adds the selling details to the amount window: the item's icon and text, the currency's icon,
 * and proceeds that ShowCount() computes from the count.
 */
#include "Hotfix/Bag/Windows/UIItemSellComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"

namespace Hotfix {
namespace {

// [currency, price]
std::vector<int> ValueOf(const item_proto& item) {
    // Only the first entry counts; an item without one gives an empty list.
    return item.sell_value.empty() ? std::vector<int>() : item.sell_value.front();
}

}  // namespace

void UIItemSellComponent::Awake() {
    Say({{"sellBtnText", LanguageKey::SELL}});
    InitControls("sellBtn");
}

void UIItemSellComponent::OnShow(const WindowData& data) {
    ItemAmountComponent::OnShow(data);
    itemComp->ShowItemByConfig(Item().Id);
    useText->SetText(Item().c_item_application.empty() ? "" : LanguageHelper::Get(Item().c_item_application));
    returnItemIcon->SetSprite(GameResHelper::GetResIcon(mUI(), ResourceDefine::ITEM, At(ValueOf(Item()), 0)));
}

void UIItemSellComponent::ShowCount(int count) {
    // Widened before multiplying: 50000 items at 50000 each give 2500000000, too much for a 32-bit
    // int.
    returnItemText->SetText(std::to_string(std::int64_t{At(ValueOf(Item()), 1)} * count));
}

}  // namespace Hotfix
