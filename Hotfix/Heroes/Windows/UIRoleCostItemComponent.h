#pragma once

#include "Hotfix/Heroes/RoleFuseHelper.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"

namespace Hotfix {

// A place for heroes that a star or a fusion takes: which ones, and how many of them are chosen. The template
// is "UIRoleCostItem"; a row of them hears the touches:
//
//     Part<ItemGroup<UIRoleCostItemComponent>> costs = Require("role_items");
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

}  // namespace Hotfix
