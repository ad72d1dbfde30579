#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Missions/MissionChain.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

// A chain of missions in a list: what to do next, how far that is, what it gives, and the button that
// collects it.
class UIMissionChainItemComponent : public AUIBaseComponent {
public:
    void Awake();
    enum class BarBegins { AtZero, AtMissionBefore };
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
