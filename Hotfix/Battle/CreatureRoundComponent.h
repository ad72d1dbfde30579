#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// One unit's turn, from its start through its skill to its end.
class CreatureRoundComponent {
public:
    explicit CreatureRoundComponent(Creature& unit) : creature(unit) {}

    // The command lives as long as the battle.
    void StartNewRound(SkillCommand& command);
    // Of a unit that is dead it is over at once, each time.
    bool IsRoundOver() const { return roundState == State::Null; }
    // Turns that the unit has started. Buffs, cool-downs and boss breaks count by it.
    int RoundNum() const { return roundNum; }

    void Update(int frameTime);

private:
    enum class State { Null, Pre, In, Action, Out };
    void UseSkill(int frameTime);
    void Finish();

    Creature& creature;
    SkillCommand* skillCommand = nullptr;
    State roundState = State::Null;
    int roundNum = 0;
};

}  // namespace Hotfix
