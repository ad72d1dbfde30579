#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Activities/Windows/UIActivityBannerComponent.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

class activity_info;

class UIActivityFiveDayTargetItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int mission, bool isClaimed);

private:
    Part<Text> tipTxt = Require("tipTxt"), progressTxt = Require("progressTxt");
    Part<Engine::Slider> progressBar = Require("ProgressBar");
    Part<SceneObject> getBtn = Require("getBtn"), doneState = Require("doneState");
    Part<UIRewardRowComponent> gifts = Require("giftRoot");
};

// A tab of missions for each day. Each tab opens on its day, and each mission can be claimed once.
class UIActivityFiveDayTargetComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const activity_proto& row, const activity_info& info);
    // Call this when the task counters have changed.
    void Refresh() { list->RefreshCells(); }

    Part<Text> countdownTxt = Require("countdownTxt");  // until the activity ends

private:
    Engine::Task<> Load(Lock lock);
    Engine::Task<> Claim(int mission);
    void SelectDay(int index);
    void RefreshMissions();
    bool IsOpen(const n_day_task& day) const;
    const n_day_task& Day(int index) const;

    Part<UITabComponent> tabs = Require("tabGroup");
    Part<LoopList<UIActivityFiveDayTargetItemComponent, int>> list = Require("LoopList");
    Part<UIActivityBannerComponent> cover = Require("coverRimg");

    const activity_proto* activity = nullptr;
    std::int64_t start = 0;
    Period loadedDay;       // of the claims; empty before they are loaded
    std::set<int> claimed;  // missions
    bool hasCounters = false;
    int curTabIndex = 0;
};

}  // namespace Hotfix
