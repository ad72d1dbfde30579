/*
 * Holds a unit's usable skills and plays one at a time, from its costs to its last key frame.
 * StartUseSkill sets up the command, and SkillUpdate leads it through the steps, while Walk moves
 * the unit to its target and back. Each key frame creates one FrameResult per target and notes it
 * in owed, which CanApplyFrameResult later uses to keep the hits in order. FinishSkill pays what
 * remains and drops the command.
 */
#include "Hotfix/Battle/CreatureSkillComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleDmgHelper.h"
#include "Hotfix/Battle/BattleSortHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Hotfix/Battle/CreatureStateComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

using namespace Arithmetic;

namespace {
// Milliseconds per animation frame, so key frame 10 is due at 330.
constexpr int FrameMs = 33;

constexpr int NORMAL = 1;
constexpr int ACTIVE = 2;
constexpr int PASSIVE_SKILL = 4;
constexpr int ULTI_SKILL = 5;
}  // namespace

// Passive skills become buffs that the unit casts on itself and don't enter skillList. The unit's
// buff component must therefore exist before this one.
CreatureSkillComponent::CreatureSkillComponent(Creature& unit) : creature(unit) {
    Model::ConfigTables& tables = unit.Battle->Tables;
    for (const int id : unit.SkillList) {
        const auto* row = tables.Get<skill_proto>(id);
        if (!row) {
            Log::Error("battle: " + unit.SId() + " has skill " + std::to_string(id) +
                       ", which doesn't exist");
        } else if (row->type == PASSIVE_SKILL) {
            for (const int buff : row->passive_buffs) unit.Buffs->AddBuff(buff, &unit);
        } else {
            SkillData& skill = skillList.emplace_back();
            skill.Skillid = id;
            skill.CurCD = row->init_cd;
            skill.SkillProto = row;
            skill.SkillCastProto = tables.Get<skill_cast_proto>(row->cast_id);
            // The skill stays in the list without a cast row, but CanUse rejects it.
            if (!skill.SkillCastProto) continue;
            // A missing row is stored as null, so that Frames and key_frame keep the same
            // positions. HandleKeyFrame uses one index for both.
            for (const int frame : skill.SkillCastProto->key_frame)
                skill.Frames.push_back(tables.Get<skill_frame_proto>(JoinKey(row->cast_id, frame)));
        }
    }
}

SkillData* CreatureSkillComponent::GetSkillData(int skillid) {
    const auto found = std::ranges::find(skillList, skillid, &SkillData::Skillid);
    return found == skillList.end() ? nullptr : &*found;
}

bool CreatureSkillComponent::CheckIsPassiveBuff(int buffid) const {
    return std::ranges::any_of(skillList, [buffid](const SkillData& skill) {
        return std::ranges::find(skill.SkillProto->passive_buffs, buffid) !=
               skill.SkillProto->passive_buffs.end();
    });
}

bool CreatureSkillComponent::CanChooseSkill(int skilltype) const {
    const CreatureBattleEffectComponent& effects = *creature.Effects;
    switch (skilltype) {
        case NORMAL:
            return !effects.HasActionLimtiEffect(BattleActionDefine::USE_NORMAL_SKILL);
        case ACTIVE:
            return !effects.HasActionLimtiEffect(BattleActionDefine::USE_SKILL);
        case ULTI_SKILL:
            return !effects.HasActionLimtiEffect(BattleActionDefine::USE_ULTI_SKILL);
        default:
            return true;
    }
}

// Gives pointers into skillList, not copies.
std::vector<SkillData*> CreatureSkillComponent::All() {
    std::vector<SkillData*> all;
    for (SkillData& skill : skillList) all.push_back(&skill);
    return all;
}

bool CreatureSkillComponent::CanUse(const SkillData& skill) const {
    // The choice is made before StartNewRound raises the number. A skill used in turn 3 with a
    // cooldown of 2 isn't ready for turn 4, since 4 - 3 is 1, but is ready for turn 5. A cooldown
    // of 1 thus allows it every turn.
    const int turn = creature.Round->RoundNum() + 1;
    const bool isReady = skill.CurCD <= turn - skill.LastCastRound;
    const bool isAngerEnough = creature.Data.GetByKey(AttrKeyDefine::ANGER) >= skill.SkillProto->cost_anger;
    return skill.SkillCastProto && isReady && isAngerEnough && CanChooseSkill(skill.SkillProto->type);
}

