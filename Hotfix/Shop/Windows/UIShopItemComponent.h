/*
 * Declares the cells of the shop window, one for an offer and one for a tab. The parts are found
 * by name in the template; after that, Show can be called repeatedly with other data.
 */
#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Shop/ShopData.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

// An offer with its price. Its template is "UIShopItem".
class UIShopItemComponent : public AUIBaseComponent {
public:
    void Awake();
    // Copies what it needs into the parts and doesn't keep `data`, whose address may change when
    // the shop is updated.
    void Show(const ShopItemData& data);

private:
    Part<SceneObject> priceButton = Require("priceButton"), itemParent = Require("itemParent"),
                      sellout = Require("sellout"), corner = Require("corner");
    Part<Image> priceIcon = Require("priceIcon");
    Part<Text> priceText = Require("priceText"), discountText = Require("discountText"),
               limitText = Require("limitText");
    // Null until Awake has run; Show uses this and `gray` without a check.
    UIPropItemComponent* icon = nullptr;
    UIGrayComponent* gray = nullptr;
};

// The tab of a shop.
class UIShopTabItemComponent : public AUIBaseComponent {
public:
    enum class State { Default, Selected };
    void Show(const shop_proto& shop, State state);

private:
    Part<SceneObject> defaultObject = Require("defaultObject"), selectObject = Require("selectObject");
    Part<Text> defaultText = Require("default_text"), selectText = Require("select_text");
    Part<Image> defaultIcon = Require("default_icon"), selectIcon = Require("select_icon");
};

}  // namespace Hotfix
