/*
 * Declares a list of levels whose cells each hold one base gift and two advanced gifts. The view
 * keeps the states by level and loads them asynchronously. A cell is handed only its level, a
 * state and whether it can be claimed, so it needs no link back to the view.
 */
#pragma once

#include "Hotfix/Activities/Windows/UIActivityBannerComponent.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

class UIActivityLevelFundItemCellComponent : public AUIBaseComponent {
public:
    void Show(int loot, bool isReceived);

private:
    Part<UICommonIconComponent> icon = Require("UIItemIconTemp");
    Part<SceneObject> getImg = Require("getImg");
};

class UIActivityLevelFundItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int level, int state, bool canGet);

private:
    Part<Text> levelTxt = Require("levelTxt"), getTxt = Require("getTxt");
    Part<Button> getBtn = Require("getBtn");
    Part<UIActivityLevelFundItemCellComponent> baseGift = Require("baseGiftRoot"),
                                               advancedGift1 = Require("advancedRoot1"),
                                               advancedGift2 = Require("advancedRoot2");
    // Null from construction, unlike the required parts around it, so it has to be set before use.
    UIGrayComponent* gray = nullptr;
};

// Rewards for reaching levels.
class UIActivityLevelFundComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();
    // Call this when the player's level has changed.
    void Refresh();

private:
    Engine::Task<> Load(Lock lock);
    Engine::Task<> Receive(int level);
    int StateOf(int level) const;
    bool CanGet(int level) const;

    Part<LoopList<UIActivityLevelFundItemComponent, int>> list = Require("LoopList");  // levels
    Part<UIActivityBannerComponent> cover = Require("coverRimg");
    // No map and an empty map differ: the second is a loaded answer that holds no states.
    std::optional<std::map<int, int>> states;  // by level; empty before they are loaded
};

}  // namespace Hotfix
