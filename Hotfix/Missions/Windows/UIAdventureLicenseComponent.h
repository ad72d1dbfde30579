#pragma once

#include "Hotfix/Missions/Windows/UIMissionChainItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

class UIAdventureLicenseRewardItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int level);

private:
    Part<Text> levelText = Require("levelText"), collectTxt = Require("collectTxt");
    Part<Button> collectBtn = Require("collectBtn");
    Part<SceneObject> doneState = Require("doneState"), block = Require("block");
    Part<UIRewardRowComponent> rewards = Require("itemNode");
    UIGrayComponent* gray = nullptr;
};

// The season pass: the player's level and score, the rewards of all levels, and the missions of the season.
class UIAdventureLicenseComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;
    Engine::Task<> OnDataRequest() override;

private:
    void RefreshUI();
    void RefreshTab();
    void RefreshDots();
    void RefreshSlider(bool animated);

    Part<Engine::Slider> pointSlider = Require("pointSlider");
    Part<Text> sliderText = Require("sliderText"), levelTxt = Require("levelTxt"),
               timeText = Require("timeText");
    Part<UITabComponent> tabs = Require("UITabGroup");
    Part<LoopList<UIAdventureLicenseRewardItemComponent, int>> rewardLoopList = Require("RewardLoopList");
    Part<LoopList<UIMissionChainItemComponent, int>> missionLoopList = Require("MissionLoopList");
    int tab = 0;
    int lastScoreLevel = 0;
    std::int64_t shownEnd = -1;  // of the season whose levels are listed
};

// The button at the bottom of the season pass that opens its shop.
class UIApBottomBtnGroupComponent : public AUIBaseComponent {
public:
    void Awake();
};

}  // namespace Hotfix
