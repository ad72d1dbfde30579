#pragma once

#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slider.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class RoleModelShowComponent;

// The player's own boss: he searches for one, then fights it.
class UIFriendWelfareViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();
    void Refresh();
    void Hide();
    void UpdateEnergy();
    void MainViewOnHide();  // called when the window closes or is covered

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
    RoleModelShowComponent* models = nullptr;  // created with the first boss
    int shownBoss = 0;
};

}  // namespace Hotfix
