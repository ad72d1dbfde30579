/*
 * Draws one boss from the battle's data. SetData must come first: it stores the creature, works
 * out how much health one bar holds and creates the part cells, on which the update methods then
 * rely. Those methods read the current values again and redraw, so they take no amounts of damage.
 * Effects run through Play, which creates an effect once and later restarts it through its handle.
 * A break begins with EnterBossBrokenState and ends with FinishBossBroken, which makes the caption
 * ready for the next one.
 */
#include "Hotfix/Battle/Windows/UIBattleHUD_BossInfo.h"

#include "Hotfix/Battle/BattleBuff.h"
#include "Hotfix/Battle/BossBreakComponent.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"

namespace Hotfix {
namespace {

constexpr int shownBuffs = 4;

// The colours of the stacked bars alternate; the last bar is red.
std::string_view BarPicture(std::int64_t bar) {
    // Bar 1 is red, bar 2 uses 04, bar 3 uses 05, bar 4 uses 04 again. An empty display, bar 0, is
    // red too.
    return bar < 2 ? "boss_hp_red_06" : bar % 2 == 0 ? "boss_hp_04" : "boss_hp_05";
}

// A maximum of 0 gives an empty bar instead of a division by zero. The result isn't clamped.
float Share(std::int64_t value, std::int64_t whole) {
    return whole > 0 ? static_cast<float>(static_cast<double>(value) / static_cast<double>(whole)) : 0;
}

}  // namespace

void UIBossPartCellComponent::Show(int partId) {
    nPart = partId;
    icon->SetSprite(mUI().AtlasComponent().GetBossChallengeSprite(
        "checkpoint_boss_information_" + std::to_string(MonsterHelper::PartTagCorrect(partId))));
}

bool UIBossPartCellComponent::UpdateHP(const Creature& boss) {
    // Of a pair, the boss may have only the second limb.
    const bool isSecond =
        MonsterHelper::PartTagCorrect(nPart + 1) == nPart && boss.Data.GetPartMaxHp(nPart) == 0;
    const int part = isSecond ? nPart + 1 : nPart;
    const std::int64_t old = std::exchange(nNowHp, boss.Data.GetPartHp(part));
    if (partHP) partHP->SetValue(std::clamp(Share(nNowHp, boss.Data.GetPartMaxHp(part)), 0.0f, 1.0f));
    // The first reading only fills the slider, so a part that was destroyed earlier isn't reported
    // again when the HUD is created. Later, 50 to 0 returns true, and 0 to 0 returns false.
    if (old < 0 || old == nNowHp) return false;
    // Stop the previous flash, or two tweens would set the colour at once.
    flash.Kill();
    icon->SetColor({1, 0.6f, 0.6f, 1});
    flash = Engine::TweenColor(*icon, {1, 1, 1, 1}, 0.5f);
    return nNowHp == 0;
}

void UIBossPartCellComponent::SetmMask(bool isDestroyed) { mask->SetActive(isDestroyed); }

void UIBattleHUD_BossInfo::SetData(const Creature& boss) {
    creature = &boss;
    const std::int64_t maxHp = boss.Data.GetByKey(AttrKeyDefine::MAX_HP);
    const std::int64_t bars = std::max(1, ConfigComponent::GetOrEmpty<monster_case>(boss.Tid()).c_hp_count);
    // With 1003 health and 10 bars, a bar holds 100 and the remainder is 3. The lower limit of 1
    // keeps hpPer valid as a divisor.
    hpPer = std::max<std::int64_t>(1, maxHp / bars);
    hpDeviation = maxHp % bars;
    iconImg->SetSprite(CreatureHelper::GetHead(boss, mUI()));

    const RowList& rows = MonsterHelper::GetMonsterResTemplate(boss.Tid()).part_hp;
    const std::vector<int> shown = MonsterHelper::GetBossPartList(rows);
    // The callback fills partDic, which the updates below need. It refers to locals of this
    // method, so it is cleared right after the refresh.
    parts->OnCellRender = [&](UIBossPartCellComponent& cell, int index) {
        const int part = shown[static_cast<std::size_t>(index)];
        cell.Show(part);
        partDic[part] = &cell;
    };
    parts->RefreshGroup(static_cast<int>(shown.size()));
    parts->OnCellRender = nullptr;
    std::vector<int> destroyed;
    for (const auto& row : rows) {
        if (boss.Data.GetPartHp(At(row, 0)) < 1) destroyed.push_back(At(row, 0));
    }
    UpdatePart(destroyed);
    UpdateBossHp();
    // Puts the shadow level with the health, so that opening the panel doesn't look like a hit.
    shadowHpBar->SetValue(hpBar->Value());
    UpdateBossBreak();
    UpdateBuff();
    // A break that is already running shows its caption in place, without the flight from
    // EnterBossBrokenState.
    if (boss.Break && boss.Break->IsInBreak()) ShowBroken();
}

// The remainder is taken off first, so that full health fills whole bars. With 100 per bar and a
// remainder of 3, 1003 gives exactly 10 bars, not 11. At 753, 750 is left: 7 full bars and 50
// started, so 8 bars with the front one half full. At 703 nothing is started, so 7 bars are shown
// and the front one is full.
void UIBattleHUD_BossInfo::UpdateBossHp() {
    const std::int64_t rest =
        std::max<std::int64_t>(0, creature->Data.GetByKey(AttrKeyDefine::HP) - hpDeviation);
    const std::int64_t full = rest / hpPer, started = rest % hpPer;
    const std::int64_t bars = started ? full + 1 : full;
    if (bars != lastHpCount) {
        // After a loss, the shadow starts full on the newly uncovered bar and drains from there.
        // Compare before ShowBars, which overwrites lastHpCount.
        shadowHpBar->SetValue(bars < lastHpCount ? 1.0f : 0.0f);  // after a heal, the next bar starts empty
        ShowBars(bars);
    }
    const float old = hpBar->Value();
    hpBar->SetValue(Share(started ? started : full ? hpPer : 0, hpPer));
    trail.Kill();
    trail = Engine::TweenSlider(*shadowHpBar, hpBar->Value(), 0.45f);
    trail.SetDelay(0.2f);
    if (hitLight && hpBar->Value() != old) {
        hitFlash.Kill();
        hitLight->SetColor({1, 1, 1, 0.7f});
        hitFlash = Engine::TweenColor(*hitLight, {1, 1, 1, 0}, 0.3f).SetUnscaled();
    }
    for (const auto& [part, cell] : partDic) {
        if (!cell->UpdateHP(*creature)) continue;
        // A fresh handle makes Play create a new effect for this part instead of restarting one
        // that belongs to another.
        Engine::Handle<SceneObject> none;
        Play(none, UIEffectNameDefine::UI_EFFECT_BATTLE_BOSSPARTDANAGE_TEXT, *cell->mUI().RootObject);
    }
}

void UIBattleHUD_BossInfo::ShowBars(std::int64_t bars) {
    lastHpCount = bars;
    AtlasComponent& atlas = mUI().AtlasComponent();
    hpFillImage->SetSprite(atlas.GetBattleSprite(BarPicture(bars)));
    // The bar underneath shows through where the front one is empty: with 8 bars, picture 8 lies
    // on picture 7. The last bar has nothing behind it and no count.
    nextHpFillImage->SetEnabled(bars > 1);
    if (bars > 1) nextHpFillImage->SetSprite(atlas.GetBattleSprite(BarPicture(bars - 1)));
    hpCountText->SetText(bars > 1 ? "X" + std::to_string(bars) : "");
}

void UIBattleHUD_BossInfo::UpdateBossBreak() {
    const std::int64_t full = creature->Data.GetByKey(AttrKeyDefine::INIT_BREAK);
    const std::int64_t now = creature->Data.GetByKey(AttrKeyDefine::BREAK);
    breakBar->SetValue(Share(now, full));
    if (now < full) Play(breakEffect, UIEffectNameDefine::UI_EFFECT_BATTLE_BREAK, *breakPlace);
}

void UIBattleHUD_BossInfo::UpdatePart(const std::vector<int>& partIds) {
    for (const int part : partIds) {
        // Either limb of a pair leads to the shared cell. Parts without a cell are skipped, and a
        // mask that is set stays set.
        const auto cell = partDic.find(MonsterHelper::PartTagCorrect(part));
        if (cell != partDic.end()) cell->second->SetmMask(true);
    }
}

void UIBattleHUD_BossInfo::UpdateBuff() {
    buffs->Reset();
    int places = 0;
    for (const BattleBuff* buff : CreatureHelper::GetBuffList(*creature)) {
        if (places++ == shownBuffs) break;
        if (buff->Row.c_icon.empty()) continue;
        buffs->NewItem().RootObject->Get<Image>()->SetSprite(
            mUI().AtlasComponent().GetBattleBuffSprite(buff->Row.c_icon));
    }
}

Engine::SceneObject* UIBattleHUD_BossInfo::Play(Engine::Handle<SceneObject>& effect, std::string_view name,
                                                SceneObject& place) {
    // Switching the object off and on restarts the effect. The name and place count only at
    // creation, so a handle must keep to one effect.
    if (effect) {
        effect->SetActive(false);
        effect->SetActive(true);
        return effect.Get();
    }
    auto* effects = mUI().GetComponent<UIEffectComponent>();
    if (!effects) effects = &mUI().AddComponent<UIEffectComponent>();
    effect = effects->ShowEffect(name, place);
    return effect.Get();
}

void UIBattleHUD_BossInfo::UseSkill() {
    Play(skillEffect, UIEffectNameDefine::UI_EFFECT_BATTLE_BREAK_ENTER, *skillPlace);
}
void UIBattleHUD_BossInfo::UseSkillFinsh() {
    if (skillEffect) skillEffect->SetActive(false);
}

void UIBattleHUD_BossInfo::ShowBroken() {
    brokenText->SetText(LanguageHelper::Get("battle_broken"));
    brokenTextObject->SetActive(true);
    Play(brokenEffect, UIEffectNameDefine::UI_EFFECT_BATTLE_BROKEN_TEXT, *brokenPlace);
}

void UIBattleHUD_BossInfo::EnterBossBrokenState() {
    // Repeated calls during one break do nothing, since the caption stays active until
    // FinishBossBroken.
    if (brokenTextObject->IsActive()) return;
    ShowBroken();
    Engine::Transform& caption = brokenTextObject->transform;
    // Remember the resting place once, before the caption is moved. Reading it again later could
    // catch a position halfway through the flight.
    if (!brokenTextPlace) brokenTextPlace = caption.LocalPosition();
    caption.SetPosition(mUI().Window()->RootObject->transform.ToWorld({0, -333.5f, 0}));
    // Five times as large, but at most as wide as the screen.
    const float scale =
        std::min(5.0f, mUI().Window()->RootObject->transform.Size().x / (brokenText->PreferredWidth() + 30));
    caption.SetLocalScale({scale, scale, scale});
    // Unscaled, because the boss break slows down everything else.
    Engine::TweenLocalPosition(*brokenTextObject, *brokenTextPlace, 1)
        .SetEase(Engine::Ease::OutCubic)
        .SetUnscaled();
    Engine::TweenScale(*brokenTextObject, {1, 1, 1}, 0.7f).SetEase(Engine::Ease::OutCubic).SetUnscaled();
}

void UIBattleHUD_BossInfo::FinishBossBroken() {
    brokenTextObject->SetActive(false);
    // The list copies the handles, but they refer to the same objects. The effects are hidden, not
    // destroyed, so Play can use them again.
    for (const auto& effect : {brokenEffect, breakEffect, skillEffect}) {
        if (effect) effect->SetActive(false);
    }
}

}  // namespace Hotfix
