/*
 * Holds the hero only as a Ref and derives grade, costs and texts from it at each refresh, so
 * there is no copy to keep up to date. Code that can run from an event or a touch has to test the
 * Ref before it calls the two const helpers.
 */
#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Shows the gains and costs of a hero's next grade. Opened with a Ref to the hero.
class UIRoleGradeUpgradeComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override;
    void AddListener() override;

private:
    void RefreshUI();
    void RefreshCost();
    Engine::Task<> OnClickUpgrade();
    int NextGrade() const;
    const RowList& Costs() const;

    Part<Text> levelCapText = Require("level_cap_text");
    Part<SceneObject> nextContent = Require("next_content"), maxContent = Require("max_content"),
                      skillParent = Require("skillParent"), nonSkill = Require("nonSkill");
    Part<UIItemCreaterComponent> currentAttrs = Require("current_attrs"), nextAttrs = Require("next_attrs");
    Part<ItemGroup<UICostItemComponent>> costItems = Require("cost_gameobject");
    // Created in Awake under skillParent; RefreshUI shows or hides that parent, not the item.
    UISkillItemComponent* skill = nullptr;
    // Becomes null when the player no longer has the hero.
    Ref<CreatureData> role;
};

}  // namespace Hotfix
