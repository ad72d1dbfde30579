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

// Replays one battle from the server's message: its seed, units and commands. It depends on nothing else and
// shares nothing with other battles, so that any number can run in parallel, on any threads. Each thread
// needs its own tables.
//
//     Battle battle(tables, result, stage, watcher);
//     battle.Start();
//     while (!battle.IsOver()) battle.Frame();
//
// Ids in the message that the tables lack are skipped and logged.
//
// BattleLogicComponent, CreatureBuffComponent and the other parts of the rules are plain objects, which the
// framework neither creates, updates nor pools. The only components in this folder are
// BattleManagerComponent, BattleResultComponent and those of the windows.
class Battle {
public:
    // Stage and watcher must outlive the battle. The base classes themselves show nothing.
    Battle(Model::ConfigTables& tables, const battle_result& result, Stage& stage, BattleWatcher& watcher);
    ~Battle();
    Battle(const Battle&) = delete;

    void Start();
    // Advances the battle by 33 ms at speed 1. Does nothing while a dialogue is open.
    void Frame();
    bool IsOver() const { return Logic.IsOver(); }

    // Shared by the parts of the rules. All of it lives as long as the battle.
    Model::ConfigTables& Tables;
    Stage& Shown;
    BattleWatcher& Watcher;
    BattleConstHelper Const;
    BattleTime Time;
    BattleVitroComponent Vitros{*this};
    BattleFeatureComponent Features{*this};
    BattleRoundComponent BigRounds{*this};
    FrameResultPool Results;
    Cascade Records{100};     // limits records of immunities that can end and trigger each other
    Cascade Answers{1000};    // the same for immunities that can't end
    Cascade AddedBuffs{200};  // buffs that add buffs

    // Returns a number from 0 to n − 1. All random decisions of the battle use this generator.
    int Random(int n) { return random.Next(n); }
    int Random(int lower, int upper) { return random.Next(lower, upper); }
    std::int64_t RandomState() const { return random.State(); }

    // Returns null and logs an error if the tables lack the id.
    const buff_proto* FindBuff(int buffid) const;
    // Adds a buff to the target, or to the targets that the buff selects itself.
    void AddBuff(Creature& caster, Creature& target, int buffid);
    void AddBuffReSelected(Creature& caster, int buffid);
    void DispatchFrameResult(FrameResult& result);

    // Effects and buffs are kept until the end of the battle: the rules may still refer to expired ones.
    BattleBaseEffect* Keep(std::unique_ptr<BattleBaseEffect> effect);
    BattleBuff& NewBuff(const buff_proto& row, Creature& holder, int round);

private:
    MyRandom random;
    std::deque<BattleBuff> buffs;
    std::vector<std::unique_ptr<BattleBaseEffect>> effects;

public:
    BattleLogicComponent Logic;  // last, so that its units are destroyed first
};

}  // namespace Hotfix
