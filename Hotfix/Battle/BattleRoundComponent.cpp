/*
 * Runs a big round as a small state machine: In, Action, Out, then Null, with at most one change
 * per Update. Null tells the caller that it may start the next round.
 */
#include "Hotfix/Battle/BattleRoundComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"

namespace Hotfix {

void BattleRoundComponent::StartNewBigRound() {
    // From here on the state stays Max, so IsBigRoundOver remains false.
    if (roundNum >= BattleDefine::MAX_ROUND_NUM) {
        roundState = State::Max;
        return;
    }
    ++roundNum;
    for (Creature* unit : battle.Logic.Teams()) {
        unit->ActionComplete = false;
        // Effects get this call twice per big round, here and again in Out.
        unit->Effects->OnBigRoundChange();
    }
    battle.Watcher.OnBigRound(roundNum);
    roundState = State::In;
}

void BattleRoundComponent::Update() {
    const auto& teams = battle.Logic.Teams();
    switch (roundState) {
        case State::In:
            roundState = State::Action;
            return;
        case State::Action:
            if (std::ranges::all_of(teams, &Creature::ActionComplete)) roundState = State::Out;
            return;
        case State::Out:
            for (Creature* unit : teams) unit->Effects->OnBigRoundChange();
            roundState = State::Null;
            return;
        case State::Null:
        case State::Max:
            return;
    }
}

}  // namespace Hotfix
