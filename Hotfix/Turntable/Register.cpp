/*
 * Makes the wheels known to the program: the handler for the server's pushes, the event that
 * watches for new tickets, the red dot of the entrance, and the windows with their options.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Proto/turntable.pb.h"
#include "Hotfix/Turntable/TurntableComponent.h"
#include "Hotfix/Turntable/Windows/UITurnTableEntranceComponent.h"
#include "Hotfix/Turntable/Windows/UITurntableDrawComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

void RegisterTurntable(Framework::Registry& registry) {
    registry.Add<Turntable_MsgHandler>();
    // The event passes the id of what was added, and the handler itself ignores the ids that
    // aren't tickets of a wheel.
    registry.Add<Turntable_TicketEvent>(EventIdType::ITEM_DATA_ADD);
    // Evaluated once. After that, new tickets turn it on, and a visit turns it off.
    registry.Put(RedDotEntry::Of(RedDotDefine::TYPE_TURNTABLE_ENTRANCE, &TurntableHelper::IsCanDrawOne));

    AddWindow<UITurnTableEntranceComponent>(registry);
    AddWindow<UITurntableDrawComponent>(registry, {.covers = Covers::World,
                                                   .blackBg = false,
                                                   .asyncSteps = 3,
                                                   .with = {"UIBottomBackBar", "UITopInformation"}});
    AddWindow<UITurntableLogComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
}

}  // namespace Hotfix
