#include "Hotfix/Core/Register.h"

#include "Hotfix/GM/Windows/UIGMComponent.h"
#include "Model/Core/Define.h"

namespace Hotfix {

// Tables and servers can name any window: one that isn't there can't be opened.
void RegisterGM(Framework::Registry& registry) {
    if (Model::Define::IsDebug()) AddWindow<UIGMComponent>(registry);
}

}  // namespace Hotfix
