#include "Hotfix/Core/Register.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleQuickSelectComponent.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Proto/heroes.pb.h"

namespace Hotfix {

void RegisterHeroes(Framework::Registry& registry) {
    registry.Add<RoleUpdate_MsgHandler>();

    AddWindow<UISkillTipsComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIRoleQuickSelectComponent>(registry, {.opens = Opens::WithAnimator, .blackBg = false});
}

}  // namespace Hotfix
