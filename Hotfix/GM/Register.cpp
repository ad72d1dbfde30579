#include "Hotfix/Core/Register.h"

#include "Hotfix/GM/Windows/UIGMComponent.h"
#include "Model/Core/Define.h"

namespace Hotfix {

// Release builds don't register it: tables and servers can open any window by name.
void RegisterGM(Framework::Registry& registry) {
    if (Model::Define::IsDebug()) AddWindow<UIGMComponent>(registry);
}

}  // namespace Hotfix
