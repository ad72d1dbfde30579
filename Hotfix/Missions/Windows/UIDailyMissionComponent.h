/*
 * Declares the daily mission window and the cell its list repeats for each mission. The cell only
 * draws; the list hands clicks to the window, which asks the cell what was hit and then acts on
 * the mission's state.
 */
#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Missions/DailyMissionComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

class UIDailyMissionItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const MissionData& mission);
    // Compares addresses, so it is true only for the go button of this very cell. The window
    // treats a click on anything else as an attempt to claim.
    bool IsGoButton(const SceneObject& button) const { return &button == gotoButton.Get(); }

private:
    Part<Text> descText = Require("descText"), progressText = Require("progressText");
    Part<Engine::Slider> progressBar = Require("progressBar");
    Part<SceneObject> gotoButton = Require("gotoButton"), getButton = Require("getButton");
    Part<UIRewardRowComponent> rewards = Require("itemParent");
    // Null until Awake adds it. Show uses it without a test, so Awake must run first.
    UIGrayComponent* gray = nullptr;
};

// The missions of the day. Rewards are claimed one by one or all at once; "go" opens the place where a
// mission is done.
class UIDailyMissionComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    void RefreshUI();
    void ClaimAll();
    void Claim(std::vector<int> ids);
    void OnClickMission(bool isGo, const MissionData& mission);

    Part<Text> timeText = Require("timeText");
    Part<SceneObject> autoGetBtn = Require("autoGetBtn");
    Part<LoopList<UIDailyMissionItemComponent, DailyMissionComponent::Mission>> list = Require("LoopList");
};

}  // namespace Hotfix
