#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Net/Transports/AService.h"

namespace Model {

enum class NetworkProtocol { KCP, TCP, WebSocket, Http };

// One transport of the host, driven by its frames:
//
//     auto& network = Game::Scene().AddComponent<NetworkComponent>(NetworkProtocol::TCP);
//     const auto channel = network.Create("127.0.0.1:8000");
//     channel->ReadCallback = [](const Packet& message) { … };
//
// The game server's websocket is no part of it: that is NetOuterComponent's.
class NetworkComponent : public Component {
public:
    // Throws std::out_of_range for a protocol that isn't carried here.
    void Awake(NetworkProtocol protocol);
    // Also takes channels at that address. Whoever is handed one sets its callbacks there and then.
    void Awake(NetworkProtocol protocol, std::string address,
               std::function<void(const std::shared_ptr<AChannel>&)> acceptCallBack);

    // None, with a line in the log, when the address is no such transport's.
    std::shared_ptr<AChannel> Create(const std::string& address) const;
    AService& Service() const { return *service; }

    void Update() {
        // Whoever hears of something may dispose this component.
        if (const auto alive = service) alive->Update();
    }
    void Dispose() override;

private:
    std::shared_ptr<AService> service;
};

}  // namespace Model
