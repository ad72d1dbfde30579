/*
 * Shows a side's portraits and one health bar for their sum. InitTeamInfo must run before the
 * health updates, because it creates the portraits and adds up the maximum that HealthShare
 * divides by. Later changes pass just the unit: the panel reads current health through the
 * creatures its portraits point to, and the portrait concerned flashes.
 */
#include "Hotfix/Battle/Windows/UiBattleTeamInfoComponent.h"

#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Units/BattleDefine.h"

namespace Hotfix {
namespace {

constexpr Engine::Color hurtColor{1, 0.6f, 0.6f, 1}, deadColor{0.5f, 0.5f, 0.5f, 1};
constexpr float leastSeen = 0.08f;  // minimum width of a bar that isn't empty

}  // namespace

void UiBattleTeamRoleModelComponent::Show(const Creature& newUnit) {
    unit = &newUnit;
    head->SetSprite(CreatureHelper::GetHead(*unit, mUI()));
    if (unit->IsDead()) Die();
}

void UiBattleTeamRoleModelComponent::Hurt() {
    if (isDead) return;
    flash.Kill();
    // The second half replaces the first in flash, so Hurt and Die can stop whichever half is
    // running.
    flash = Engine::TweenColor(*head, hurtColor, 0.25f).OnComplete([this] {
        flash = Engine::TweenColor(*head, {1, 1, 1, 1}, 0.25f);
    });
}

void UiBattleTeamRoleModelComponent::Die() {
    // From here on Hurt, BurstAnger and ShowAnger do nothing. The flash is stopped before the
    // colour is set, or it would tint the grey portrait again.
    isDead = true;
    flash.Kill();
    head->SetColor(deadColor);
    HideAnger();
}

void UiBattleTeamRoleModelComponent::BurstAnger() {
    if (isDead) return;
    UIEffectComponent::Replay(mUI(), burst, UIEffectNameDefine::UI_EFFECT_BATTLE_ANGER_MAX,
                              *mUI().RootObject);
}

void UiBattleTeamRoleModelComponent::ShowAnger() {
    // A glow that is already visible keeps running instead of starting over.
    if (isDead || (glow && glow->IsActive())) return;
    UIEffectComponent::Replay(mUI(), glow, UIEffectNameDefine::UI_EFFECT_BATTLE_ANGER_MAX_LOOP,
                              *mUI().RootObject);
}

void UiBattleTeamRoleModelComponent::HideAnger() {
    if (glow) glow->SetActive(false);
}

void UiBattleTeamInfoComponent::ShowLeader(Engine::Sprite* head, std::int64_t fightPower) {
    for (const auto* image : {&IconImg, &HeadIconImg}) {
        if (*image) (*image)->SetSprite(head);
    }
    FightingTxt->SetText(std::to_string(fightPower));
    // Without an icon the number keeps its place and stays visible, even at 0.
    if (!FightingIcon) return;
    FightingTxt->Owner().SetActive(fightPower > 0);
    // Place the number to the left of its icon.
    Engine::Transform& place = FightingTxt->Owner().transform;
    // With a field 200 wide and a number 90 wide, x becomes 200 - 90 - 34 = 76.
    place.SetAnchoredPosition({place.Size().x - FightingTxt->PreferredWidth() - 34, 0});
    FightingIcon->SetActive(fightPower > 0);
}

void UiBattleTeamInfoComponent::InitTeamInfo(std::vector<const Creature*> units) {
    const bool isMirrored = !units.empty() && units.front()->Faction() == BattleDefine::FACTION_2;
    std::ranges::stable_sort(
        units, {}, [](const Creature* unit) { return std::pair(unit->RowType(), unit->Loaction()); });
    // Rows 0, 1, 2 become 2, 1, 0 for the second faction.
    if (isMirrored) std::ranges::reverse(units);
    for (const Creature* unit : units) {
        auto& fighter = CreateSubUI("UiBattleTeamRoleModel", BattleRole.Get())
                            .AddUIComponent<UiBattleTeamRoleModelComponent>();
        fighter.Show(*unit);
        fighters.push_back(&fighter);
        // Portraits and maximum are both appended to, so this is meant to run once per panel.
        maxHp += static_cast<double>(unit->Data.GetByKey(AttrKeyDefine::MAX_HP));
    }
    HpBar->SetValue(HealthShare());
    HpAnimatorBar->SetValue(HpBar->Value());
}

UiBattleTeamRoleModelComponent* UiBattleTeamInfoComponent::FindTeamRoleModel(const Creature& unit) const {
    const auto found =
        std::ranges::find_if(fighters, [&](const auto* each) { return &each->Unit() == &unit; });
    return found == fighters.end() ? nullptr : *found;
}

float UiBattleTeamInfoComponent::HealthShare() const {
    double now = 0;
    for (const auto* fighter : fighters)
        now += static_cast<double>(fighter->Unit().Data.GetByKey(AttrKeyDefine::HP));
    const float share = maxHp > 0 ? static_cast<float>(now / maxHp) : 0;
    // A team with 2% of its health left still shows 0.08, and the bar is empty just when the share
    // is 0.
    return share > 0 ? std::max(share, leastSeen) : 0;
}

void UiBattleTeamInfoComponent::UpdateRoleHp(const Creature& unit) {
    const float old = HpBar->Value();
    HpBar->SetValue(HealthShare());
    // Below that minimum width the value may stay the same after a hit, and then there is nothing
    // to trail.
    if (HpBar->Value() != old) {
        trail.Kill();
        HpAnimatorBar->SetValue(old);
        trail = Engine::TweenSlider(*HpAnimatorBar, HpBar->Value(), 0.6f);
    }
    if (auto* fighter = FindTeamRoleModel(unit)) fighter->Hurt();
}

}  // namespace Hotfix
