#pragma once

#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

// An offer: the amount of gold, its price, and the button to buy it.
class UIGoldShopItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int newGoodId, const std::string& iconName);

private:
    void Collect();

    Part<Button> collectBtn = Require("collectBtn");
    Part<Text> collectTxt = Require("collectTxt"), numText = Require("numText"),
               goldNumTxt = Require("goldNumTxt");
    Part<Image> itemIcon = Require("itemIcon"), goldIcon = Require("goldIcon");
    Part<SceneObject> itemGroup = Require("itemGroup");
    UIGrayComponent* gray = nullptr;
    int goodId = 0;
};

// The gold exchange. Opened by the coin button in the lobby.
class UIGoldShopComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    void RefreshUI();

    Part<Text> countDownText = Require("countDownText");
    Part<ItemGroup<UIGoldShopItemComponent>> offers = Require("gridNode");
};

}  // namespace Hotfix
