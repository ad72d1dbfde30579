#pragma once

#include "Hotfix/Adventure/Windows/UIBossHeadIconComponent.h"

namespace Hotfix {

// The enemies of a main level, the rewards for a victory, and its idle rewards: Show("UILevelInfo", level).
class UILevelInfoComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<LevelPreview::Heads> heads = Require("baseGrid");
    Part<LevelPreview::Rewards> rewards = Require("rewardList");
    Part<Text> titleText = Require("titleText"), fightText = Require("fightText"),
               baseText = Require("baseText");
    Part<Text> goldText = Require("goldText"), expText = Require("expText"),
               roleExpText = Require("roleExpText");
};

}  // namespace Hotfix
