#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The name of the level where the team walks, above it.
class UISceneNameComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { Refresh(); }
    void OnHide2Show() override { Refresh(); }

private:
    void Refresh();
    Part<Text> text = Require("text");
};

// The same as a banner, where a scene begins that the player walks through himself.
class UIStartVorrimComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAniComplete() override { Close(); }

private:
    Part<Text> levelText = Require("levelText");
};

}  // namespace Hotfix
