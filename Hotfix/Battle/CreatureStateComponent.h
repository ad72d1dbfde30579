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

// What a unit is seen doing. It gets orders from everything that happens to the unit, and an order of a lower
// level can't replace a higher one. The rules never ask it.
class CreatureStateComponent {
public:
    explicit CreatureStateComponent(Creature& unit) : creature(unit) {}

    void Run(int orderType);
    int State() const { return state; }
    // The stage has played "hit" or "limb" to its end.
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
