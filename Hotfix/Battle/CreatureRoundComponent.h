#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// One turn of a unit: start, skill and end.
class CreatureRoundComponent {
public:
    explicit CreatureRoundComponent(Creature& unit) : creature(unit) {}

    // The command must live as long as the battle.
    void StartNewRound(SkillCommand& command);
    // The turns of dead units end in their next update.
    bool IsRoundOver() const { return roundState == State::Null; }
    // Number of turns that the unit has started. Used for the duration of buffs, cooldowns and boss breaks.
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
