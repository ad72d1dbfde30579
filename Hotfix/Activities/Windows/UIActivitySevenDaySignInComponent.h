#pragma once

#include "Hotfix/Activities/Windows/UIActivityBannerComponent.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

class activity_info;
class UIEffectComponent;

// A reward for each day on which the player logs in, with a tab for each.
class UIActivitySevenDaySignInComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const activity_proto& row, const activity_info& info);

    Part<Text> countdownTxt = Require("countdownTxt");  // until the activity ends

private:
    Engine::Task<> Load(Lock lock);
    Engine::Task<> Claim();
    void Refresh();
    void SelectDay(int index);
    const n_day_login& Day(int index) const;
    bool CanClaim(int index) const;
    void CountToNextDay();
    void ShowTabEffect(SceneObject& root, const std::string& effect);

    Part<Text> titleTxt = Require("titleTxt");
    Part<UITabComponent> tabs = Require("tabGroup");
    Part<UIRewardRowComponent> gifts = Require("giftRoot");
    Part<Button> signInBtn = Require("signInBtn");
    Part<UIActivityBannerComponent> cover = Require("coverRimg");
    UIGrayComponent* gray = nullptr;
    UIEffectComponent* effects = nullptr;

    const activity_proto* activity = nullptr;
    Period loadedDay;       // of the members below; empty before they are loaded
    std::set<int> claimed;  // n_day_login
    int signInDays = 0;
    int curTabIndex = 0;
};

}  // namespace Hotfix
