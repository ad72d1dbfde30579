#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "Hotfix/Battle/BattleBuff.h"
#include "Hotfix/Battle/BattleConstHelper.h"
#include "Hotfix/Battle/BattleFeatureComponent.h"
#include "Hotfix/Battle/BattleLogicComponent.h"
#include "Hotfix/Battle/BattleRoundComponent.h"
#include "Hotfix/Battle/BattleTime.h"
#include "Hotfix/Battle/BattleVitroComponent.h"
#include "Hotfix/Battle/BattleWatcher.h"
#include "Hotfix/Battle/Cascade.h"
#include "Hotfix/Battle/FrameResultPool.h"
#include "Hotfix/Battle/MyRandom.h"
#include "Hotfix/Battle/Stage.h"

namespace Hotfix {

class BattleBaseEffect;

// One battle, played again from what the server says of it: its seed, its units and its commands. It depends
// on nothing else, and shares nothing with other battles, so that any number may run at once on any threads,
// each with tables of its own thread.
//
//     Battle battle(tables, result);
//     battle.Start();
//     while (!battle.IsOver()) battle.Frame();
//
// What the message names and the tables lack is left out, with a line in the log.
//
// The rules' parts are called BattleLogicComponent, CreatureBuffComponent and so on, but are plain objects:
// no framework makes, updates or pools them. The components of this folder are BattleManagerComponent,
// BattleResultComponent and those of its windows.
class Battle {
public:
    // Stage and watcher outlive the battle. Without them, nobody sees it.
    Battle(Model::ConfigTables& tables, const battle_result& result, Stage& stage, BattleWatcher& watcher);
    ~Battle();
    Battle(const Battle&) = delete;

    void Start();
    // 33 ms of a battle at speed 1. Does nothing while a dialogue is open.
    void Frame();
    bool IsOver() const { return Logic.IsOver(); }

    // What the rules share. All of it lives as long as the battle.
    Model::ConfigTables& Tables;
    Stage& Shown;
    BattleWatcher& Watcher;
    BattleConstHelper Const;
    BattleTime Time;
    BattleVitroComponent Vitros{*this};
    BattleFeatureComponent Features{*this};
    BattleRoundComponent BigRounds{*this};
    FrameResultPool Results;
    Cascade Records{100};     // records of immunities that end at some time and answer each other
    Cascade Answers{1000};    // those of immunities that never end
    Cascade AddedBuffs{200};  // buffs that add buffs

    // From 0 to n − 1. Every chance of the battle is drawn here.
    int Random(int n) { return random.Next(n); }
    int Random(int lower, int upper) { return random.Next(lower, upper); }
    std::int64_t RandomState() const { return random.State(); }

    // None, with a line in the log, for an id that the tables lack.
    const buff_proto* FindBuff(int buffid) const;
    // To the target, or to whom the buff looks for itself.
    void AddBuff(Creature& caster, Creature& target, int buffid);
    void AddBuffReSelected(Creature& caster, int buffid);
    void DispatchFrameResult(FrameResult& result);

    // Effects and buffs stay until the end of the battle: rules may still hold one that is over.
    BattleBaseEffect* Keep(std::unique_ptr<BattleBaseEffect> effect);
    BattleBuff& NewBuff(const buff_proto& row, Creature& holder, int round);

private:
    MyRandom random;
    std::deque<BattleBuff> buffs;
    std::vector<std::unique_ptr<BattleBaseEffect>> effects;

public:
    BattleLogicComponent Logic;  // its units go first
};

}  // namespace Hotfix
