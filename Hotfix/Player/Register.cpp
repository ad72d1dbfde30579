/*
 * Registers the handler of player updates and the level-up window, which is queued and opens with
 * a bounce over no black background.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/Windows/UILevelUpComponent.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix {

void RegisterPlayer(Framework::Registry& registry) {
    registry.Add<Player_MsgHandler>();

    AddWindow<UILevelUpComponent>(registry, {.opens = Opens::WithBounce, .blackBg = false, .queued = true});
}

}  // namespace Hotfix
