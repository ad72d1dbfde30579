#pragma once

namespace Hotfix {

class Battle;

// Counts the big rounds. One ends when every unit has had its turn or is dead.
class BattleRoundComponent {
public:
    explicit BattleRoundComponent(Battle& battle) : battle(battle) {}

    // After MAX_ROUND_NUM of them no further one starts, and the battle continues without.
    void StartNewBigRound();
    bool IsBigRoundOver() const { return roundState == State::Null; }
    int RoundNum() const { return roundNum; }
    void Update();

private:
    enum class State { Null, In, Action, Out, Max };

    Battle& battle;
    State roundState = State::Null;
    int roundNum = 0;
};

}  // namespace Hotfix
