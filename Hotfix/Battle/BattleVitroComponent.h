#pragma once

#include <memory>
#include <span>
#include <vector>

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

class Battle;

struct VitroDefine {
    // How a key frame reaches its targets.
    static constexpr int NO_VITOR = 0;
    static constexpr int SINGLE_VITOR = 1;  // one projectile for all
    static constexpr int MULTI_VITOR = 2;   // one for each

    static constexpr int TYPE_FLY = 1;
    static constexpr int TYPE_DYNAMIC = 2;  // stays where it starts, and ends by itself

    // Where it starts.
    static constexpr int POS_TYPE_CASTER = 1;
    static constexpr int POS_TYPE_TARGET = 2;
    static constexpr int POS_TYPE_CASTER_TEAM = 3;
    static constexpr int POS_TYPE_TARGET_TEAM = 4;
};

// A projectile on its way.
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

    // What was applied meanwhile has another id.
    std::vector<std::pair<FrameResult*, std::uint64_t>> results;
    const int removeTime;
    int curTime = 0, lastAffectTime = 0, affectTimes = 0;
};

// The projectiles of a battle, in the order of their launch.
class BattleVitroComponent {
public:
    explicit BattleVitroComponent(Battle& battle) : battle(battle) {}

    // Without a row in the tables, the hits are lost.
    void ShowVitro(int vitroid, std::span<FrameResult* const> results);
    void Update(int frameTime);

private:
    Battle& battle;
    std::vector<std::unique_ptr<BattleVitro>> vitroList;
};

}  // namespace Hotfix
