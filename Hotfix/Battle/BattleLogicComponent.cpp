/*
 * Sets up the units and commands of a battle and then drives its turns as a state machine. Update
 * moves from Start to CtIncresing, where the bar advances, through dialogues to Battle, where the
 * acting unit's round runs. From there it goes back to CtIncresing, straight on to an added
 * command, or to End. UpdateUnits runs the rounds themselves and ends a decided battle. `units`
 * owns the creatures and keeps its order, while `teams` points to the same ones and is sorted
 * again and again.
 */
#include "Hotfix/Battle/BattleLogicComponent.h"

#include <cmath>

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleSortHelper.h"
#include "Hotfix/Battle/BossBreakComponent.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureHitComponent.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"
#include "Hotfix/Battle/CreatureStateComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Proto/battle.pb.h"

namespace Hotfix {

using namespace Arithmetic;
using BattleSortHelper::Compare;
using BattleSortHelper::Sort;

namespace {

// More than any formation has, but few enough for lists that are searched and sorted all the time.
constexpr std::size_t MostUnits = 40;

// Copies the attributes from the server's message, and the break bar from the tables.
void Fill(Creature& unit, const battle_unit_info& info) {
    CreatureNumbers& data = unit.Data;
    for (const props& each : info.props()) data.Update(each.k(), each.v());
    // Written after the props, so the initial HP replaces any HP entry among them.
    data.Update(AttrKeyDefine::HP, info.unit_init_hp());
    for (const boss_part_hp& part : info.boss_part_hps()) {
        // An invalid part number would be added to PART_MAXHP_START below and hit the key of some
        // other attribute.
        if (!BattleDefine::IsPart(part.part())) continue;
        data.UpdatePartHp(part.part(), part.init_hp());
        data.Update(AttrKeyDefine::PART_MAXHP_START + part.part(), part.max_hp());
    }
    if (unit.IsBoss()) {
        data.Update(AttrKeyDefine::INIT_BREAK, unit.Monster()->break_value);
        data.Update(AttrKeyDefine::BREAK_RECOVERY, unit.Monster()->break_recovery);
    }
    unit.SkillList.assign(info.skills().begin(), info.skills().end());
}

}  // namespace

BattleLogicComponent::BattleLogicComponent(Battle& battle) : battle(battle) {}
// Defined here, where Creature is a complete type, as the unique_ptrs in `units` need it to delete
// their objects.
BattleLogicComponent::~BattleLogicComponent() = default;

Creature* BattleLogicComponent::GetCreature(std::string_view sid) const {
    const auto found = std::ranges::find(teams, sid, &Creature::SId);
    return found == teams.end() ? nullptr : *found;
}

int BattleLogicComponent::DeadCount(int faction) const {
    return static_cast<int>(std::ranges::count_if(
        teams, [faction](const Creature* unit) { return unit->IsDead() && unit->Faction() == faction; }));
}

bool BattleLogicComponent::IsAnyAlive(int faction) const {
    // Also false for a side that has no units at all.
    return std::ranges::any_of(
        teams, [faction](const Creature* unit) { return !unit->IsDead() && unit->Faction() == faction; });
}

void BattleLogicComponent::AddUnits(const battle_result& result) {
    std::vector<std::pair<Creature*, const battle_unit_info*>> joined;
    for (const battle_unit_info& info : result.units()) {
        // Further units are dropped, but the battle goes on with the first 40. Commands that name
        // a dropped unit are reported by ReadCommand.
        if (units.size() == MostUnits) {
            Log::Error("battle " + std::to_string(result.id()) + " has too many units");
            break;
        }
        auto made = CreatureCreateData::Of(battle.Tables, info);
        if (!made) {
            Log::Error("battle: the tables lack unit " + info.sid() + ", tid " + std::to_string(info.tid()) +
                       ", star " + std::to_string(CreatureCreateData::StarOf(info)));
            continue;
        }
        // The creature lives on the heap, so this reference and the pointers in `joined` and
        // `teams` stay valid when `units` grows or is sorted.
        Creature& unit = *units.emplace_back(std::make_unique<Creature>(std::move(*made)));
        Fill(unit, info);
        unit.Battle = &battle;
        joined.emplace_back(&unit, &info);
    }
    const auto byPlace = [](const Creature& a, const Creature& b) {
        const int order = Compare(a.Faction(), b.Faction());
        return order != 0 ? order : Compare(a.Loaction(), b.Loaction());
    };
    Sort(joined, [&](const auto& a, const auto& b) { return byPlace(*a.first, *b.first); });
    Sort(units, [&](const auto& a, const auto& b) { return byPlace(*a, *b); });
    std::vector<std::string_view> sids;
    for (const auto& [unit, info] : joined) {
        teams.push_back(unit);
        sids.push_back(unit->SId());
    }
    // Rank is the position of the sid in text order, a tie-breaker that doesn't depend on speed or
    // place. The sids "9" and "10" get ranks 1 and 0, since "1" sorts before "9". Equal sids would
    // share a rank.
    std::ranges::sort(sids);
    for (Creature* unit : teams)
        unit->Rank = static_cast<int>(std::ranges::lower_bound(sids, unit->SId()) - sids.begin());
    // Done last, when all units are in `teams` and have ranks, because initial buffs may look at
    // them. Units later in this loop still lack their components at that point.
    for (const auto& [unit, info] : joined) SetUp(*unit, {info->buffs().begin(), info->buffs().end()});
}

void BattleLogicComponent::SetUp(Creature& unit, const std::vector<int>& buffs) {
    CreatureNumbers& data = unit.Data;
    if (unit.IsBoss()) {
        // Needs the INIT_BREAK that Fill has copied from the tables.
        data.Update(AttrKeyDefine::BREAK, data.GetByKey(AttrKeyDefine::INIT_BREAK));
        unit.Break = std::make_unique<BossBreakComponent>(unit, *unit.Monster());
    }
    data.Update(AttrKeyDefine::ANGER, data.GetByKey(AttrKeyDefine::INIT_ANGER));
    data.Update(AttrKeyDefine::CT, 0);
    unit.State = std::make_unique<CreatureStateComponent>(unit);
    unit.Round = std::make_unique<CreatureRoundComponent>(unit);
    unit.Effects = std::make_unique<CreatureBattleEffectComponent>(unit);
    unit.Buffs = std::make_unique<CreatureBuffComponent>(unit);
    // Buffs are added once State, Round and Effects exist, but before Skills and Hits do, so
    // nothing that runs here may use those two.
    for (const int id : buffs) unit.Buffs->AddBuff(id, nullptr);
    unit.Skills = std::make_unique<CreatureSkillComponent>(unit);
    unit.Hits = std::make_unique<CreatureHitComponent>(unit);
}

void BattleLogicComponent::InitSkillCommnads(const battle_result& result) {
    for (int i = 0; i < result.skill_commands_size(); ++i) ReadCommand(result, i);
}

void BattleLogicComponent::ReadCommand(const battle_result& result, int index) {
    const skill_command& said = result.skill_commands(index);
    const auto miss = [&](const std::string& what) {
        Log::Error("battle " + std::to_string(result.id()) + ", command " + std::to_string(index) + ": " +
                   what);
    };
    Creature* caster = GetCreature(said.caster_sid());
    // Without a caster nothing is queued, so this turn is skipped altogether. The errors further
    // down leave the command in the queue.
    if (!caster) return miss("there is no unit " + said.caster_sid());
    SkillCommand& command = skillCommands.emplace_back();
    command.Caster = caster;
    // A command without a skill is still a turn: the caster gets its round, and Skill keeps its
    // default.
    if (said.skill_id() == 0) return;
    SkillData* skill = caster->Skills->GetSkillData(said.skill_id());
    if (!skill || !skill->SkillCastProto) {
        const std::string reason =
            skill ? ": there is no skill_cast_proto " + std::to_string(skill->SkillProto->cast_id) : "";
        return miss(said.caster_sid() + " can't use skill " + std::to_string(said.skill_id()) + reason);
    }
    for (const skill_target& each : said.targets()) {
        Creature* unit = GetCreature(each.sid());
        if (!unit) {
            miss("there is no target " + each.sid());
            // Only this target is left out. The command stays usable as long as one other target
            // is found.
            continue;
        }
        BattleTarget& target = command.Targets.emplace_back();
        target.Target = unit;
        target.RowType = each.row();
        // Keeps the valid parts and drops the rest: of parts 2 and 9, DamagePart gets 2, and the
        // difference in size is logged.
        std::ranges::copy_if(each.parts(), std::back_inserter(target.DamagePart), BattleDefine::IsPart);
        if (static_cast<int>(target.DamagePart.size()) < each.parts_size()) miss("a boss has parts 1 to 7");
    }
    if (command.Targets.empty()) return miss("no targets");
    // Set only after all checks, so a command that failed one of them has a caster but no skill.
    command.Skill = skill;
    command.SkillLevel = said.skill_level();
    command.TargetType = said.target_type();
    command.IsAddSkillComand = said.is_add() == 1;
}

void BattleLogicComponent::InitCT() {
    const auto bySid = [](const Creature* a, const Creature* b) { return Compare(a->Rank, b->Rank); };
    // Random numbers are drawn in this order below. Another order would give the units other
    // speeds from the same seed.
    Sort(teams, bySid);
    // Also prevents a division by zero in the average.
    if (teams.empty()) return;
    int sum = 0;
    for (const Creature* unit : teams) sum = Add(sum, ToInt(unit->Data.GetByKey(AttrKeyDefine::SPEED)));
    // The average is taken before the jitter and rounded down: speeds of 100, 105 and 103 give
    // 102.
    battle.Const.SpeedAvg = ToInt(std::floor(static_cast<float>(sum) / static_cast<float>(teams.size())));

    const int jitter = std::min(battle.Const.SpeedJitter, 1000);  // so that no speed becomes negative
    for (Creature* unit : teams) {
        // Leaves before the first draw, so that a battle without jitter uses up no random numbers
        // here.
        if (jitter <= 0) break;
        // With a jitter of 50 the draw is made around 1000, from 950 to 1050. A draw of 973 turns
        // a speed of 200 into 194.6, stored as 194.
        const float share = static_cast<float>(battle.Random(1000 - jitter, 1000 + jitter)) / 1000.0f;
        const float speed = ToFloat(unit->Data.GetByKey(AttrKeyDefine::SPEED)) * share;
        unit->Data.Update(AttrKeyDefine::SPEED, ToLong(std::floor(speed)));
    }
    // Fastest first; equal speeds are ordered by Rank, so the result doesn't depend on the earlier
    // order.
    Sort(teams, [&](const Creature* a, const Creature* b) {
        const int order =
            Compare(b->Data.GetByKey(AttrKeyDefine::SPEED), a->Data.GetByKey(AttrKeyDefine::SPEED));
        return order != 0 ? order : bySid(a, b);
    });
    // The fastest unit starts with a full bar and each following one a step lower: with a step of
    // 50, the third is 100 below the maximum.
    int ct = BattleDefine::CT_MAX_VALUE;
    for (Creature* unit : teams) {
        unit->Data.Update(AttrKeyDefine::CT, ct);
        ct = Subtract(ct, battle.Const.FirstCtStep);
    }
}

void BattleLogicComponent::StartBattle() {
    battle.Watcher.OnTurnOver();
    for (Creature* unit : teams) unit->Effects->OnBigRoundChange();
    // Clears a result that deaths during the setup may have left. A result from the first big
    // round, started next, is kept.
    winFaction = BattleDefine::NO_FACTION;
    battle.BigRounds.StartNewBigRound();
    state = State::Start;
}

void BattleLogicComponent::AddTeamCTValue() {
    if (teams.empty()) return;
    Sort(teams, BattleSortHelper::SortCreatureCT);
    // The leader's gap is added to all units, which keeps their distances: if it lacks 120,
    // everyone gains 120. If it is already at or above the maximum, the gap counts as 0, so nobody
    // loses time.
    const std::int64_t missing = BattleDefine::CT_MAX_VALUE - teams[0]->Data.GetByKey(AttrKeyDefine::CT);
    for (Creature* unit : teams) unit->Data.AddValue(AttrKeyDefine::CT, std::max<std::int64_t>(0, missing));
}

std::int64_t BattleLogicComponent::GetDiffCTValue(const Creature& unit, std::int64_t ct) const {
    const auto isTaken = [&](const Creature* other) {
        // The unit's own value, recognized by Rank, doesn't block it. If others hold 500 and 499,
        // a request for 500 returns 498.
        return !other->IsDead() && other->Rank != unit.Rank && other->Data.GetByKey(AttrKeyDefine::CT) == ct;
    };
    while (std::ranges::any_of(teams, isTaken)) --ct;
    return ct;
}

void BattleLogicComponent::Update() {
    switch (state) {
        case State::Start:
            state = State::CtIncresing;
            return;
        case State::CtIncresing:
            if (battle.BigRounds.IsBigRoundOver()) battle.BigRounds.StartNewBigRound();
            AddTeamCTValue();
            // Set before PlayStory, as the callback sets the next state and may run at once. Set
            // afterwards, this would overwrite it.
            state = State::PlayDialogue;
            battle.Shown.PlayStory(2, nullptr, [this] { CommandsUpdate(); });
            return;
        case State::Battle:
            // A decided battle is left to UpdateUnits, which ends it when the acting unit's round
            // is over. `current` is set here, since ChooseNewRounder sets it before the state
            // becomes Battle.
            if (winFaction != BattleDefine::NO_FACTION || !current->Caster->Round->IsRoundOver()) return;
            if (IsNextOfItsOwnTurn()) {
                state = State::CtIncresing;
            } else {
                // Reached by an added command, which follows without advancing the bar or the big
                // round, and when no turn is left, in which case CommandsUpdate ends the battle.
                CommandsUpdate();
            }
            return;
        case State::Null:
        case State::PlayDialogue:
        case State::End:
            return;
    }
}

void BattleLogicComponent::End() {
    // Closes the last turn. CommandsUpdate returns through here before its own OnTurnOver, so the
    // turn isn't reported as over twice.
    if (current) battle.Watcher.OnTurnOver();
    state = State::End;
    // End what is still running on the stage, since there are no more frames.
    battle.Vitros.RemoveAll();
    battle.Features.EndAll();
    battle.Time.FullSpeed();
}

bool BattleLogicComponent::IsNextOfItsOwnTurn() const {
    // With an empty queue, a commander that goes on counts as a new turn, so the bar advances
    // before it is asked to choose.
    if (taken == skillCommands.size()) return Commander && Commander->GoesOn();
    return !skillCommands[taken].IsAddSkillComand;
}

void BattleLogicComponent::CommandsUpdate() {
    // The commander's choice joins the queue like a command of the server, and only when all
    // earlier ones have been taken.
    if (taken == skillCommands.size() && Commander && Commander->GoesOn())
        skillCommands.push_back(Commander->Choose());
    if (taken == skillCommands.size()) return End();
    if (current) battle.Watcher.OnTurnOver();
    ChooseNewRounder();
}

void BattleLogicComponent::ChooseNewRounder() {
    // Callers must make sure that a command is left. The reference outlives this call, in
    // `current` and in the callback; a deque keeps it valid when commands are appended, which a
    // vector wouldn't.
    SkillCommand& command = skillCommands[taken++];
    current = &command;
    state = State::PlayDialogue;
    battle.Shown.PlayStory(3, command.Caster, [this, &command] {
        state = State::Battle;
        command.Caster->Round->StartNewRound(command);
    });
}

void BattleLogicComponent::Walk(int frameTime) {
    for (const auto& unit : units) {
        // Goes by walking alone, so a unit moves on even when it isn't its turn.
        if (unit->Skills->IsWalking()) unit->Skills->Walk(frameTime);
    }
}

void BattleLogicComponent::UpdateUnits(int frameTime) {
    for (const auto& unit : units) {
        // Living units are updated only during their round, dead ones in each call. The loop uses
        // `units`, because the order of `teams` changes with action time.
        if (unit->IsDead() || !unit->Round->IsRoundOver()) unit->Round->Update(frameTime);
    }
    // Checked after the updates, so the battle can end in the same frame as the acting unit's
    // round. Until then, the round of the deciding blow plays on.
    const bool isDecided = state == State::Battle && winFaction != BattleDefine::NO_FACTION;
    if (isDecided && current->Caster->Round->IsRoundOver()) End();
}

void BattleLogicComponent::OnCreatureDead(const Creature& unit) {
    // The unit must already count as dead, or IsAnyAlive would still find it. If the other side
    // dies out as well, the later call replaces the result.
    if (!IsAnyAlive(unit.Faction())) winFaction = unit.Faction() == BattleDefine::FACTION_1 ? 1 : 0;
}

}  // namespace Hotfix
