/*
 * Shows what a hero gains with one more star and sends the request for it. RefreshData keeps the
 * hero and fills either the preview of the next star or the panel for the highest star. The
 * preview puts the present stars and skills beside those of star + 1, and hands the slots of
 * consumed heroes to the cost group. OnClickUpgrade reads the chosen heroes back from that group,
 * so RefreshData has to run first.
 */
#include "Hotfix/Heroes/Windows/UIRoleviewStarComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/Windows/UIRoleStarUpComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIRoleviewStarComponent::Awake() {
    Say({{"upgrade_text", LanguageKey::ROLE_STAR_UPGRADE},
         {"max_star_text", LanguageKey::CURRENT_ROLE_STAR_MAX}});
    OnClick("upgradeBtn", [this] { OnClickUpgrade().Forget(); });
}

void UIRoleviewStarComponent::RefreshData(CreatureData& newRole) {
    role = &newRole;
    const RoleRules::Hero hero = RoleHelper::HeroOf(*role);
    // Null at the highest star and also when the table has no row for the next star, so both cases
    // show the panel for the maximum.
    const role_star* const next =
        hero.star < hero.proto.max_star ? RoleHelper::GetRoleStarInfo(role->Tid(), hero.star + 1) : nullptr;
    const bool isMaxStar = !next;
    content->SetActive(!isMaxStar);
    maxContent->SetActive(isMaxStar);
    // Stars, skills and cost slots keep their earlier contents here. OnClickUpgrade refuses while
    // maxContent is active, so they can't be sent.
    if (isMaxStar) return;

    curStars->ShowStars(hero.star, StarType::Role);
    nextStars->ShowStars(hero.star + 1, StarType::Role);
    levelLimtText->SetText(LanguageHelper::Get(
        LanguageKey::LEVEL_LIMIT_UP_TO,
        RoleHelper::GetRoleLvLimit(hero.proto.quality, hero.star + 1, hero.grade).lv_limit));
    RefreshSkills(hero);
    std::vector<StarRiseSlotData> slots;
    RoleFuseHelper::FillSlotDatas(*next, slots);
    costs->ShowSlots(std::move(slots), role.Get());
}

// Shows the new skill, or the first one that is replaced.
void UIRoleviewStarComponent::RefreshSkills(const RoleRules::Hero& hero) {
    // A star changes skills only through the level limit that it gives, so the lists for both
    // stars are looked up by that limit, with the same grade.
    const auto skillsAt = [&hero](int star) {
        const int lvLimit = RoleHelper::GetRoleStarLvLimit(hero.proto.quality, star, hero.grade);
        return RoleHelper::GetRoleSkillUp(hero.proto.Id, lvLimit).skill_up;
    };
    const std::vector<int> now = skillsAt(hero.star), later = skillsAt(hero.star + 1);
    int before = 0, after = 0;
    // With a different number of skills, the last one of the later list counts as new and has no
    // predecessor: {11} and {11, 21} give before 0, after 21.
    if (now.size() != later.size()) {
        if (!later.empty()) after = later.back();
    } else {
        // The sizes are equal here, so both iterators reach the end together and one check covers
        // both. {11, 21} and {11, 22} give 21 and 22; equal lists leave both at 0, which hides the
        // cells and the arrow.
        const auto [old, replacement] = std::ranges::mismatch(now, later);
        if (old != now.end()) before = *old, after = *replacement;
    }
    const auto show = [](UISkillItemComponent& cell, int skill) {
        if (skill > 0) {
            cell.Show(skill);
        } else {
            cell.Hide();
        }
    };
    show(*curSkill, before);
    show(*nextSkill, after);
    skillArrow->SetActive(after > 0);
}

Engine::Task<> UIRoleviewStarComponent::OnClickUpgrade() {
    if (!role || maxContent->IsActive()) co_return;
    if (!costs->IsFull()) co_return ShowSystemTips(LanguageKey::STAR_UPGRADE_ENOUGH);
    const int star = RoleHelper::HeroOf(*role).star + 1;
    upgrade_star_c2s request;
    request.set_id(role->Sid);
    costs->AddTo(request);
    // Filled before the request, so that the window gets the fight power from before the upgrade,
    // even if the hero changes during the wait.
    const RoleStarUpData raised{
        .role = role, .value = star, .fightPower = role->GetByKey(AttrKeyDefine::FIGHT_POWER)};
    const auto reply = co_await Ask<upgrade_star_s2c>(request);
    if (!reply) co_return;
    const auto rewards = GameResHelper::FilterNullRewardList(reply->rewards(), GameResHelper::Order::Sorted);
    UIComponent::Instance().Show("UIRoleStarUp", raised);
    if (!rewards.empty()) UIComponent::Instance().Show("UIReward", rewards);
}

}  // namespace Hotfix
