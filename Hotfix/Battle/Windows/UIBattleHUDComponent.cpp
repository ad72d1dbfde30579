/*
 * Turns what happens in the battle into changes on the screen, by passing it on to the panel that
 * shows the unit concerned. Awake chooses between two layouts: a boss gets bossInfo, other enemies
 * get theirs, and the unused pointer stays null. TeamOf, FighterOf and PanelOf hide that choice
 * from the event methods, which do nothing for a unit without a panel. The units and rounds are
 * read from the battle itself, so a HUD created in the middle of it can catch up through
 * ShowPresent.
 */
#include "Hotfix/Battle/Windows/UIBattleHUDComponent.h"

#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {
namespace {

constexpr Engine::Vector3 outOfSight{9999, 0, 0};
constexpr int speedSystem = 36;  // a sys_proto

// Sorted by position. The order of turns would change the leader after each black room.
std::vector<const Creature*> UnitsOf(int faction) {
    std::vector<const Creature*> units;
    for (const Creature* unit : BattleManagerComponent::Instance().Battle().Logic.Teams()) {
        if (unit->Faction() == faction) units.push_back(unit);
    }
    std::ranges::sort(units, {}, &Creature::Loaction);
    return units;
}

// Puts a mark at the origin of another object, so that a single mark can serve several units in
// turn. An empty handle is ignored.
void MoveInto(const Engine::Handle<Engine::SceneObject>& mark, Engine::SceneObject& place) {
    if (!mark) return;
    mark->SetParent(&place, Engine::Placement::KeepLocal);
    mark->transform.SetLocalPosition({});
    mark->SetActive(true);
}

// Without the check for a positive maximum, a unit that has no anger would count as full, because
// 0 equals 0.
bool HasFullAnger(const Creature& unit) {
    const std::int64_t full = unit.Data.GetByKey(AttrKeyDefine::ANGER_MAX);
    return full > 0 && unit.Data.GetByKey(AttrKeyDefine::ANGER) == full;
}

// Constants are given in thousandths: 1500 becomes 1.5.
float PerMille(int constant) { return static_cast<float>(ConstHelper::GetConst(constant)) / 1000; }

}  // namespace

void UIBattleHUDComponent::Awake() {
    // Created before the early return, so the bar exists even if the battle is already over.
    ctBarComponent =
        &CreateSubUI("UIBattleHudCtBar", ctRoot.Get()).AddUIComponent<UIBattleHudCtBarComponent>();
    if (!BattleManagerComponent::IsInBattle()) return;  // the battle has just ended
    const battle_result& config = BattleManagerComponent::Instance().Config();
    const std::vector<const Creature*> enemies = UnitsOf(BattleDefine::FACTION_2);
    // The battle's type doesn't tell: a boss may lead a team, and an ordinary enemy may fight alone.
    const auto boss = std::ranges::find_if(enemies, &Creature::IsBoss);
    bossInfoNode->SetActive(boss != enemies.end());
    if (boss != enemies.end()) {
        bossInfo = &UIHelper::CreateComponent<UIBattleHUD_BossInfo>(mUI(), *bossInfoNode);
        bossInfo->SetData(**boss);
    } else {
        theirs = &CreateSubUI("UiBattleEnemyTeamInfo", EnemyTeamInfoPoint.Get())
                      .AddUIComponent<UiBattleTeamInfoComponent>();
        // The leader's picture is that of the first enemy by position. An empty team passes null,
        // because front() needs at least one element.
        theirs->ShowLeader(enemies.empty() ? nullptr : CreatureHelper::GetHead(*enemies.front(), mUI()),
                           LevelHelper::GetLevelPower(config.level_id(), config.level_type()));
        theirs->InitTeamInfo(enemies);
    }
    const int team = TeamHelper::GetTeamIdByLevelType(config.level_type());
    ours->ShowLeader(
        UIPlayersHeadComponent::PortraitOf(mUI(), PlayerComponent::Instance().PlayerInfoData->HeadImgName()),
        TeamManagerComponent::Instance().GeTTeamData(team).GetTeamFightPower());
    const std::vector<const Creature*> heroes = UnitsOf(BattleDefine::FACTION_1);
    ours->InitTeamInfo(heroes);
    ctBarComponent->InitPerformer(heroes, enemies);

    OnClick("speedTextBtn", [this] { OnClickSpeed(); });
    ShowSpeed();
    // Comes last, because it needs the panels, fighters and cards filled above.
    ShowPresent();
}

// After a black room, the HUD is created again in the middle of a battle.
void UIBattleHUDComponent::ShowPresent() {
    const auto& battle = BattleManagerComponent::Instance().Battle();
    // A battle whose first round hasn't begun can report 0, which is shown as round 1.
    UpdateRound(std::max(1, battle.BigRounds.RoundNum()));
    for (const Creature* const unit : battle.Logic.Teams()) {
        auto* const fighter = FighterOf(*unit);
        // Unlike UpdateAnger, this skips BurstAnger: the anger was not filled just now.
        if (fighter && HasFullAnger(*unit)) fighter->ShowAnger();
    }
    if (const SkillCommand* const turn = battle.Logic.Current()) {
        ShowTurnOf(*turn->Caster);
        // The turn is already under way, so the cards skip their slide.
        ctBarComponent->Arrive();
    }
}

