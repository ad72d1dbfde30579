/*
 * Ties the spinner and the reconnect window to their UI types, and the events that create or
 * remove them to their event ids, so that both can be found by id.
 */
#include "Model/Core/Register.h"
#include "Model/Core/EventIdType.h"
#include "Model/Net/ConnectionWindows.h"
#include "Model/Net/WChannel.h"
#include "Model/Net/WebRequestAsync.h"
#include "Model/UI/UIComponent.h"

namespace Model {

void RegisterNet(Registry& registry) {
    registry.Put(UIFactory::Of<UIConnectingComponent>(UIType::UIConnecting));
    registry.Add<ConnectingBegin_Event>(EventIdType::ConnectingBegin);
    registry.Add<ConnectingEnd_Event>(EventIdType::ConnectingEnd);
    registry.Put(UIFactory::Of<UIReconnectComponent>(UIType::UIReconnect));
    registry.Add<ShowReconnectEvent>(EventIdType::ShowReconnect);
}

}  // namespace Model