// A positive change adds anger and a negative one takes it away. The result is capped at
// ANGER_MAX.
void CreatureSkillComponent::CostAnger(std::int64_t change) {
    const std::int64_t anger = Add(creature.Data.GetByKey(AttrKeyDefine::ANGER), change);
    creature.Data.Update(AttrKeyDefine::ANGER,
                         std::min(creature.Data.GetByKey(AttrKeyDefine::ANGER_MAX), anger));
}

void CreatureSkillComponent::CommonGainAnger() { CostAnger(creature.Battle->Const.HitAnger); }

// The sign is the reverse of CostAnger: a positive change lowers CT. The battle logic may adjust
// the wanted value, and the result doesn't fall below 0.
void CreatureSkillComponent::CostCtValue(std::int64_t change) {
    const std::int64_t wanted = Subtract(creature.Data.GetByKey(AttrKeyDefine::CT), change);
    creature.Data.Update(AttrKeyDefine::CT,
                         std::max<std::int64_t>(0, creature.Battle->Logic.GetDiffCTValue(creature, wanted)));
}

// The command needs a skill with a cast row, as CanUse ensures. The anger cost is taken here, but
// cooldown, CT and anger gain follow in PaySkill, so a skill that is stopped halfway has paid only
// its anger.
void CreatureSkillComponent::StartUseSkill(SkillCommand& command) {
    skillCommand = &command;
    creature.State->Run(OrderTypeDefine::USE_SKILL);
    const skill_proto& skill = *command.Skill->SkillProto;
    if (!command.IsAddSkillComand) {
        if (skill.type == ULTI_SKILL) creature.Battle->Watcher.OnUseSkill(skill.Id, creature);
        CostAnger(-std::int64_t{skill.cost_anger});
    }
    fullSkillTime = std::max(0, Multiply(command.Skill->SkillCastProto->total_frame, FrameMs));
    curSkillTime = 0;
    // Must be below 0, or a key frame 0 would count as already handled.
    lastFrameIndex = -1;
    // An entry left from the previous skill would come first for its target and hold back the new
    // hits.
    owed.clear();
    SetSkillStep(BattleDefine::PRE_SKILL);
}

// Only MOVE does more than store the step. A skill that needs no movement goes on to PLAY at once;
// otherwise the step stays MOVE until Walk reports the arrival.
void CreatureSkillComponent::SetSkillStep(int next) {
    step = next;
    if (next != BattleDefine::MOVE) return;
    const skill_cast_proto& cast = *skillCommand->Skill->SkillCastProto;
    if (cast.need_move != 1) return SetSkillStep(BattleDefine::PLAY);
    way = Way::Rush;
    isAway = true;
    movingTime = 0;
    // The unit rushes to the first target, so such a command needs at least one.
    creature.Battle->Shown.Rush(creature, skillCommand->Targets[0], cast.attack_range,
                                BattleDefine::MOVE_FORWARD_TIME_MS);
}

// Arrival is handled in the call after the time has run out. Clearing way in the same expression
// tells the two directions apart: a rush leads to PLAY, anything else means that the unit is back
// in its place.
void CreatureSkillComponent::Walk(int frameTime) {
    if (movingTime < BattleDefine::MOVE_FORWARD_TIME_MS) {
        movingTime += frameTime;
    } else if (std::exchange(way, Way::None) == Way::Rush) {
        SetSkillStep(BattleDefine::PLAY);
    } else {
        isAway = false;
        // Ends an additional skill, which waits for the way back. Any other step is left alone,
        // because the unit may have begun its next skill meanwhile.
        if (step == BattleDefine::CAST_ENDING) step = BattleDefine::NULL_STEP;
    }
}

void CreatureSkillComponent::Stop() {
    step = BattleDefine::NULL_STEP;
    way = Way::None;
    creature.Battle->Shown.Halt(creature);
}

// MOVE and CAST_ENDING have no branch, as Walk ends them.
void CreatureSkillComponent::SkillUpdate(int frameTime) {
    if (step == BattleDefine::PRE_SKILL) {
        SetSkillStep(BattleDefine::MOVE);
    } else if (step == BattleDefine::PLAY) {
        // Already handles a key frame 0. It can't finish the skill, even one with no duration,
        // because the time is still 0 and must exceed the full time; otherwise the next line would
        // overwrite the final step.
        OnPlay();
        SetSkillStep(BattleDefine::CASTING);
    } else if (step == BattleDefine::CASTING) {
        SkillCastUpdate(frameTime);
    }
}

