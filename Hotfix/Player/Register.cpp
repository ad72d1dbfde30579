#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/Windows/UILevelUpComponent.h"
#include "Hotfix/Player/Windows/UIPlayerComponent.h"
#include "Hotfix/Player/Windows/UIPlayerRenameComponent.h"
#include "Hotfix/Player/Windows/UIPlayerSetNameComponent.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix {

void RegisterPlayer(Framework::Registry& registry) {
    registry.Add<Player_MsgHandler>();

    AddWindow<UISettingComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIPlayerComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIPlayerRenameComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIPlayerSetNameComponent>(registry);
    AddWindow<UILevelUpComponent>(registry,
                                  {.opens = Opens::WithBounce, .blackBg = false, .waitsItsTurn = true});
}

}  // namespace Hotfix
