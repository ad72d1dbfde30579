#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

struct LevelRow;

// The head of a monster_case. The template is "UIBossHeadIcon".
class UIBossHeadIconComponent : public AUIBaseComponent {
public:
    void Awake() { ShowDead(false); }
    // With level 0, shows the monster's own level.
    void Show(int monsterCase, int monsterLevel);
    void ShowLevel(int level);
    void ShowRace(int race);
    void ShowUnKnown();
    void ShowDead(bool isDead) { deadGroup->SetActive(isDead); }
    SceneObject& SelectNode() const { return *frame; }

private:
    Part<Image> headIcon = Require("headIcon"), raceImg = Require("raceImg");
    Part<Text> levelText = Require("levelText");
    Part<SceneObject> deadGroup = Require("deadGroup"), frame = Require("frame");
};

// Shows the enemies of a level and its rewards, for windows that describe one.
class LevelPreview {
public:
    using Heads = ItemGroup<UIBossHeadIconComponent>;
    using Rewards = LoopList<UIPropItemComponent, reward_info>;
    static void Show(const LevelRow& level, Heads& heads, Rewards& rewards);
};

}  // namespace Hotfix
