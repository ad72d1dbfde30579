#include "Hotfix/Core/Register.h"
#include "Hotfix/Net/MessageDispatherComponent.h"

namespace Hotfix {

void RegisterNet(Registry& registry) { registry.Add<MessageDispatherComponentAwakeSystem>(); }

}  // namespace Hotfix
