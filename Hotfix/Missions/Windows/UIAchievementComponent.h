#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/Missions/Windows/UIMissionChainItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

// The achievements, with a tab for each type. The bar shows the points and the reward of the next tier.
class UIAchievementComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;
    Engine::Task<> OnDataRequest() override;
    void OnAsyncLoad(int step) override;

private:
    void Refresh();
    void RefreshPoints();
    void RefreshMissions();
    void RefreshDots();
    void Collect();

    Part<Engine::Slider> pointSlider = Require("pointSlider");
    Part<Text> sliderText = Require("sliderText");
    Part<SceneObject> collectBtn = Require("collectBtn");
    Part<UITabComponent> tabs = Require("UITabGroup");
    Part<UIPropItemComponent> item = Require("itemNode");
    Part<LoopList<UIMissionChainItemComponent, int>> list = Require("LoopList");  // achieve_proto
    UIGrayComponent* gray = nullptr;
    Engine::Tween barClimb;
    int tab = 0;
};

}  // namespace Hotfix
