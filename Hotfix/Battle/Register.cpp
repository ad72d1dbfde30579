#include "Hotfix/Core/Register.h"
#include "Hotfix/Battle/BattleResultComponent.h"

namespace Hotfix {

void RegisterBattle(Registry& registry) { registry.Add<BattleResultComponentAwakeSystem>(); }

}  // namespace Hotfix
