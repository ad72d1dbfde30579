#pragma once

#include <memory>
#include <span>
#include <vector>

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

class Battle;

struct VitroDefine {
    // How the hits of a key frame reach their targets.
    static constexpr int NO_VITOR = 0;
    static constexpr int SINGLE_VITOR = 1;  // one projectile for all of them
    static constexpr int MULTI_VITOR = 2;   // one projectile for each

    static constexpr int TYPE_FLY = 1;
    static constexpr int TYPE_DYNAMIC = 2;  // doesn't move, and ends by itself

    // Where a projectile starts: below a unit, or in the middle of its side. 0 is the caster's weapon.
    static constexpr int POS_TYPE_CASTER = 1;
    static constexpr int POS_TYPE_TARGET = 2;
    static constexpr int POS_TYPE_CASTER_TEAM = 3;
    static constexpr int POS_TYPE_TARGET_TEAM = 4;
};

// A projectile in flight.
class BattleVitro {
public:
    BattleVitro(const vitro_proto& row, std::span<FrameResult* const> carried);

    const vitro_proto& Row;
    Creature& Caster;
    Creature& Target;  // the first one
    const std::vector<int> DamagePart;

private:
    friend class BattleVitroComponent;
    bool HandsOver();
    bool IsAlive() const { return curTime < removeTime; }

    // The ids tell whether a result has been applied and reused in the meantime.
    std::vector<std::pair<FrameResult*, std::uint64_t>> results;
    const int removeTime;
    int curTime = 0, lastAffectTime = 0, affectTimes = 0;
};

// The projectiles of a battle, in launch order.
class BattleVitroComponent {
public:
    explicit BattleVitroComponent(Battle& battle) : battle(battle) {}

    // Drops the hits and logs an error if the tables lack the id.
    void ShowVitro(int vitroid, std::span<FrameResult* const> results);
    void Update(int frameTime);
    void RemoveAll();

private:
    Battle& battle;
    std::vector<std::unique_ptr<BattleVitro>> vitroList;
};

}  // namespace Hotfix
