#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

class Battle;
class battle_result;

// Decides the turns of a battle that has no recorded commands.
class BattleCommander {
public:
    virtual ~BattleCommander() = default;
    // Called after each turn. Returns false to end the battle.
    virtual bool GoesOn() const = 0;
    // Called after the action-time bar has advanced.
    virtual SkillCommand Choose() = 0;
};

// The units of a battle, their order on the action-time bar, and the queue of the server's commands. The
// server decides who acts; the bar is only displayed, and defines the order in which hooks are called.
class BattleLogicComponent {
public:
    explicit BattleLogicComponent(Battle& battle);
    ~BattleLogicComponent();

    // Returns all units, dead ones included, in their current order: first by side and position, then by
    // speed until the first turn, later by action time.
    const std::vector<Creature*>& Teams() const { return teams; }
    // Returns the first unit with this sid, or null.
    Creature* GetCreature(std::string_view sid) const;
    int DeadCount(int faction) const;
    bool IsAnyAlive(int faction) const;
    // Returns `ct`, or the next lower value that no other living unit has.
    std::int64_t GetDiffCTValue(const Creature& unit, std::int64_t ct) const;

    // Chooses the turns if there are no commands. Must outlive the battle.
    BattleCommander* Commander = nullptr;

    // The steps of setting up a battle, in this order.
    void AddUnits(const battle_result& result);
    void InitSkillCommnads(const battle_result& result);
    void InitCT();
    void StartBattle();

    void Update();
    void UpdateUnits(int frameTime);
    void Walk(int frameTime);
    void OnCreatureDead(const Creature& unit);

    // The side that is left when the other one is dead, NO_FACTION until then.
    int WinFaction() const { return winFaction; }
    // Returns true if no commands are left, or if one side is dead and the acting unit's turn has ended.
    bool IsOver() const { return state == State::End; }
    // Returns true while a dialogue is open.
    bool IsWaiting() const { return state == State::PlayDialogue; }

    // The current turn, or the last one.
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
    // Sorted by side and position: the order in which they are updated each frame.
    std::vector<std::unique_ptr<Creature>> units;
    std::vector<Creature*> teams;
    std::deque<SkillCommand> skillCommands;
    std::size_t taken = 0;
    const SkillCommand* current = nullptr;
    int winFaction = BattleDefine::NO_FACTION;
    State state = State::Null;
};

}  // namespace Hotfix
