#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// One skill of a hero: its level, or that the hero has yet to learn it. The template is "UISkillItem". A
// touch tells about the skill; in a row of them leave the row's OnCellClick free and set this one's.
class UISkillItemComponent : public AUIBaseComponent {
public:
    void Awake();
    // In the place of telling about the skill.
    Callback<void(UISkillItemComponent& cell)> OnCellClick;

    void Show(int newSkillId, bool isLock = false);
    void Hide() { mUI().SetActive(false); }
    void ShowLevelText(int level);
    void ButtonEnable(bool isEnabled);
    int SkillId() const { return skillId; }

private:
    Part<SceneObject> skillButton = Require("skill_button");
    Part<Image> iconImage = Require("icon_image");
    Part<SceneObject> levelText = Find("levelText"), lockSp = Find("lockSp");
    int skillId = 0;
};

// Tells about a skill. Opened with its id, for one that a hero lacks also with true and the level that
// unlocks it.
class UISkillTipsComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<Text> nameText = Require("name_text"), descText = Require("desc_text"),
               lockText = Require("lockText");
    Part<SceneObject> skillParent = Require("skillParent");
    UISkillItemComponent* skill = nullptr;
};

}  // namespace Hotfix
