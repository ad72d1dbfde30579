/*
 * Chooses a transport by protocol, owns its service and passes calls on to it; Awake must have
 * succeeded before Create or Service is used.
 */
#include "Model/Net/Transports/NetworkComponent.h"

#include "Engine/Core/Log.h"
#include "Model/Net/Transports/HService.h"
#include "Model/Net/Transports/KService.h"
#include "Model/Net/Transports/TService.h"

namespace Model {
namespace {

// The address is either missing or one string, which selects the service's constructor.
template <class... Address>
std::unique_ptr<AService> Make(NetworkProtocol protocol, const Address&... address) {
    switch (protocol) {
        case NetworkProtocol::KCP:
            return std::make_unique<KService>(address...);
        case NetworkProtocol::TCP:
            return std::make_unique<TService>(address...);
        case NetworkProtocol::Http:
            return std::make_unique<HService>(address...);
        // Leaves the switch, so it ends in the same exception as an unknown value.
        case NetworkProtocol::WebSocket:
            break;
    }
    throw std::out_of_range("there is no service for network protocol " +
                            std::to_string(static_cast<int>(protocol)));
}

}  // namespace

void NetworkComponent::Awake(NetworkProtocol protocol) { service = Make(protocol); }

void NetworkComponent::Awake(NetworkProtocol protocol, std::string address,
                             std::function<void(const std::shared_ptr<AChannel>&)> acceptCallBack) {
    service = Make(protocol, address);
    // Set before the first Update, in which the KCP and TCP services accept channels.
    service->AcceptCallback = std::move(acceptCallBack);
}

std::shared_ptr<AChannel> NetworkComponent::Create(const std::string& address) const {
    try {
        return service->ConnectChannel(address);
    } catch (...) {
        Engine::LogCaught("Session Create Error");
        return nullptr;
    }
}

void NetworkComponent::Dispose() {
    if (IsDisposed()) return;
    // Releasing the pointer alone might not end the service, because Update still holds it while a
    // callback disposes this component. It is null if Awake threw.
    if (service) service->Close();
    service = nullptr;
    Component::Dispose();
}

}  // namespace Model
