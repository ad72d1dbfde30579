#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

class Battle;
class battle_result;

// Decides a battle in place of the commands that a replay has.
class BattleCommander {
public:
    virtual ~BattleCommander() = default;
    // Asked after each turn.
    virtual bool GoesOn() const = 0;
    // The bar has moved on.
    virtual SkillCommand Choose() = 0;
};

// The units of a battle, their order on the action-time bar, and the server's commands, which it takes one by
// one. Who acts is the server's word; the bar is only shown, and hooks run in its order.
class BattleLogicComponent {
public:
    explicit BattleLogicComponent(Battle& battle);
    ~BattleLogicComponent();

    // In the order of this moment: by side and place at first, by speed before the first turn, later by
    // action time. The dead ones, too.
    const std::vector<Creature*>& Teams() const { return teams; }
    // The first with this sid, or none.
    Creature* GetCreature(std::string_view sid) const;
    int DeadCount(int faction) const;
    bool IsAnyAlive(int faction) const;
    // The action time that the unit may take: this, or the next lower one that no other living unit has.
    std::int64_t GetDiffCTValue(const Creature& unit, std::int64_t ct) const;

    // Chooses the turns, where there are no commands yet. It lives as long as the battle.
    BattleCommander* Commander = nullptr;

    // The steps of a battle's beginning.
    void AddUnits(const battle_result& result);
    void InitSkillCommnads(const battle_result& result);
    void InitCT();
    void StartBattle();

    void Update();
    void UpdateUnits(int frameTime);
    void Walk(int frameTime);
    void OnCreatureDead(const Creature& unit);

    // The side that is left when the other one is dead, until then none.
    int WinFaction() const { return winFaction; }
    // Whether nothing comes any more: no command is left, or one side is dead and the acting unit's turn is
    // over.
    bool IsOver() const { return state == State::End; }
    // A dialogue is open.
    bool IsWaiting() const { return state == State::PlayDialogue; }

    // The turn that is being played, or was played last.
    const SkillCommand* Current() const { return current; }
    int TurnCount() const { return static_cast<int>(taken); }

private:
    enum class State { Null, Start, CtIncresing, Battle, PlayDialogue, End };

    void SetUp(Creature& unit, const std::vector<int>& buffs);
    void ReadCommand(const battle_result& result, int index);
    void AddTeamCTValue();
    void CommandsUpdate();
    void ChooseNewRounder();
    bool IsNextOfItsOwnTurn() const;
    void End();

    Battle& battle;
    // By side and place: the order in which each frame asks them.
    std::vector<std::unique_ptr<Creature>> units;
    std::vector<Creature*> teams;
    std::deque<SkillCommand> skillCommands;
    std::size_t taken = 0;
    const SkillCommand* current = nullptr;
    int winFaction = BattleDefine::NO_FACTION;
    State state = State::Null;
};

}  // namespace Hotfix
