#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Net/Transports/AService.h"

namespace Model {

enum class NetworkProtocol { KCP, TCP, WebSocket, Http };

// A transport that is updated every frame:
//
//     auto& network = Game::Scene().AddComponent<NetworkComponent>(NetworkProtocol::TCP);
//     const auto channel = network.Create("127.0.0.1:8000");
//     channel->ReadCallback = [](const Packet& message) { … };
//
// For the game server's websocket, see NetOuterComponent.
class NetworkComponent : public Component {
public:
    // Throws std::out_of_range for NetworkProtocol::WebSocket.
    void Awake(NetworkProtocol protocol);
    // Also accepts channels at that address. `acceptCallBack` must set the callbacks of a channel
    // immediately.
    void Awake(NetworkProtocol protocol, std::string address,
               std::function<void(const std::shared_ptr<AChannel>&)> acceptCallBack);

    // Logs an error and returns null if the address is invalid for this transport.
    std::shared_ptr<AChannel> Create(const std::string& address) const;
    AService& Service() const { return *service; }

    void Update() {
        // Keep the service alive: its callbacks may dispose this component.
        if (const auto alive = service) alive->Update();
    }
    void Dispose() override;

private:
    std::shared_ptr<AService> service;
};

}  // namespace Model
