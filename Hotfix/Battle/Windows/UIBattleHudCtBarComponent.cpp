/*
 * Shows who acts now and who follows, by sorting the living units again at each turn.
 * InitPerformer sets the units and creates the cards, one for each place that exists; UpdateRound
 * then puts the acting unit on the stage and lets every card slide one place forward. The cards
 * don't really change places: at the end of its slide a card jumps back to its own slot and takes
 * over the next unit. So a new turn must first finish the old slides, which Arrive does.
 */
#include "Hotfix/Battle/Windows/UIBattleHudCtBarComponent.h"

#include "Hotfix/Battle/BattleBuff.h"
#include "Hotfix/Battle/BattleSortHelper.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

constexpr float slideSeconds = 0.3f, appearSeconds = 0.3f;
constexpr int stageBuffs = 4;

}  // namespace

// A card is reused for one unit after another, so the grey of a dead predecessor is removed first,
// even if the card is then hidden.
void UIBattleHudCtHeadCardComponent::UpdateData(const Creature* newUnit) {
    auto* const gray = mUI().GetComponent<UIGrayComponent>();
    if (gray) gray->SetAllGray(*mUI().RootObject, false);
    unit = newUnit;
    mUI().SetActive(unit != nullptr);
    if (!unit) return;
    const bool isOurs = unit->Faction() == BattleDefine::FACTION_1;
    AtlasComponent& atlas = mUI().AtlasComponent();
    frameImg->SetSprite(atlas.GetBattleSprite(isOurs ? SpriteNameDefine::BATTLE_HEAD_FRAME_OWN
                                                     : SpriteNameDefine::BATTLE_HEAD_FRAME_ENEMY));
    bgImg->SetSprite(atlas.GetBattleSprite(isOurs ? SpriteNameDefine::BATTLE_HEAD_BG_OWN
                                                  : SpriteNameDefine::BATTLE_HEAD_BG_ENEMY));
    bossTagImg->SetEnabled(unit->IsBoss());
    iconImg->SetSprite(CreatureHelper::GetHead(*unit, mUI()));
    if (unit->IsDead()) Die();  // it may have died while its card was moving
}

// Animate relative to the parent, which may move with the panels in the meantime.
void UIBattleHudCtHeadCardComponent::MoveTo(const SceneObject& target, const Creature* next) {
    SceneObject& card = *mUI().RootObject;
    const Engine::Transform& place = card.Parent()->transform;
    // The card's scale is relative to its parent, so the parent's own scale is divided out: a
    // target of 1.5 under a parent of 0.75 needs 2.
    const float scale = target.transform.LocalScale().x / place.LocalScale().x;
    growth = Engine::TweenScale(card, {scale, scale, 1}, slideSeconds);
    slide = Engine::TweenLocalPosition(card, place.ToLocal(target.transform.Position()), slideSeconds);
    // Until this runs, Unit() still returns the old unit. The growth is killed first, or it could
    // overwrite the scale that is reset here.
    slide.OnComplete([this, next] {
        growth.Kill();
        Engine::Transform& back = mUI().RootObject->transform;
        back.SetLocalPosition({});
        back.SetLocalScale({1, 1, 1});
        UpdateData(next);
    });
}

// Completing the slide, rather than just stopping it, also runs its callback, so the card is back
// in its slot with the next unit.
void UIBattleHudCtHeadCardComponent::Arrive() { slide.KillCompleted(); }

void UIBattleHudCtHeadCardComponent::Die() {
    auto* const gray = mUI().GetComponent<UIGrayComponent>();
    (gray ? *gray : mUI().AddComponent<UIGrayComponent>()).SetAllGray(*mUI().RootObject, true);
}

void UIBattleHudCtBarComponent::Awake() {
    stageHeadRimg->SetEnabled(false);
    for (auto* part : {&stage, &way}) {
        if (*part) (*part)->SetActive(false);  // until the first turn
    }
    // The buff labels are created once and then shown or hidden, so the stage has room for four.
    for (int i = 0; i < stageBuffs; ++i) {
        buffs.push_back(&UIHelper::CreateComponent<UIBuffItemComponent>(
            mUI(), UIHelper::AddChild(*buffLabelTemp, *stageBuffRoot)));
        buffs.back()->mUI().SetActive(false);
    }
    auto& effects = mUI().AddComponent<UIEffectComponent>();
    // Both effects exist from the start; UpdateStageEffect only switches between them.
    stageEffect = effects.ShowEffect(UIEffectNameDefine::UI_EFFECT_BATTLE_STAGE, *effectRoot);
    stageSkillEffect = effects.ShowEffect(UIEffectNameDefine::UI_EFFECT_BATTLE_UNIQUE_SKILL, *effectRoot);
    UpdateStageEffect(StageEffect::None);
}

// Works on a copy: the dead are left out here, but performerList keeps them.
std::vector<const Creature*> UIBattleHudCtBarComponent::LocalSimulationPerformerOrder() const {
    std::vector<const Creature*> order;
    std::ranges::remove_copy_if(performerList, std::back_inserter(order), &Creature::IsDead);
    BattleSortHelper::Sort(order, BattleSortHelper::SortCreatureCT);
    return order;
}