void CreatureSkillComponent::OnPlay() {
    Battle& battle = *creature.Battle;
    const skill_cast_proto& cast = *skillCommand->Skill->SkillCastProto;
    if (cast.c_feature != 0) battle.Features.StartFeature(cast.c_feature, creature, Targets());
    battle.Shown.Act(creature, cast.action_name);
    SkillCastUpdate(battle.Time.FrameTime());
}

void CreatureSkillComponent::SkillCastUpdate(int frameTime) {
    if (curSkillTime > fullSkillTime) return FinishSkill();
    // While time stands still, no key frame is handled, not even one that is due.
    if (frameTime == 0) return;
    const auto& frames = skillCommand->Skill->SkillCastProto->key_frame;
    for (std::size_t i = 0; i < frames.size(); ++i) {
        // Handles at most one key frame per call, so if a long frame makes two of them due, the
        // second waits for the next call. A number listed twice is handled once.
        if (frames[i] <= lastFrameIndex || curSkillTime < Multiply(frames[i], FrameMs)) continue;
        HandleKeyFrame(i);
        break;
    }
    // At the end, the time stops at exactly the full time once.
    const int left = fullSkillTime - curSkillTime;
    // With a full time of 990, a time of 980 and steps of 33, this gives 990 and not 1013. The
    // next call handles key frame 30, due at 990, and sets 1023; the one after that finishes the
    // skill.
    curSkillTime = left >= 1 && left <= frameTime ? fullSkillTime : curSkillTime + frameTime;
}

std::vector<Creature*> CreatureSkillComponent::Targets() const {
    std::vector<Creature*> targets;
    for (const BattleTarget& target : skillCommand->Targets) targets.push_back(target.Target);
    return targets;
}

std::string CreatureSkillComponent::FrameName(std::size_t place) const {
    return JoinKey(skillCommand->Skill->SkillProto->cast_id,
                   skillCommand->Skill->SkillCastProto->key_frame[place]);
}

// Groups the key frame's buffs by target. Returns false if one is missing: then the frame does nothing.
bool CreatureSkillComponent::SortBuffs(const skill_frame_proto& row) {
    targetBuffs.clear();
    reselectBuffs.clear();
    const auto& buffs = skillCommand->Skill->SkillProto->buff_list;
    if (buffs.empty()) return true;
    // The row holds positions in the skill's buff_list, not ids: with the list 501, 502, the
    // entries 1 and -1 select just 502.
    for (const int index : row.buff_id) {
        if (index == -1) continue;
        if (index < 0 || index >= static_cast<int>(buffs.size())) {
            Log::ShowMsg(row.Id + " buff index out of range!!!");
            return false;
        }
        const int id = buffs[static_cast<std::size_t>(index)];
        const auto* buff = creature.Battle->Tables.Get<buff_proto>(id);
        if (!buff) {
            Log::Error(std::to_string(id) + " not exsit!!!");
            return false;
        }
        (buff->reselect_target == 1 ? reselectBuffs : targetBuffs).push_back(id);
    }
    return true;
}

int CreatureSkillComponent::GetPreFrameAttackEffectId() const {
    if (!skillCommand) return 0;
    // Asks for frame 0 even if key_frame doesn't list it.
    const std::string first = JoinKey(skillCommand->Skill->SkillProto->cast_id, 0);
    return creature.Battle->Tables.GetOrEmpty<skill_frame_proto>(first).effect;
}