void UIBattleHUDComponent::OnShow(const WindowData&) {
    // After a black room the HUD appears without animation, because the hit lands now.
    if (BattleManagerComponent::IsInBattle() &&
        BattleManagerComponent::Instance().Battle().BigRounds.RoundNum() > 0)
        return OnAniComplete();
    // The choice of animation relies on Awake having set bossInfo. UI_SHOW_ANIM_OVER is sent on
    // this path alone; the early return above sends no event.
    mUI().AnimatorComponent().Play(bossInfo ? "UIBossShow" : "UIShow", [this] {
        OnAniComplete();
        Game::EventSystem().Run(EventIdType::UI_SHOW_ANIM_OVER, std::string("UIBattleHUD"));
    });
}

// Also close the buff's tips, which would otherwise stay behind the next HUD and in front of the result.
void UIBattleHUDComponent::OnHide() { UIComponent::Instance().Hide("UIBuffTips"); }

void UIBattleHUDComponent::ShowSpeed() {
    // The exact comparison of floats works for a scale set by OnClickSpeed, which computes it with
    // the same PerMille call. A scale that matches neither constant is shown as x1.
    const bool isFast = BattleManagerComponent::Instance().BattleTimeScale() ==
                        PerMille(ConstProtoDefine::CONST_BATTLE_SPEED_2);
    speedTextImage->SetSprite(mUI().AtlasComponent().GetBattleSprite(isFast ? "x2" : "x1"));
}

void UIBattleHUDComponent::OnClickSpeed() {
    if (!UISystemHelper::IsOpen(speedSystem, WhenLocked::SaysWhy)) return;
    auto& battle = BattleManagerComponent::Instance();
    const float normal = PerMille(ConstProtoDefine::CONST_BATTLE_SPEED_1);
    // Any scale other than the normal one goes back to normal, so an unexpected value is gone
    // after one click.
    battle.SetBattleTimeScale(
        battle.BattleTimeScale() == normal ? PerMille(ConstProtoDefine::CONST_BATTLE_SPEED_2) : normal);
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, battle.BattleTimeScale());
    ShowSpeed();
}

void UIBattleHUDComponent::UpdateRound(int roundNum) {
    roundTxt->SetText(LanguageHelper::Get(LanguageKey::BATTLE_ROUND, roundNum));
}

// Null for an enemy in a boss battle, since theirs is created only when there is no boss.
UiBattleTeamInfoComponent* UIBattleHUDComponent::TeamOf(const Creature& unit) const {
    return unit.Faction() == BattleDefine::FACTION_1 ? ours.Get() : theirs;
}

UiBattleTeamRoleModelComponent* UIBattleHUDComponent::FighterOf(const Creature& unit) const {
    const auto* const team = TeamOf(unit);
    return team ? team->FindTeamRoleModel(unit) : nullptr;
}

void UIBattleHUDComponent::ShowTurnOf(const Creature& unit) {
    ctBarComponent->UpdateRound(unit);
    // A unit without a fighter, such as the boss, sends the mark back to the HUD's root. There it
    // stays active, but at x = 9999.
    if (const auto* fighter = FighterOf(unit)) return MoveInto(&*turnMark, *fighter->mUI().RootObject);
    MoveInto(&*turnMark, *mUI().RootObject);
    turnMark->transform.SetLocalPosition(outOfSight);
}

// In a boss battle, an enemy other than the shown boss has neither a panel nor a team here, so a
// change of its health draws nothing.
void UIBattleHUDComponent::UpdateRoleHp(const Creature& unit) {
    if (auto* panel = PanelOf(unit)) {
        panel->UpdateBossHp();
    } else if (auto* team = TeamOf(unit)) {
        team->UpdateRoleHp(unit);
    }
}

void UIBattleHUDComponent::UpdateAnger(const Creature& unit) {
    auto* const fighter = FighterOf(unit);
    if (!fighter) return;
    if (!HasFullAnger(unit)) return fighter->HideAnger();
    // The burst plays on each call that finds the anger full, even if it was full before.
    fighter->BurstAnger();
    fighter->ShowAnger();
}

void UIBattleHUDComponent::UpdateBuff(const Creature& unit) {
    if (auto* panel = PanelOf(unit)) panel->UpdateBuff();
}

void UIBattleHUDComponent::UseSkill(const Creature& unit) {
    ctBarComponent->ShowUniqueSkill(unit);
    // A boss returns here even if it has no panel, so the mark below is used for fighters alone.
    if (unit.IsBoss()) {
        if (auto* panel = PanelOf(unit)) panel->UseSkill();
        return;
    }
    auto* const fighter = FighterOf(unit);
    if (!fighter) return;
    fighter->HideAnger();
    // The effect is created at the first skill and then moved from fighter to fighter. Keeping its
    // handle also means that the effect component is added once.
    if (!skillMark) {
        auto& effects = mUI().AddComponent<UIEffectComponent>();
        skillMark = effects.ShowEffect(UIEffectNameDefine::UI_EFFECT_BATTLE_UNIQUE_SKILL, *mUI().RootObject);
    }
    MoveInto(skillMark, *fighter->mUI().RootObject);
}

void UIBattleHUDComponent::UseSkillFinsh(const Creature& unit) {
    ctBarComponent->HideStageEffect();
    // The same split as in UseSkill, so the end of a skill switches off what its start switched
    // on.
    if (unit.IsBoss()) {
        if (auto* panel = PanelOf(unit)) panel->UseSkillFinsh();
    } else if (skillMark) {
        skillMark->SetActive(false);
    }
}

void UIBattleHUDComponent::OnCreatureDead(const Creature& unit) {
    ctBarComponent->Die(unit);
    if (auto* fighter = FighterOf(unit)) fighter->Die();
}

}  // namespace Hotfix
