#pragma once

#include "Hotfix/Activities/Windows/UIActivityBannerComponent.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIHalfBlackComponent.h"

namespace Hotfix {

class UIActivitySpecialSaleItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int deal, int bought);

private:
    Part<UICommonIconComponent> gift1 = Require("gift1"), gift2 = Require("gift2"), gift3 = Require("gift3");
    Part<SceneObject> bgImg = Require("bgImg"), buyTimBg = Require("buyTimBg");
    Part<Text> buyTimeTxt = Require("buyTimeTxt");
    UIHalfBlackComponent* halfBlack = nullptr;
};

// The deals of a week or a month, and how often the player can still buy each.
class UIActivitySpecialSaleComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int newSaleType);  // ActivityDefine

private:
    Engine::Task<> Load(Lock lock);

    Part<LoopList<UIActivitySpecialSaleItemComponent, int>> list = Require("LoopList");  // deals_data
    Part<Text> countdownTxt = Require("countdownTxt");
    Part<UIActivityBannerComponent> cover = Require("coverRimg");

    int saleType = -1;
    Period period;  // in which the deals can be bought
    std::map<int, int> bought;
};

}  // namespace Hotfix
