/*
 * Runs a unit's turn as a small state machine. StartNewRound sets Pre, and each Update makes at
 * most one transition, through In, Action if there is a skill to use, and Out back to Null. The
 * skill component does the work during Action, and Finish closes the turn.
 */
#include "Hotfix/Battle/CreatureRoundComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BossBreakComponent.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"

namespace Hotfix {

void CreatureRoundComponent::StartNewRound(SkillCommand& command) {
    // Additional commands don't count as turns, so they use up no buff duration and no cooldown.
    // The number is raised first because the calls below need the new one.
    if (!command.IsAddSkillComand) {
        ++roundNum;
        creature.Buffs->UpdateRound(roundNum);
        if (creature.Break) creature.Break->Recover(roundNum);
        creature.Battle->Watcher.OnRoleRound(creature, roundNum);
    }
    creature.Effects->OnStartRound();
    // Buffs or effects may have killed the unit. Without a command, Finish treats the turn as a
    // pass.
    if (creature.IsDead()) {
        skillCommand = nullptr;
        return;
    }
    skillCommand = &command;
    roundState = State::Pre;
}

void CreatureRoundComponent::Update(int frameTime) {
    // This ends the turn of a unit that dies. It also makes dead units pay for a pass in each frame.
    if (creature.IsDead()) roundState = State::Out;
    switch (roundState) {
        case State::Null:
            return;
        case State::Pre:
            roundState = State::In;
            return;
        case State::In:
            roundState = skillCommand && !skillCommand->IsBye() ? State::Action : State::Out;
            // The skill is only set up here; its first SkillUpdate comes with the next update.
            if (roundState == State::Action) creature.Skills->StartUseSkill(*skillCommand);
            return;
        case State::Action:
            UseSkill(frameTime);
            return;
        case State::Out:
            Finish();
            return;
    }
}

void CreatureRoundComponent::UseSkill(int frameTime) {
    CreatureSkillComponent& skills = *creature.Skills;
    if (skills.IsSkillFin()) {
        roundState = State::Out;
    } else {
        skills.SkillUpdate(frameTime);
    }
}

void CreatureRoundComponent::Finish() {
    // A pass pays its CT here, while a used skill has paid in PaySkill. Additional commands leave
    // ActionComplete as it was.
    if (!skillCommand || skillCommand->IsBye()) {
        creature.ActionComplete = true;
        creature.Skills->CostCtValue(creature.Battle->Const.PassCt);
        creature.Skills->CommonGainAnger();
    } else if (!skillCommand->IsAddSkillComand) {
        creature.ActionComplete = true;
    }
    skillCommand = nullptr;
    creature.Effects->OnRoundOver();
    roundState = State::Null;
}

}  // namespace Hotfix
