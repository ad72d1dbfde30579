#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Battle/Windows/UIBuffTipsComponent.h"
#include "Hotfix/PveMap/PveMapNode.h"
#include "Hotfix/PveMap/Windows/UIBossHeadWithPBarComponent.h"

namespace Hotfix {

class PveMapData;

// The boss of a node, before the battle, with his remaining health and his debuffs. There are two windows,
// for one boss and for a team.
class UIPveBossWindow : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

protected:
    UIPveBossWindow(const char* titleKey, const char* rewardsKey)
        : title(Require(titleKey)), rewards(Require(rewardsKey)) {}

    virtual void ShowBosses(const PveMapNode& boss, int monsterLevel) = 0;
    Part<Text> title;

private:
    void Enter();

    Part<LevelPreview::Rewards> rewards;
    Part<SceneObject> rewardBox = Find("rewardBox");  // hidden if there are no rewards
    Part<ItemGroup<UIBuffItemComponent>> buffs = Require("buff_grid");
    Part<Text> fightText = Require("fightText");
    Part<SceneObject> enterBtn = Require("entertBtn");
    Ref<PveMapData> map;
    Ref<PveMapNode> node;
};

// One boss: Show("UIPveBossInfo", map, node).
class UIPveBossInfoComponent : public UIPveBossWindow {
public:
    UIPveBossInfoComponent() : UIPveBossWindow("title_text", "LoopList") {}

private:
    void ShowBosses(const PveMapNode& boss, int monsterLevel) override;

    Part<UIBossHeadIconComponent> head = Require("bossHeadParent");
    Part<Engine::Slider> hpBar = Require("hpBar");
    Part<Text> hpText = Require("hpText");
};

// A team of them: Show("UIPveBossInfo6v6", map, node).
class UIPveBossInfo6v6Component : public UIPveBossWindow {
public:
    UIPveBossInfo6v6Component() : UIPveBossWindow("titleText", "rewardList") {}

private:
    void ShowBosses(const PveMapNode& boss, int monsterLevel) override;

    Part<ItemGroup<UIBossHeadWithPBarComponent>> heads = Require("baseGrid");
};

}  // namespace Hotfix
