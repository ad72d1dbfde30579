#include "Hotfix/Heroes/Windows/UIRoleCostItemComponent.h"

#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/TextHelper.h"

namespace Hotfix {

void UIRoleCostItemComponent::Awake() {
    head = &CreateSubUI("UIRoleHeadItem", itemParent.Get()).AddUIComponent<UIRoleHeadItemComponent>();
    head->mUI().PutFirst();  // what the place shows besides stands in front
}

void UIRoleCostItemComponent::Show(const StarRiseSlotData& slot) {
    if (slot.Type == StarRiseSlotData::TYPE_RACE) {
        head->ShowRaceStarOnly(slot.Race, slot.Star);
    } else if (slot.Type == StarRiseSlotData::TYPE_ROLE) {
        head->ShowByTidAndStar(slot.Tid, slot.Star);
    }
    const bool isFilled = slot.SelectCount() >= slot.NeedNum;
    head->ItemIcon().SetGray(!isFilled);
    addGo->SetActive(!isFilled);
    numText->SetText(TextHelper::GetTextWithDivision(slot.SelectCount(), slot.NeedNum));
    numText->SetColor(isFilled ? ColorHelper::Green : ColorHelper::White);
}

}  // namespace Hotfix
