/*
 * Plays a battle to its end without a player's input, and records it in the same battle_result
 * that supplies the seed. The battle calls back into its commander: GoesOn tells whether it
 * continues, and Choose picks a command for a living unit and writes it down at once. When the
 * battle is over, the winner, the remaining health and the statistics are added.
 */
#include "Practice/Servers/Referee.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBehaviourComponent.h"
#include "Hotfix/Proto/battle.pb.h"

namespace Practice {

using namespace Hotfix;

namespace {

class Referee final : BattleCommander {
public:
    // Members are initialized in the order of their declaration, so stage and watcher must stay
    // declared before battle, which gets them. The seed makes the choices repeatable: with rd_seed
    // 41, they are drawn from a generator seeded with 42.
    Referee(Model::ConfigTables& tables, battle_result& result)
        : result(result), battle(tables, result, stage, watcher), random(result.rd_seed() + 1) {
        battle.Logic.Commander = this;
    }

    void Decide() {
        battle.Start();
        while (!battle.IsOver()) battle.Frame();
        WriteEnd();
    }

private:
    // Ends the battle after the last big round, or if the tables lack all of its units. Limits the number of
    // turns, too: a unit whose skill costs no action time would act forever.
    bool GoesOn() const override {
        constexpr int MostTurns = 2000;
        if (battle.Logic.TurnCount() >= MostTurns) return false;
        if (std::ranges::all_of(battle.Logic.Teams(), &Creature::IsDead)) return false;
        // In the last big round, the battle goes on until all units have completed their action.
        return battle.BigRounds.RoundNum() < BattleDefine::MAX_ROUND_NUM ||
               !std::ranges::all_of(battle.Logic.Teams(), &Creature::ActionComplete);
    }

    SkillCommand Choose() override {
        // The first living unit in Teams() acts. There must be one, since next is dereferenced;
        // GoesOn returns false when all are dead.
        const auto next =
            std::ranges::find_if(battle.Logic.Teams(), [](const Creature* unit) { return !unit->IsDead(); });
        // Created at the unit's first turn and kept, so that its state lasts for the whole battle.
        auto& behaviour = behaviours.try_emplace(*next, **next).first->second;
        // If the behaviour has no result, the command names only the caster.
        SkillCommand command = behaviour.GetActionResult(random).value_or(SkillCommand{.Caster = *next});
        Write(command);
        return command;
    }

    void Write(const SkillCommand& command) {
        skill_command& written = *result.add_skill_commands();
        written.set_caster_sid(command.Caster->SId());
        // A bye is recorded with its caster alone, and Skill isn't dereferenced.
        if (command.IsBye()) return;
        written.set_skill_id(command.Skill->Skillid);
        written.set_skill_level(command.SkillLevel);
        written.set_target_type(command.TargetType);
        for (const BattleTarget& target : command.Targets) {
            skill_target& hit = *written.add_targets();
            hit.set_sid(target.Target->SId());
            hit.set_row(target.RowType);
            hit.mutable_parts()->Assign(target.DamagePart.begin(), target.DamagePart.end());
        }
    }

    void WriteEnd() {
        // Faction 1 also wins if nobody is left on either side.
        const bool won = !battle.Logic.IsAnyAlive(BattleDefine::FACTION_2);
        result.set_win_faction(won ? BattleDefine::FACTION_1 : BattleDefine::FACTION_2);
        for (battle_unit_info& info : *result.mutable_units()) {
            const Creature* unit = battle.Logic.GetCreature(info.sid());
            // A unit that the battle doesn't know keeps its health and gets no statistics.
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
    Stage stage;
    BattleWatcher watcher;
    Battle battle;
    MyRandom random;
    std::map<Creature*, CreatureBehaviourComponent> behaviours;
};

}  // namespace

void Decide(Model::ConfigTables& tables, battle_result& battle) { Referee(tables, battle).Decide(); }

}  // namespace Practice
