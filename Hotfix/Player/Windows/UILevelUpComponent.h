#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Celebrates the player's new level. A touch anywhere closes it.
class UILevelUpComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    Engine::Task<> LoadEffects();
    Engine::Task<> RefreshUI();

    Part<Text> levelText = Require("levelText");
    Part<SceneObject> effectBack = Require("effectBack"), effectFront = Require("effectFront");
};

}  // namespace Hotfix