void CreatureSkillComponent::HandleKeyFrame(std::size_t place) {
    const SkillData& skill = *skillCommand->Skill;
    const auto& frames = skill.SkillCastProto->key_frame;
    // Set before the checks, so that a frame with a missing row or buff is reported once and not
    // tried again in each update.
    lastFrameIndex = frames[place];
    const skill_frame_proto* row = skill.Frames[place];
    if (!row) return Log::Error(FrameName(place) + " not exsit!!!");
    if (!SortBuffs(*row)) return;

    Battle& battle = *creature.Battle;
    results.clear();
    for (const BattleTarget& target : skillCommand->Targets) {
        FrameResult& result = battle.Results.Take();
        result.Index = lastFrameIndex;
        result.IsLastFrame = lastFrameIndex == frames.back();
        result.IsAddSkillComand = skillCommand->IsAddSkillComand;
        result.Caster = &creature;
        result.Target = target.Target;
        result.SkillFrameProto = row;
        // A negative index stands for no damage rate.
        result.DmgRate = row->dmg_rate_index < 0 ? 0
                                                 : At(skill.SkillProto->dmg_rate_list,
                                                      static_cast<std::size_t>(row->dmg_rate_index));
        result.DamagePartList = target.DamagePart;
        result.TargetBuffs = targetBuffs;
        if (results.empty()) result.Otherbuffs = reselectBuffs;  // only once per frame
        results.push_back(&result);
        // All targets must be entered before Dispatch, because a hit without a projectile may
        // arrive during that call and is accepted only if it is found here.
        owed.emplace_back(target.Target->Rank, lastFrameIndex);
    }
    // The results may be applied and released in here, so nothing below reads them.
    Dispatch(*row);
    for (const int id : row->featureList) battle.Features.StartFeature(id, creature, Targets());
    battle.Shown.ShowEffect(creature, row->effect);
}

// Passes on each result: directly, in one projectile for all targets, or in one projectile per
// target. With an unknown type the results go straight back to the pool.
void CreatureSkillComponent::Dispatch(const skill_frame_proto& row) {
    Battle& battle = *creature.Battle;
    switch (row.vitro_type) {
        case VitroDefine::NO_VITOR:
            for (FrameResult* result : results) battle.DispatchFrameResult(*result);
            return;
        case VitroDefine::SINGLE_VITOR:
            battle.Vitros.ShowVitro(row.vitro_id, results);
            return;
        case VitroDefine::MULTI_VITOR:
            for (FrameResult* result : results) battle.Vitros.ShowVitro(row.vitro_id, {&result, 1});
            return;
        default:
            for (FrameResult* result : results) battle.Results.Release(*result);
    }
}

// Looks only at the oldest entry of the target. If frames 5 and 10 are owed, a hit of frame 10 is
// refused until that of frame 5 has been accepted. Accepting removes the entry, so this is not a
// mere query.
bool CreatureSkillComponent::CanApplyFrameResult(const Creature& target, int frameIndex) {
    const auto next = std::ranges::find(owed, target.Rank, &std::pair<int, int>::first);
    if (next == owed.end() || next->second != frameIndex) return false;
    owed.erase(next);
    return true;
}

void CreatureSkillComponent::PaySkill() {
    const skill_proto& skill = *skillCommand->Skill->SkillProto;
    const double speed = BattleDmgHelper::GetBattleBaseAttrValue(AttrKeyDefine::SPEED, creature);
    // Fast units pay less: a cost of 1000 becomes 10 at speed 99. The added 1 prevents a division
    // by zero at speed 0.
    CostCtValue(Round(static_cast<double>(skill.cost_ct) / (speed + 1.0)));
    CostAnger(skill.gain_anger);
    skillCommand->Skill->LastCastRound = creature.Round->RoundNum();
    skillCommand->Skill->CurCD = skill.cd;
    // Called after the payment, so effects find the new CT, anger and cooldown.
    creature.Effects->OnAfterAttack();
    if (skill.type == ULTI_SKILL) creature.Battle->Watcher.OnUseSkillFinish(skill.Id, creature);
}

void CreatureSkillComponent::FinishSkill() {
    creature.State->Run(OrderTypeDefine::SKILL_FIN);
    SetSkillStep(BattleDefine::CAST_ENDING);
    // Needs skillCommand, which is therefore cleared at the very end.
    if (!skillCommand->IsAddSkillComand) PaySkill();
    if (isAway) {
        way = Way::Back;
        // Still holds the time of the rush; without the reset, Walk would take the unit as back at
        // once.
        movingTime = 0;
        creature.Battle->Shown.WalkBack(creature, BattleDefine::MOVE_FORWARD_TIME_MS);
    }
    // After a counterattack, wait until the unit is back. After other skills the next turn may start at once.
    if (!isAway || !skillCommand->IsAddSkillComand) step = BattleDefine::NULL_STEP;
    skillCommand = nullptr;
}

}  // namespace Hotfix
