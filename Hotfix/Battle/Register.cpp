/*
 * Puts the battle module's message handlers, event handlers and creature behaviour nodes into the
 * registry passed in, and calls RegisterBattleWindows for the windows. Each of the three events is
 * bound to its own EventIdType, while a node is added as a condition or an action with a
 * description.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/CreatureBehaviourComponent.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Battle/Windows/WindowEvents.h"
#include "Hotfix/Proto/battle.pb.h"

namespace Hotfix {

void RegisterBattle(Framework::Registry& registry) {
    registry.Add<BattleClientMsgHander>();
    registry.Add<BattleServerMsgHander>();
    registry.Add<BattleStart_Event>(EventIdType::BATTLE_START);
    registry.Add<BattleEnd_Event>(EventIdType::BATTLE_END);
    registry.Add<AfterBattleEvent>(EventIdType::AFTER_BATTLE);
    RegisterBattleWindows(registry);

    using enum Model::NodeClassifyType;
    registry.Add<CondNode_Partlive>(Condition, "whether a part of the unit has health left; 0 is the unit");
    registry.Add<ActionNode_UseSkill>(Action, "one of the unit's skills, if it can use it now");
    registry.Add<ActionNode_Idle>(Action, "nothing");
}

}  // namespace Hotfix
