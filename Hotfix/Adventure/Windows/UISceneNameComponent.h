#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shows the name of the current level above its scene.
class UISceneNameComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { Refresh(); }
    void OnHide2Show() override { Refresh(); }

private:
    void Refresh();
    Part<Text> text = Require("text");
};

// Shows a level's name as a banner when a scene begins in which the player controls the team.
class UIStartVorrimComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAniComplete() override { Close(); }

private:
    Part<Text> levelText = Require("levelText");
};

}  // namespace Hotfix
