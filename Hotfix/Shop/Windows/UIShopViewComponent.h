#pragma once

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/Shop/ShopData.h"
#include "Hotfix/Shop/Windows/UIShopItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// A shop, or several that share their tabs. Opened by ShopHelper::OpenShopAsync, with the shop's id.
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
    void Renew();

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
    ShopData* shopData = nullptr;  // on show; after a change of tab that of the last one, until there is news
    std::int64_t endTime = 0;      // of the countdown
    // Who has tapped twice for free goods doesn't want to pay for others: taps before are the same tap.
    std::int64_t payTime = 0;
};

}  // namespace Hotfix
