#pragma once

#include <string_view>

namespace Hotfix {

class Creature;

struct BattleState {
    static constexpr int INIT = 0;
    static constexpr int IDLE = 1;
    static constexpr int SKILL = 2;
    static constexpr int SKILL_FIN = 3;
    static constexpr int STUN = 4;
    static constexpr int MISS = 6;
    static constexpr int DEAD = 7;
    static constexpr int BREAK = 8;
    static constexpr int HURT = 10;
    static constexpr int TAUNT = 11;
    static constexpr int SILENCE = 12;
    static constexpr int BE_CONTROL_FIN = 20;
    static constexpr int BATTLE_END = 100;
};

struct OrderTypeDefine {
    static constexpr int NONE = -1;
    static constexpr int IDLE = 0;
    static constexpr int USE_SKILL = 1;
    static constexpr int SKILL_FIN = 2;
    static constexpr int HURT = 3;
    static constexpr int BREAK = 200;
    static constexpr int STUN = 300;
    static constexpr int TAUNT = 400;
    static constexpr int PETRIFIED = 500;
    static constexpr int BE_CONTROL_FIN = 100000;
    static constexpr int DEAD = 1000000;
};

// The state in which a unit is displayed. Everything that happens to the unit sends an order; an order of a
// lower level can't replace one of a higher level. The rules never read it.
class CreatureStateComponent {
public:
    explicit CreatureStateComponent(Creature& unit) : creature(unit) {}

    void Run(int orderType);
    int State() const { return state; }
    // Called by the stage when the animation "hit" or "limb" has ended.
    void OnActionOver();

private:
    bool CanOverwrite(int newOrder) const;
    static int GetOrderLevel(int order);
    void ChangeState(int newState, std::string_view action);

    Creature& creature;
    int order = OrderTypeDefine::NONE;
    int state = BattleState::INIT;
};

}  // namespace Hotfix
