/*
 * Turns the orders that a unit receives into its displayed state and an action for its body. Run
 * weighs a new order against the last accepted one, stores it and passes the action on to the
 * battle's stage. An accepted order stays in force until another replaces it, so the result
 * depends on the sequence of calls.
 */
#include "Hotfix/Battle/CreatureStateComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"

namespace Hotfix {

using Order = OrderTypeDefine;

int CreatureStateComponent::GetOrderLevel(int orderType) {
    switch (orderType) {
        case Order::HURT:
            return 0;
        case Order::BREAK:
        case Order::STUN:
        case Order::TAUNT:
        case Order::PETRIFIED:
        case Order::BE_CONTROL_FIN:
            return 1;
        case Order::DEAD:
            return 2;
        default:
            return -1;
    }
}

bool CreatureStateComponent::CanOverwrite(int newOrder) const {
    const int level = GetOrderLevel(newOrder), oldLevel = GetOrderLevel(order);
    // Orders without a level, such as IDLE and USE_SKILL, replace whatever came before. HURT (0)
    // after STUN (1) is refused; DEAD (2) after STUN is accepted.
    if (level == -1) return true;
    // While another effect still limits the unit, the end of one control effect doesn't free it.
    if (newOrder == Order::BE_CONTROL_FIN && oldLevel == 1)
        return !creature.Effects->HasChangeStateLimitEffect();
    return level >= oldLevel;
}

void CreatureStateComponent::ChangeState(int newState, std::string_view action) {
    if (!action.empty()) creature.Battle->Shown.Act(creature, action);
    state = newState;
}

void CreatureStateComponent::Run(int orderType) {
    if (order != Order::NONE && !CanOverwrite(orderType)) return;
    order = orderType;
    switch (orderType) {
        case Order::USE_SKILL:
            return ChangeState(BattleState::SKILL, "");
        case Order::SKILL_FIN:
            return ChangeState(BattleState::SKILL_FIN, "");
        case Order::HURT:
            // A hit during a skill is stored as the order, but interrupts neither the skill's
            // state nor its animation.
            if (state != BattleState::SKILL) ChangeState(BattleState::HURT, "hit");
            return;
        case Order::BREAK:
            return ChangeState(BattleState::BREAK, "limb");
        case Order::STUN:
        case Order::PETRIFIED:
            return ChangeState(BattleState::STUN, "stun");
        case Order::TAUNT:
            return ChangeState(BattleState::TAUNT, "");
        case Order::BE_CONTROL_FIN:
            return ChangeState(BattleState::BE_CONTROL_FIN, "idle");
        case Order::DEAD:
            return ChangeState(BattleState::DEAD, "die");
        default:
            return ChangeState(BattleState::IDLE, "idle");
    }
}

void CreatureStateComponent::OnActionOver() {
    // IDLE has no level, so it passes even after BREAK. A stun outlasts its animation.
    if (state == BattleState::HURT || state == BattleState::BREAK) Run(Order::IDLE);
}

}  // namespace Hotfix
