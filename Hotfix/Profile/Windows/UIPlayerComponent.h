#pragma once

#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Profile/Windows/UISettingComponent.h"

namespace Hotfix {

// The player's name, portrait, level and id.
class UIUserInformationComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();
    void UpdatePlayerName();
    void UpdatePlayerHead();

private:
    void ShowExperience();

    Part<Text> nameTxt = Require("nameTxt"), expTxt = Require("expTxt");
    Part<Text> levelTxt = Require("levelTxt"), fightText = Require("fightText");
    Part<SceneObject> expBar = Require("expbarRect");
    float fullBar = 0;  // its width
    Part<UIPlayersHeadComponent> head = Require("headRoot");
};

// Buttons for the account and for help.
class UIUserButtonsComponent : public AUIBaseComponent {
public:
    void Awake();
};

// The player's own profile: a frame with three panels.
class UIPlayerComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { setting->Show(); }
    void AddListener() override;

private:
    Part<UIUserInformationComponent> userInfo = Require("UIUserInfomation");
    Part<UISettingComponent> setting = Require("UISetting");
    Part<UIUserButtonsComponent> buttons = Require("UIUserButtons");
};

}  // namespace Hotfix
