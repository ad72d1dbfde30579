#pragma once

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/Shop/ShopData.h"
#include "Hotfix/Shop/Windows/UIShopItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/TapPause.h"

namespace Hotfix {

// A shop, or several in tabs. Opened by ShopHelper::OpenShopAsync, with the id of the shop.
class UIShopViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAsyncLoad(int step) override;
    void AddListener() override;

private:
    int ShopId() const { return shopIds[static_cast<std::size_t>(tabIndex)]; }
    void SelectTab(int index);
    void ShowShop();
    Engine::Task<> Load(Lock lock);
    void Fill();
    void RefreshTime();
    void RefreshControls();
    void RefreshMoney() const;
    Engine::Task<> RefreshBg();
    void Buy(int goodsId);
    void RefreshGoods();

    Part<LoopList<UIShopItemComponent, int>> list = Require("list");  // goods
    Part<ItemGroup<UIShopTabItemComponent>> tabs = Require("tabBarObject");
    Part<Engine::RawImage> bgImage = Require("bgImage"), fgImage = Require("fgImage");
    Part<Engine::SkeletonGraphic> npcFigure = Require("NpcFigure");
    Part<SceneObject> bgGroup = Require("bg_group"), listMask = Require("listMask");
    Part<SceneObject> refreshContent = Require("refresh_Content"), manualContent = Require("manual_content");
    Part<SceneObject> refreshBtn = Require("RefreshBtn"), resetBtn = Require("resetBtn"),
                      cost = Require("cost");
    Part<Text> timeText = Require("timeText"), resetText = Require("resetText"),
               freeText = Require("freeText"), costText = Require("costText");
    Part<Image> costIcon = Require("costIcon");

    std::vector<int> shopIds;
    int tabIndex = 0;
    ShopData* shopData = nullptr;  // shown; until another tab is loaded, that of the previous one
    std::int64_t endTime = -1;     // of the countdown; -1: not started for this shop
    TapPause pause;                // after a refresh: the next one costs more
};

}  // namespace Hotfix
