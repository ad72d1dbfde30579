#include "Practice/Servers/Referee.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleTargetHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"
#include "Hotfix/Proto/battle.pb.h"

namespace Practice {

using namespace Hotfix;

namespace {

class Referee {
public:
    Referee(Model::ConfigTables& tables, battle_result& result)
        : result(result), battle(tables, result, nobodyLooks, nobodyHears), random(result.rd_seed() + 1) {
        battle.Logic.NextCommand = [this] { return Next(); };
    }

    void Decide() {
        battle.Start();
        while (!battle.IsOver()) battle.Frame();
        WriteEnd();
    }

private:
    std::optional<SkillCommand> Next() {
        const auto& teams = battle.Logic.Teams();
        const auto next = std::ranges::find_if(teams, [](const Creature* unit) { return !unit->IsDead(); });
        const bool isTimeOver = battle.BigRounds.RoundNum() == BattleDefine::MAX_ROUND_NUM &&
                                std::ranges::all_of(teams, &Creature::ActionComplete);
        if (next == teams.end() || isTimeOver) return {};
        SkillCommand command = Choose(**next);
        Write(command);
        return command;
    }

    // Its draws are not the battle's: a replay doesn't choose.
    SkillCommand Choose(Creature& unit) {
        std::vector<SkillCommand> choices;
        for (SkillData* skill : unit.Skills->GetUsableSkills()) {
            const skill_proto& row = *skill->SkillProto;
            SkillCommand command{
                .Caster = &unit, .Skill = skill, .SkillLevel = 1, .TargetType = row.target_type};
            command.Targets = BattleTargetHelper::GetBattleTargets(unit, row.target_type, row.target_strategy,
                                                                   row.target_count, random);
            if (!command.Targets.empty()) choices.push_back(std::move(command));
            if (!choices.empty() && !unit.IsBoss()) break;
        }
        if (choices.empty()) return {.Caster = &unit};
        return std::move(choices[static_cast<std::size_t>(random.Next(static_cast<int>(choices.size())))]);
    }

    void Write(const SkillCommand& command) {
        skill_command& said = *result.add_skill_commands();
        said.set_caster_sid(command.Caster->SId());
        if (command.IsBye()) return;
        said.set_skill_id(command.Skill->Skillid);
        said.set_skill_level(command.SkillLevel);
        said.set_target_type(command.TargetType);
        for (const BattleTarget& target : command.Targets) {
            skill_target& hit = *said.add_targets();
            hit.set_sid(target.Target->SId());
            hit.set_row(target.RowType);
            hit.mutable_parts()->Assign(target.DamagePart.begin(), target.DamagePart.end());
        }
    }

    void WriteEnd() {
        const bool won = !battle.Logic.IsAnyAlive(BattleDefine::FACTION_2);
        result.set_win_faction(won ? BattleDefine::FACTION_1 : BattleDefine::FACTION_2);
        for (battle_unit_info& info : *result.mutable_units()) {
            const Creature* unit = battle.Logic.GetCreature(info.sid());
            if (!unit) continue;
            info.set_unit_hp(unit->Data.GetByKey(AttrKeyDefine::HP));
            for (boss_part_hp& part : *info.mutable_boss_part_hps())
                part.set_hp(unit->Data.GetPartHp(part.part()));
            const auto count = [&](battle_data_count& entry, std::int64_t number) {
                entry.set_sid(info.sid());
                entry.set_num(number);
            };
            count(*result.add_dpscount(), unit->Count.Dealt);
            count(*result.add_curecount(), unit->Count.Cured);
            count(*result.add_suffercount(), unit->Count.Suffered);
        }
    }

    battle_result& result;
    Stage nobodyLooks;
    BattleWatcher nobodyHears;
    Battle battle;
    MyRandom random;
};

}  // namespace

void Decide(Model::ConfigTables& tables, battle_result& battle) { Referee(tables, battle).Decide(); }

}  // namespace Practice
