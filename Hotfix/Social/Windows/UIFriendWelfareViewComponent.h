#pragma once

#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slider.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class RoleModelShowComponent;

// The player's own boss: to be found, and then to be fought.
class UIFriendWelfareViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();
    void Refresh();
    void Hide();
    void UpdateEnergy();
    void MainViewOnHide();  // the window is covered

private:
    void ShowBoss();
    void UpdateCountdown();
    void Sweep() const;
    Engine::Task<> ShowRank();
    RoleModelShowComponent& Models();

    Part<Text> energyTxt = Require("energyTxt"), countdownTxt = Require("countdownTxt"),
               nameAndLvTxt = Require("nameAndLvTxt"), hpTxt = Require("hpTxt"),
               hitBossPriceTxt = Require("hitBossPriceTxt");
    Part<SceneObject> searchObj = Require("searchObj"), bossRoot = Require("bossRoot"),
                      hitBossObj = Require("hitBossObj"), searchBtn = Require("searchBtn"),
                      cooldown = Require("cooldown");
    Part<Engine::Slider> hpProgressBar = Require("hpProgressBar");
    Part<Engine::RawImage> modelTexture = Require("modelTexture");
    RoleModelShowComponent* models = nullptr;  // from the first boss on
    int shownBoss = 0;
};

}  // namespace Hotfix
