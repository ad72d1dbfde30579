/*
 * Draws a skill's icon with its level or lock, and the window that describes it. A touch of the
 * cell runs OnCellClick if it is set, and otherwise opens the window with the skill's id. The
 * window contains a cell of the same kind with its button disabled.
 */
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UISkillItemComponent::Awake() {
    OnClick(*skillButton, [this] {
        if (OnCellClick) {
            OnCellClick(*this);
        } else {
            UIComponent::Instance().Show("UISkillTips", skillId);
        }
    });
}

void UISkillItemComponent::Show(int newSkillId, bool isLock) {
    skillId = newSkillId;
    const auto* const skill = ConfigComponent::Get<skill_proto>(skillId);
    // An id without a row clears the sprite, so a reused cell doesn't keep the icon of its
    // previous skill.
    iconImage->SetSprite(skill ? mUI().AtlasComponent().GetSkillSprite(skill->c_skill_icon) : nullptr);
    mUI().SetActive(true);
    // The lock and the level exclude each other. Templates may lack either object.
    if (lockSp) lockSp->SetActive(isLock);
    if (levelText) levelText->SetActive(!isLock);
    if (skill && !isLock) ShowLevelText(skill->lv_skill);
}

void UISkillItemComponent::ShowLevelText(int level) {
    // levelText is the container that is switched on and off; the label itself is looked up among
    // its descendants.
    Text* const label = levelText ? levelText->GetInDescendants<Text>() : nullptr;
    if (label) label->SetText(LanguageHelper::Get(LanguageKey::LEVEL_SMALL) + std::to_string(level));
}

void UISkillItemComponent::ButtonEnable(bool isEnabled) { skillButton->Get<Button>()->SetEnabled(isEnabled); }

// The window with the description

void UISkillTipsComponent::Awake() {
    skill = &CreateSubUI("UISkillItem", skillParent.Get()).AddUIComponent<UISkillItemComponent>();
    // Otherwise a touch of the icon inside the description would ask for the description again.
    skill->ButtonEnable(false);
}

void UISkillTipsComponent::OnShow(const WindowData& data) {
    const int id = data.Get<int>(0);
    const auto* const row = ConfigComponent::Get<skill_proto>(id);
    skill->Show(id);
    nameText->SetText(row ? LanguageHelper::Get(row->c_name) : "");
    descText->SetText(row ? LanguageHelper::Get(row->c_des) : "");
    lockText->SetText(
        data.Get<bool>(1) ? LanguageHelper::Get(LanguageKey::SKILL_UNLOCK_LEVEL, data.Get<int>(2)) : "");
}

}  // namespace Hotfix
