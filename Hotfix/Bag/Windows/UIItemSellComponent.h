#pragma once

#include "Hotfix/Bag/Windows/ItemAmountComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// Asks how many of an item to sell, and shows the proceeds.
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
