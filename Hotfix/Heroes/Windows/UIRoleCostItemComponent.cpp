/*
 * Draws the slots for heroes to be consumed and opens the window in which the player picks them.
 * The chosen sids live in lists that the slots point to, so a choice made elsewhere becomes
 * visible here after RefreshCosts. That method also drops heroes that no longer exist.
 */
#include "Hotfix/Heroes/Windows/UIRoleCostItemComponent.h"

#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleCostSelectComponent.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIRoleCostItemComponent::Awake() {
    head = &CreateSubUI("UIRoleHeadItem", itemParent.Get()).AddUIComponent<UIRoleHeadItemComponent>();
    head->mUI().PutFirst();  // behind the other parts of the slot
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

void UIRoleCostGroupComponent::Awake() {
    cells = &CreateSubUI(*mUI().RootObject).AddUIComponent<ItemGroup<UIRoleCostItemComponent>>();
    cells->OnCellRender = [this](UIRoleCostItemComponent& cell, int index) {
        cell.Show(slots[index]);
        OnCellRender(cell, slots[index]);
    };
    cells->OnCellClick = [this](UIRoleCostItemComponent&, SceneObject&, int index) { ChooseHeroes(index); };
}

void UIRoleCostGroupComponent::ShowSlots(SlotList newSlots, const CreatureData* raised) {
    // Stored before drawing, because the window's OnCellRender may read Slots().
    slots = std::move(newSlots);
    raisedSid = raised ? raised->Sid : "";
    RefreshCosts();
}

bool UIRoleCostGroupComponent::RefreshCosts() {
    std::size_t gone = 0;
    for (const StarRiseSlotData& slot : slots) {
        // The count is summed over all slots, so one missing hero in any of them makes the result
        // true.
        gone += std::erase_if(*slot.Sids, [](const std::string& sid) {
            return !RoleComponent::Instance().GetCreatureData(sid);
        });
    }
    cells->RefreshGroup(static_cast<int>(slots.size()));
    return gone > 0;
}

bool UIRoleCostGroupComponent::IsFull() const {
    // Also true if there are no slots at all, so a caller that needs a recipe must check Slots()
    // as well.
    return std::ranges::all_of(slots, [](const auto& slot) { return slot.SelectCount() == slot.NeedNum; });
}

void UIRoleCostGroupComponent::ChooseHeroes(int index) {
    // The copy points to the same list of sids as the slot itself, so the callback below can write
    // the choice through it.
    const StarRiseSlotData slot = slots[index];
    RoleCostSelectData choice{.chosen = *slot.Sids, .maxCount = slot.NeedNum};
    for (CreatureData* hero : RoleComponent::Instance().GetRoleList()) {
        // A hero may fill only one slot. If he is chosen in slot 1, he isn't a candidate for slot
        // 2, but he still is for slot 1, where he can be deselected.
        const bool isElsewhere = std::ranges::any_of(slots, [&](const StarRiseSlotData& other) {
            return other.SlotIndex != slot.SlotIndex && std::ranges::count(*other.Sids, hero->Sid) > 0;
        });
        if (slot.Accepts(*hero) && hero->Sid != raisedSid && !isElsewhere) choice.candidates.push_back(hero);
    }
    choice.callback = [self = Ref(this), slot](std::vector<std::string> sids) {
        *slot.Sids = std::move(sids);
        // The choice is stored in any case, but the slots are redrawn only if this component still
        // exists.
        if (self) self->RefreshCosts();
    };
    UIComponent::Instance().Show("UIRoleCostSelect", choice);
}

}  // namespace Hotfix
