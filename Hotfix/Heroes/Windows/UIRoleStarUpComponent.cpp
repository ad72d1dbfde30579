/*
 * Shows what an upgrade that has already happened gave the hero. Awake hides the content and
 * starts Appear, which reveals it after the effects; OnShow fills in the texts meanwhile. Level
 * cap and attribute gains follow from the new star or grade in the argument, while the gain in
 * fight power compares the hero with the value saved before the upgrade.
 */
#include "Hotfix/Heroes/Windows/UIRoleStarUpComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

void UIRoleStarUpComponent::Awake() {
    Say({{"continueText", LanguageKey::CLICK_ANYWHERE_CLOSE}});
    content->SetActive(false);
    Appear().Forget();
}

// Shows the light first, then the gains. Both effects start when they become visible.
Engine::Task<> UIRoleStarUpComponent::Appear() {
    auto& effects = mUI().AddComponent<UIEffectComponent>();
    co_await TimeHelper::Timer().WaitAsync(330, Lifetime());
    co_await effects.ShowEffectAsync("UI_effect_levelup_down", effectBack.Get());
    co_await effects.ShowEffectAsync("UI_effect_levelup_up", effectFront.Get());
    content->SetActive(true);
}

void UIRoleStarUpComponent::OnShow(const WindowData& arguments) {
    data = arguments.Get<RoleStarUpData>(0);
    // The hero can be gone by the time the window opens.
    if (!data.role) return Close();
    ClickSound{SoundDefine::UI_UPGRADE}.Play();

    const CreatureData& role = *data.role;
    const RoleRules::Hero hero = RoleHelper::HeroOf(role);
    const bool isStar = data.step == RoleStarUpData::Step::Star;
    Say({{"titleText", isStar ? LanguageKey::ROLE_STAR_UPGRADE : LanguageKey::ROLE_GRADE_BTN_TEXT}});
    // The new value replaces the star or the grade, and the other one comes from the hero. For a
    // grade step to 4 on a hero with 5 stars, the cap is that of star 5 and grade 4, whether or
    // not the hero's own grade is updated yet.
    const int lvLimit = RoleHelper::GetRoleLvLimit(hero.proto.quality, isStar ? data.value : hero.star,
                                                   isStar ? hero.grade : data.value)
                            .lv_limit;
    levelDescText->SetText(LanguageHelper::Get(LanguageKey::LEVEL_LIMIT_UP_TO, lvLimit));

    const auto& rules = RoleStarComponent::Instance();
    // The value is the one reached, so a step to 4 shows the gains from 3 to 4.
    const int before = Arithmetic::Subtract(data.value, 1);
    std::vector<std::string> lines;
    for (const int key : RoleDefine::BASE_SHOW_ATTR_LIST) {
        const int gain = isStar ? rules.GetAttrAddValue(role, key, before, data.value)
                                : rules.GetAttrAddValueByGrade(role, key, before, data.value);
        lines.push_back(AttrHelper::GetAttrText(key, gain, "{0} <color=#50C380>+{1}</color>"));
    }
    attributes->ShowTexts(lines);
    RefreshFight();
}

void UIRoleStarUpComponent::RefreshFight() {
    if (!data.role) return;
    // Runs again through OnUpdate when fight power changes. Until the new power arrives the
    // difference is 0; then 12000 before and 12500 now give +500. A drop is shown as +0.
    const std::int64_t gain = data.role->GetByKey(AttrKeyDefine::FIGHT_POWER) - data.fightPower;
    fightText->SetText("<color=#50C380>+" + std::to_string(std::max<std::int64_t>(0, gain)) + "</color>");
}

}  // namespace Hotfix