void UIBattleHudCtBarComponent::InitPerformer(const std::vector<const Creature*>& own,
                                              const std::vector<const Creature*>& enemy) {
    if (!performerList.empty()) return;
    performerList = own;
    performerList.insert(performerList.end(), enemy.begin(), enemy.end());
    const auto order = LocalSimulationPerformerOrder();
    // The result is ignored; the call fetches the picture before the first turn needs it.
    if (!order.empty()) CreatureHelper::GetPortrait(*order.front(), mUI());
    for (std::size_t i = 0; i < performerList.size(); ++i) {
        SceneObject* const slot = positionRoot->Child(static_cast<int>(i));
        // Stops at the first missing place. With 10 units and 6 places there are 6 cards, and the
        // units beyond them are in performerList alone.
        if (!slot) return;
        headCards.push_back(
            &CreateSubUI("UIBattleHudCtHeadCard", slot).AddUIComponent<UIBattleHudCtHeadCardComponent>());
        headCards.back()->UpdateData(i < order.size() ? order[i] : nullptr);
    }
}

void UIBattleHudCtBarComponent::UpdateRound(const Creature& acting) {
    Arrive();  // the previous turn may have been very short, for instance that of a stunned unit
    auto waiting = LocalSimulationPerformerOrder();
    // Count before the acting unit is removed, hence the + 1 for the stage. With 6 cards, 7 living
    // units all fit, and the eighth brings up the stack.
    cardStack->SetActive(waiting.size() > headCards.size() + 1);
    std::erase(waiting, &acting);
    SetStagePerformer(acting);
    if (!waiting.empty()) CreatureHelper::GetPortrait(*waiting.front(), mUI());  // preload the picture
    FitWay(static_cast<int>(std::min(waiting.size(), headCards.size())));
    for (std::size_t i = 0; i < headCards.size(); ++i) {
        // The first card slides onto the stage, and card i to place i - 1. If the order has
        // changed meanwhile, that becomes visible when the slides end. Cards without a waiting
        // unit receive null and hide.
        headCards[i]->MoveTo(i == 0 ? *stagePoint : *positionRoot->Child(static_cast<int>(i) - 1),
                             i < waiting.size() ? waiting[i] : nullptr);
    }
}

// The background fades out behind the last card.
void UIBattleHudCtBarComponent::FitWay(int cards) {
    if (!way) return;
    way->SetActive(cards > 0);
    // Without a card there is no last place to measure.
    if (cards == 0) return;
    const Engine::Rect last = positionRoot->Child(cards - 1)->transform.RectIn(way->transform);
    // The width runs from the background's left edge to one card beyond the last. If the last card
    // spans 300 to 400 and the left edge is at 0, this gives 400 + 100 - 0 = 500.
    way->transform.SetSize(0, last.Max().x + last.Size().x - way->transform.LocalRect().Min().x);
}

void UIBattleHudCtBarComponent::Arrive() {
    appearance.KillCompleted();
    for (auto* card : headCards) card->Arrive();
}

void UIBattleHudCtBarComponent::SetStagePerformer(const Creature& unit) {
    stagePerformer = &unit;
    if (stage) stage->SetActive(true);
    Engine::Texture* const portrait = CreatureHelper::GetPortrait(unit, mUI());
    stageHeadRimg->SetEnabled(portrait != nullptr);
    stageHeadRimg->SetTexture(portrait);
    // The image is shared by all acting units, so it shows the whole texture again before
    // SetPortraitCorrect runs on it.
    stageHeadRimg->SetWindow({0, 0, 1, 1});
    CreatureHelper::SetPortraitCorrect(*stageHeadRimg);
    // Start transparent, so that the portrait fades in while the first card slides onto the stage.
    stageHeadRimg->SetColor({1, 1, 1, 0});
    appearance = Engine::TweenColor(*stageHeadRimg, {1, 1, 1, 1}, appearSeconds);

    const auto shown = CreatureHelper::GetCanShowBuffList(unit);
    for (std::size_t i = 0; i < buffs.size(); ++i) {
        buffs[i]->mUI().SetActive(i < shown.size());
        if (i >= shown.size()) continue;
        const int turns = shown[i]->TurnsLeft(unit.Round->RoundNum());
        // More turns left than a battle has rounds means that the buff won't run out, and the
        // label receives 0 instead of a number.
        const bool isPermanent = turns > BattleDefine::MAX_ROUND_NUM;
        buffs[i]->Show(shown[i]->Buffid(), isPermanent ? 0 : turns);
    }
    UpdateStageEffect(StageEffect::Turn);
}

// At most one of the two effects is on. Either handle may be empty.
void UIBattleHudCtBarComponent::UpdateStageEffect(StageEffect effect) {
    if (stageEffect) stageEffect->SetActive(effect == StageEffect::Turn);
    if (stageSkillEffect) stageSkillEffect->SetActive(effect == StageEffect::UniqueSkill);
}

void UIBattleHudCtBarComponent::ShowUniqueSkill(const Creature& unit) {
    // A unit that uses its skill outside its own turn leaves the stage as it is. Before the first
    // turn stagePerformer is null and matches no unit.
    if (&unit == stagePerformer) UpdateStageEffect(StageEffect::UniqueSkill);
}

// The turn effect doesn't come back after a skill; the next SetStagePerformer switches it on.
void UIBattleHudCtBarComponent::HideStageEffect() { UpdateStageEffect(StageEffect::None); }

void UIBattleHudCtBarComponent::Die(const Creature& unit) {
    // Only a waiting unit has a card. If the card is about to take over the dead unit, it isn't
    // found here, and UpdateData greys it at the end of the slide.
    const auto card = std::ranges::find(headCards, &unit, &UIBattleHudCtHeadCardComponent::Unit);
    if (card != headCards.end()) (*card)->Die();
}

}  // namespace Hotfix
