#pragma once

#include "Hotfix/Heroes/RoleFuseHelper.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A slot for heroes that a star upgrade or a fusion consumes: the condition, and the number of chosen heroes.
// The template is "UIRoleCostItem".
class UIRoleCostItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const StarRiseSlotData& slot);
    // The parent for a red dot on the slot.
    SceneObject& ItemParent() const { return *itemParent; }

private:
    Part<Text> numText = Require("num");
    Part<SceneObject> addGo = Require("add"), itemParent = Require("itemParent");
    UIRoleHeadItemComponent* head = nullptr;
};

// The slots of all heroes that a star upgrade or a fusion consumes. If the player touches a slot, he can
// choose the heroes for it:
//
//     Part<UIRoleCostGroupComponent> costs = Require("role_items");  // its first child is a "UIRoleCostItem"
//
//     costs->ShowSlots(slots, &raisedHero);
//     if (costs->IsFull()) costs->AddTo(request);
class UIRoleCostGroupComponent : public AUIBaseComponent {
public:
    using SlotList = std::vector<StarRiseSlotData>;

    void Awake();
    // `raised` is the hero that is upgraded. It can't be consumed.
    void ShowSlots(SlotList newSlots, const CreatureData* raised = nullptr);
    // Removes chosen heroes that the player doesn't have any more. Returns true if there were any.
    bool RefreshCosts();
    const SlotList& Slots() const { return slots; }
    bool IsFull() const;
    // Adds the chosen heroes to the request: the main hero, particular ones, and those of any kind.
    template <class Request>
    void AddTo(Request& request) const {
        for (const StarRiseSlotData& slot : slots) {
            for (const std::string& sid : *slot.Sids) {
                if (slot.IsMain) {
                    request.set_main_role_id(sid);
                } else if (slot.Type == StarRiseSlotData::TYPE_ROLE) {
                    request.add_role_ids(sid);
                } else if (slot.Type == StarRiseSlotData::TYPE_RACE) {
                    request.add_role_any_ids(sid);
                }
            }
        }
    }
    // Called after a slot has been drawn, so that the window can change its look.
    Callback<void(UIRoleCostItemComponent& cell, const StarRiseSlotData& slot)> OnCellRender;

private:
    void ChooseHeroes(int index);

    ItemGroup<UIRoleCostItemComponent>* cells = nullptr;
    SlotList slots;
    std::string raisedSid;
};

}  // namespace Hotfix
