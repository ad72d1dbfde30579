/*
 * Previews what one more grade gives a hero and pays for it on request. OnShow keeps a Ref to the
 * hero and hands over to OnHide2Show, so opening the window and coming back to it take the same
 * path: draw, or close if the hero is gone. A change of items redraws just the costs, a change of
 * level the whole window. After a successful upgrade the window opens "UIRoleStarUp" with values
 * saved before the request, then closes itself.
 */
#include "Hotfix/Heroes/Windows/UIRoleGradeUpgradeComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/Windows/UIRoleStarUpComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrHelper.h"

namespace Hotfix {

void UIRoleGradeUpgradeComponent::Awake() {
    Say({{"title_text", LanguageKey::ROLE_GRADE_BTN_TEXT},
         {"upgrade_text", LanguageKey::ROLE_GRADE_BTN_TEXT},
         {"unlock_text", LanguageKey::UNLOCK_SKILL},
         {"max_text", LanguageKey::ROLE_GRADE_MAX_LIMIT}});
    skill = &CreateSubUI("UISkillItem", skillParent.Get()).AddUIComponent<UISkillItemComponent>();
    // Costs are read when a cell is drawn, not stored. RefreshCost takes the number of cells from
    // the same list, which keeps index in range.
    costItems->OnCellRender = [this](UICostItemComponent& cell, int index) {
        cell.ShowByItem(At(Costs()[index], 0), At(Costs()[index], 1));
    };
    OnClick("btn_back", [this] { Close(); });
    OnClick("btn_upgrade", [this] { OnClickUpgrade().Forget(); });
}

void UIRoleGradeUpgradeComponent::OnShow(const WindowData& data) {
    role = data.Get<Ref<CreatureData>>(0);
    OnHide2Show();
}

void UIRoleGradeUpgradeComponent::OnHide2Show() {
    if (!role) return Close();
    RefreshUI();
}

void UIRoleGradeUpgradeComponent::AddListener() {
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshCost(); });
    // The server's update of the hero's level may arrive only now.
    Listen(EventIdType::UPDATE_ROLE_LEVEL, [this] {
        if (role) RefreshUI();
    });
    Listen(EventIdType::UPDATE_ROLE, [this] {
        if (!role) Close();
    });
}

// Needs a living role, as does Costs: neither tests the Ref.
int UIRoleGradeUpgradeComponent::NextGrade() const {
    return Arithmetic::Add(RoleHelper::HeroOf(*role).grade, 1);
}

// The row of the target grade holds the price: going from grade 3 to 4 is paid by row 4.
const RowList& UIRoleGradeUpgradeComponent::Costs() const {
    return ConfigComponent::GetOrEmpty<role_grade>(NextGrade()).grade_item_cost;
}

void UIRoleGradeUpgradeComponent::RefreshUI() {
    const auto& rules = RoleStarComponent::Instance();
    const RoleRules::Hero hero = RoleHelper::HeroOf(*role);
    const bool isMaxGrade = rules.IsMaxGrade(*role);
    // At the top grade next equals the present grade. The level cap shown is then the current one,
    // and the gains are computed from a grade to itself.
    const int next = isMaxGrade ? hero.grade : NextGrade();
    levelCapText->SetText(LanguageHelper::Get(
        LanguageKey::LEVEL_CAP, RoleHelper::GetRoleLvLimit(hero.proto.quality, hero.star, next).lv_limit));
    nextContent->SetActive(!isMaxGrade);
    maxContent->SetActive(isMaxGrade);

    std::vector<std::string> now, gains;
    for (const int key : RoleDefine::BASE_SHOW_ATTR_LIST) {
        now.push_back(AttrHelper::GetAttrText(key, role->GetByKey(key), "{0} {1}"));
        gains.push_back("+" + std::to_string(rules.GetAttrAddValueByGrade(*role, key, hero.grade, next)));
    }
    currentAttrs->ShowTexts(now);
    nextAttrs->ShowTexts(gains);

    // 0 stands for no new skill. The icon then keeps its old content and only its parent is
    // hidden.
    const int newSkill = isMaxGrade ? 0 : rules.GetUnlockSkill(*role, RoleStarComponent::Step::Grade);
    if (newSkill > 0) skill->Show(newSkill);
    skillParent->SetActive(newSkill > 0);
    nonSkill->SetActive(newSkill == 0);
    RefreshCost();
}

void UIRoleGradeUpgradeComponent::RefreshCost() {
    // A change of items can arrive after the hero was removed, and Costs would dereference the
    // empty Ref.
    if (!role) return;
    const bool isMaxGrade = RoleStarComponent::Instance().IsMaxGrade(*role);
    // At the top grade no cell is drawn, so Costs isn't asked for a grade beyond the last.
    costItems->RefreshGroup(isMaxGrade ? 0 : static_cast<int>(Costs().size()));
}

Engine::Task<> UIRoleGradeUpgradeComponent::OnClickUpgrade() {
    if (!role || RoleStarComponent::Instance().IsMaxGrade(*role)) co_return;
    if (!GameResHelper::CheckItemCost(Costs())) {
        co_return ShowSystemTips(GameResHelper::GetItemsNotEnoughMsg(Costs()));
    }
    role_upgrade_grade_c2s request;
    request.set_id(role->Sid);
    // Saved before the wait, because the hero may already be updated when the reply comes. From
    // grade 3 the value is 4; computed afterwards it could be 5, and the old fight power would be
    // lost.
    const RoleStarUpData raised{.role = role,
                                .step = RoleStarUpData::Step::Grade,
                                .value = NextGrade(),
                                .fightPower = role->GetByKey(AttrKeyDefine::FIGHT_POWER)};
    // Without a successful reply the window stays open and no gains are shown.
    if (!co_await Ask<role_upgrade_grade_s2c>(request)) co_return;
    UIComponent::Instance().Show("UIRoleStarUp", raised);
    Close();
}

}  // namespace Hotfix
