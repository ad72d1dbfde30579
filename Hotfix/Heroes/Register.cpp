#include "Hotfix/Core/Register.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Proto/heroes.pb.h"

namespace Hotfix {

void RegisterHeroes(Framework::Registry& registry) { registry.Add<RoleUpdate_MsgHandler>(); }

}  // namespace Hotfix
