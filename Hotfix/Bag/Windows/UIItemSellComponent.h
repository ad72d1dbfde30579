#pragma once

#include "Hotfix/Bag/Windows/ItemAmountComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// How many to sell of an item, and what that brings.
class UIItemSellComponent : public ItemAmountComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    void ShowCount(int count) override;

    Part<Text> useText = Require("useText"), returnItemText = Require("returnItemText");
    Part<Image> returnItemIcon = Require("returnItemIcon");
    Part<UICommonIconComponent> itemComp = Require("itemParent");
};

}  // namespace Hotfix
