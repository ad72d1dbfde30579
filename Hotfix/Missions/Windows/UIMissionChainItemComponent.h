#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Missions/MissionChain.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

// A cell for a chain of missions: the current mission, its progress and rewards, and the claim button.
class UIMissionChainItemComponent : public AUIBaseComponent {
public:
    void Awake();
    enum class BarBegins { AtZero, AtPreviousTarget };
    void Show(const MissionChain& chain, BarBegins barBegins = BarBegins::AtZero);

private:
    Part<Text> descText = Require("descText"), sliderText = Require("sliderText"),
               goBtnText = Require("goBtnText");
    Part<Engine::Slider> sliderBar = Require("sliderBar");
    Part<Button> goBtn = Require("goBtn");
    Part<SceneObject> doingState = Require("doingState"), doneState = Require("doneState");
    Part<UIRewardRowComponent> rewards = Require("itemNode");
    UIGrayComponent* gray = nullptr;
};

}  // namespace Hotfix
