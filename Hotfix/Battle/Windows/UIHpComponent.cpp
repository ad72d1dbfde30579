/*
 * Gives each unit that isn't a boss a bar built from one template, and passes hits on boss parts
 * to a separate component. Awake creates the bars from the teams of the running battle, and
 * LateUpdate places them above the heads. Changes of health, anger and buffs don't pass through
 * the window: callers get a unit's bar from BarOf and update it directly.
 */
#include "Hotfix/Battle/Windows/UIHpComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Battle/PictureStage.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {
namespace {

constexpr int shownBuffs = 4;
constexpr float edge = 375, backRowRise = 25;
constexpr Engine::Vector3 outOfSight{9999, 0, 0};

// A maximum of 0 gives an empty bar instead of a division by zero. 300 of 1200 gives 0.25.
float Share(const Creature& unit, int key, int wholeKey) {
    const std::int64_t whole = unit.Data.GetByKey(wholeKey);
    return whole > 0 ? static_cast<float>(unit.Data.GetByKey(key)) / static_cast<float>(whole) : 0;
}

}  // namespace

void UIRoleHpComponent::Show(const Creature& unit) {
    const char* const color = unit.Faction() == BattleDefine::FACTION_1 ? "progress_green" : "progress_red";
    fill->SetSprite(mUI().AtlasComponent().GetCommonSprite(color));
    hpBar->SetValue(Share(unit, AttrKeyDefine::HP, AttrKeyDefine::MAX_HP));
    HpAnimatorBar->SetValue(hpBar->Value());
    angerBar->SetValue(Share(unit, AttrKeyDefine::ANGER, AttrKeyDefine::ANGER_MAX));
    UpdateBuff(unit);
}

void UIRoleHpComponent::UpdateHp(const Creature& unit) {
    const float old = hpBar->Value();
    hpBar->SetValue(Share(unit, AttrKeyDefine::HP, AttrKeyDefine::MAX_HP));
    hpTrail.Kill();
    // The trailing bar restarts from the main bar's previous value, not from where it stood. If a
    // drop from 0.8 to 0.5 is followed quickly by one to 0.4, the trail jumps to 0.5 and runs from
    // there.
    HpAnimatorBar->SetValue(old);
    hpTrail = Engine::TweenSlider(*HpAnimatorBar, hpBar->Value(), 0.6f);
}

void UIRoleHpComponent::UpdateAnger(const Creature& unit) {
    const float share = Share(unit, AttrKeyDefine::ANGER, AttrKeyDefine::ANGER_MAX);
    // A rise that is still running would overwrite the value set below, so it is stopped first.
    // Anger falls at once but rises in 0.4 s. A bar that is already full takes the early return
    // and doesn't replay the effect.
    angerRise.Kill();
    if (share <= angerBar->Value()) return angerBar->SetValue(share);
    angerRise = Engine::TweenSlider(*angerBar, share, 0.4f);
    if (share >= 1) angerRise.OnComplete([this] { OnCompleteMaxAnger(); });
}

// Plays the effect at the right end of the bar.
void UIRoleHpComponent::OnCompleteMaxAnger() {
    SceneObject& bar = angerBar->Owner();
    UIEffectComponent::Replay(mUI(), fullAnger, UIEffectNameDefine::UI_EFFECT_BATTLE_ANGER_MAX_ROLEHP, bar);
    if (fullAnger) fullAnger->transform.SetLocalPosition({bar.transform.Size().x * 0.5f, 0, 0});
}

// Shows each type of buff once.
void UIRoleHpComponent::UpdateBuff(const Creature& unit) {
    buffs->Reset();
    std::set<int> seen;
    for (const BattleBuff* buff : CreatureHelper::GetBuffList(unit)) {
        // The limit counts the icons shown, not the buffs looked at, so repeated types don't use
        // up the four slots.
        if (buffs->Count() == shownBuffs) break;
        if (!seen.insert(buff->Row.flag_type).second || buff->Row.c_icon.empty()) continue;
        buffs->NewItem().RootObject->Get<Image>()->SetSprite(
            mUI().AtlasComponent().GetBattleBuffSprite(buff->Row.c_icon));
    }
}

void UIHpComponent::Awake() {
    roleHp->SetActive(false);
    if (!BattleManagerComponent::IsInBattle()) return;  // the battle has just ended
    for (const Creature* unit : BattleManagerComponent::Instance().Battle().Logic.Teams()) {
        if (unit->IsBoss()) continue;
        SceneObject& object = UIHelper::AddChild(*roleHp, *mUI().RootObject);
        // Dead units get a hidden bar too, so BarOf finds one for them.
        object.SetActive(!unit->IsDead());
        auto& bar = UIHelper::CreateComponent<UIRoleHpComponent>(mUI(), object);
        bar.Show(*unit);
        bars.push_back({unit, &bar, {}});
        // The stored head is still zero, so a unit whose head is elsewhere is placed even if the
        // camera is shaking.
        Place(bars.back());
    }
}

void UIHpComponent::LateUpdate() {
    for (Bar& bar : bars) Place(bar);
    bossHp->UpdateHpPosition();
}

void UIHpComponent::Place(Bar& bar) const {
    const Body* const body = bar.unit->IsDead() ? nullptr : PictureStage::BodyOf(*bar.unit);
    SceneObject& object = *bar.bar->mUI().RootObject;
    if (!body || !body->HasModel()) return object.SetActive(false);
    const Engine::Vector3 head = body->AboveHead().transform.Position();
    // Don't let the bars of standing units shake with the camera.
    if (std::exchange(bar.head, head) == head && PictureStage::IsCameraShaking()) return;
    // The condition above has already stored the new head, so the next frame compares with this
    // one.
    object.transform.SetPosition(
        Model::CameraComponent::Instance().WorldToUIWorld(*mUI().OwnerCanvas, head, 0, 0));
    Engine::Vector3 place = object.transform.LocalPosition();
    // The limits are in the window's coordinates, hence the position is read back after the
    // conversion. At x = 374 a bar stays, at 375 it is moved far outside.
    if (std::abs(place.x) >= edge) place = outOfSight;
    // Bars of the second faction's units behind row 0 are lifted by 25.
    if (bar.unit->Faction() == BattleDefine::FACTION_2 && bar.unit->RowType() > 0) place.y += backRowRise;
    object.transform.SetLocalPosition(place);
}

UIRoleHpComponent* UIHpComponent::BarOf(const Creature& unit) const {
    const auto found = std::ranges::find(bars, &unit, &Bar::unit);
    // Units are compared by address, so a copy of a creature would not be found.
    return found == bars.end() ? nullptr : found->bar;
}

void UIHpComponent::OnCreatureDead(const Creature& unit) {
    if (const auto* bar = BarOf(unit)) bar->mUI().SetActive(false);
}

}  // namespace Hotfix
