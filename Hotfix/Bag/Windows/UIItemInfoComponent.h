#pragma once

#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Bag/Windows/ItemAmountComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// Describes an item, a currency or a fragment: Show("UIItemInfo", tid). With the sid of a stack in the bag,
// it also offers actions.
class UIItemInfoComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    void RefreshItemInfo();
    void RefreshButtons();
    // Returns null if the stack was removed, or if the window was opened without one.
    ItemData* Stack() const;
    void OnUseBtnClick();
    void OnSellBtnClick();
    void OnSummonBtnClick();
    // Closes this window, and asks for the amount if there are several.
    void ChooseAmount(std::string_view window, std::int64_t count, ItemAmountComponent::Action action);

    Part<Text> nameText = Require("nameText"), descText = Require("descText");
    Part<UICommonIconComponent> commonComp = Require("itemParent");
    Part<SceneObject> notsaleText = Require("notsaleText"), useBtn = Require("useBtn"),
                      sellBtn = Require("sellBtn"), summonBtn = Require("summonBtn"),
                      obtainWayButton = Require("obtainWayButton"), actions = Find("actions");
    int tid = 0;
    std::string sid;
};

}  // namespace Hotfix
