/*
 * Decides which tabs a hero has and which one is selected. RefreshTab builds tabList, whose order
 * is the order of the cells, and passes a valid tab to SelectTab. A click goes through SelectTab
 * too, which checks the conditions, redraws the cells and reports the tab through OnSelect.
 * OnSelect therefore also runs on a refresh that leaves the tab unchanged.
 */
#include "Hotfix/Heroes/Windows/UIRoleviewTabGroupComponent.h"

#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"

namespace Hotfix {
namespace {

std::string IconOf(int tab) {
    switch (tab) {
        case UIRoleviewTabGroupComponent::Details:
            return "hero";
        case UIRoleviewTabGroupComponent::Gear:
            return "equipment";
        case UIRoleviewTabGroupComponent::Classes:
            return "transfer";
        default:
            return "rising_star";
    }
}

}  // namespace

void UIRoleViewTabItemComponent::Show(int tab, bool isSelected) {
    titleText->SetText(LanguageHelper::Get(tab));
    // The selected look is a separate sprite with a suffix, such as "hero" and "hero_selection".
    icon->SetSprite(mUI().AtlasComponent().GetRoleSprite(IconOf(tab) + (isSelected ? "_selection" : "")));
    select->SetActive(isSelected);
}

void UIRoleviewTabGroupComponent::Awake() {
    cells->SetPress(Press::Plain);
    // The group's own sound is off because the click handler plays one itself, and not for a touch
    // of the tab that is already selected.
    cells->cellSound = Silent;
    cells->OnCellRender = [this](UIRoleViewTabItemComponent& cell, int index) {
        cell.Show(tabList[index], tabList[index] == curTab);
    };
    cells->OnCellClick = [this](UIRoleViewTabItemComponent&, SceneObject&, int index) {
        if (tabList[index] == curTab) return;
        ClickSound().Play();
        SelectTab(tabList[index]);
    };
}

void UIRoleviewTabGroupComponent::RefreshTab(CreatureData& role, bool isPreviewMode) {
    data = &role;
    tabList = {Details};
    if (!isPreviewMode) {
        tabList.push_back(Gear);
        if (!RoleHelper::IsClassDisable(role.Tid())) tabList.push_back(Classes);
        if (RoleHelper::GetStarTabVisible(role.Tid(), static_cast<int>(role.GetByKey(AttrKeyDefine::STAR)))) {
            tabList.push_back(Stars);
        }
    }
    const bool isMissing = std::ranges::count(tabList, curTab) == 0;
    // Stars can be listed before the hero has reached its maximum grade. Going back to Details
    // here keeps SelectTab from refusing and showing a tip when the player merely switches heroes.
    if (isMissing || (curTab == Stars && !RoleStarComponent::Instance().IsMaxGrade(role))) curTab = Details;
    SelectTab(curTab);
}

void UIRoleviewTabGroupComponent::SelectTab(int tab) {
    if (!data) return;
    if (tab == Stars && !RoleStarComponent::Instance().IsMaxGrade(*data)) {
        return ShowSystemTips(LanguageKey::ROLE_GRADE_MAX_LIMIT);
    }
    if (tab == Classes && RoleHelper::IsClassDisable(data->Tid())) {
        return ShowSystemTips(LanguageKey::MSG_ROLE_QUALITY_ERROR);
    }
    // Must be set before the cells are redrawn, since OnCellRender compares each tab with it.
    curTab = tab;
    cells->RefreshGroup(static_cast<int>(tabList.size()));
    OnSelect(tab);
}

}  // namespace Hotfix
