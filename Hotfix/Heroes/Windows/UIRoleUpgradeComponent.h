#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Raises a hero by one level, and shows the gains and costs. Opened with a Ref to the hero.
class UIRoleUpgradeComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    void RefreshUI();
    void OnClickUpgrade();

    Part<Text> goldText = Require("goldText"), expText = Require("diamondText"),
               currentLevel = Require("c_level"), nextLevel = Require("n_level");
    Part<UIItemCreaterComponent> curAttrs = Require("curGrid"), nextAttrs = Require("nextGrid");
    Ref<CreatureData> role;
};

}  // namespace Hotfix
