#pragma once

#include "Hotfix/Heroes/RoleFuseHelper.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A place for heroes that a star or a fusion takes: which ones, and how many of them are chosen. The template
// is "UIRoleCostItem".
class UIRoleCostItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const StarRiseSlotData& slot);
    // Where a red dot of the place stands.
    SceneObject& ItemParent() const { return *itemParent; }

private:
    Part<Text> numText = Require("num");
    Part<SceneObject> addGo = Require("add"), itemParent = Require("itemParent");
    UIRoleHeadItemComponent* head = nullptr;
};

// All heroes that a star or a fusion takes, a place beside the other. A touch of one lets the player choose
// who stands there:
//
//     Part<UIRoleCostGroupComponent> costs = Require("role_items");  // its first child is a "UIRoleCostItem"
//
//     costs->ShowSlots(slots, &raisedHero);
//     if (costs->IsFull()) costs->Offer(request);
class UIRoleCostGroupComponent : public AUIBaseComponent {
public:
    using SlotList = std::vector<StarRiseSlotData>;

    void Awake();
    // The hero that is raised can't pay for itself.
    void ShowSlots(SlotList newSlots, const CreatureData* raised = nullptr);
    // Without those that the player doesn't have any more. Says whether there were any.
    bool RefreshCosts();
    const SlotList& Slots() const { return slots; }
    bool IsFull() const;
    // Into the request: the main hero, those of a kind, and those of any.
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
    // What a window adds to how a place looks.
    Callback<void(UIRoleCostItemComponent& cell, const StarRiseSlotData& slot)> OnCellRender;

private:
    void ChooseHeroes(int index);

    ItemGroup<UIRoleCostItemComponent>* cells = nullptr;
    SlotList slots;
    std::string raisedSid;
};

}  // namespace Hotfix
