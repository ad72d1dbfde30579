/*
 * Declares the window of point tiers and its cell: the list holds tier ids, and a cell looks up
 * the row and the state of the id it is given.
 */
#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

class UIAchievementRewardItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int tier);

private:
    Part<Text> pointText = Require("pointText"), collectTxt = Require("collectTxt"),
               doneText = Require("doneText");
    Part<Button> collectBtn = Require("collectBtn");
    // Shown for a claimed and a claimable tier respectively; an unfinished one shows neither.
    Part<SceneObject> doneState = Require("doneState"), doingState = Require("doingState");
    Part<UIPropItemComponent> item = Require("itemNode");
};

// The rewards of all tiers of achievement points.
class UIAchievementRewardComponent : public AUIBaseComponent {
public:
    void Awake();
    void AddListener() override;

private:
    Part<LoopList<UIAchievementRewardItemComponent, int>> list = Require("LoopList");
};

}  // namespace Hotfix
