#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A skill of a hero with its level, or locked. The template is "UISkillItem". A touch opens its description.
// Inside an ItemGroup, set this component's OnCellClick, not that of the group.
class UISkillItemComponent : public AUIBaseComponent {
public:
    void Awake();
    // Replaces opening the description.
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

// Describes a skill. Opened with the skill's id; for a locked skill also with `true` and the level that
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
