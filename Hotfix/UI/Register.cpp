/*
 * Registers WaitingQueueEvent as the handler of the event CHECK_UI_WAITING_QUEUE.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void RegisterUI(Framework::Registry& registry) {
    registry.Add<WaitingQueueEvent>(EventIdType::CHECK_UI_WAITING_QUEUE);
}

}  // namespace Hotfix
