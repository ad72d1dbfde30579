/*
 * Declares the battle statistics window and the cell that it repeats for the units in two lists,
 * one per side. The window keeps the units, the totals and the open tab, while a cell stores none
 * of the numbers it is shown.
 */
#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/Windows/UIBossHeadIconComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

// A unit's value, as a fraction of its side's total.
class UIBattleDataItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const BattleUnitDataInfo& unit, std::string_view fill, std::int64_t value, std::int64_t total);
    // Parent for the champion marks, which the window's Render moves here.
    SceneObject& Glory() const { return *gloryNode; }

private:
    Part<UICommonIconComponent> head = Require("headNode");
    Part<UIBossHeadIconComponent> monsterHead = Require("monsterHead");
    Part<Image> fillImage = Require("fillImage");
    Part<Text> sliderText = Require("sliderText");
    Part<Engine::Slider> sliderBar = Require("sliderBar");
    Part<SceneObject> gloryNode = Require("gloryNode");
};

// Statistics of a battle: damage dealt, healing done and damage taken, in tabs. Marks the best unit of each.
class UIBattleDataComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnAsyncLoad(int step) override;

private:
    // Owns neither the units nor the data, so the objects pointed to must stay alive while the
    // window draws. The data pointer is null until Awake sets it.
    struct Side {
        std::vector<const BattleUnitDataInfo*> units;
        const BattleFactionData* data = nullptr;
    };
    void ShowSides();
    void ShowTarTab(int index);
    void Render(UIBattleDataItemComponent& cell, const Side& side, int index) const;

    Part<UITabComponent> tabs = Require("UITabGroup");
    Part<UIPlayersHeadComponent> playerHead = Require("playerHead"), enemyHead = Require("enemyHead");
    Part<ItemGroup<UIBattleDataItemComponent>> ours = Require("playerNode"), theirs = Require("enemyNode");
    Side players, enemies;
    // Index into the kinds table; the initial 0 selects damage.
    int tab = 0;
};

}  // namespace Hotfix
