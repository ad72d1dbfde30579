#pragma once

#include "Model/Net/Transports/AService.h"

namespace Engine {
class HttpListener;
}

namespace Model {

// Messages over HTTP: a message is the body of a POST request, its reply that of the response. They are
// protocol-buffers messages with the opcode in their first field. Flags aren't transmitted.
//
// On the server, a channel is one request: the first message that is sent on it is the response, and closes
// the channel.
class HService final : public AService {
public:
    // For clients: doesn't listen.
    HService();
    // Also listens at these addresses, separated by semicolons, for requests from this machine.
    explicit HService(const std::string& addresses);
    ~HService() override;

    std::string Address() const;  // the first one at which it listens
    std::shared_ptr<AChannel> ConnectChannel(const std::string& address) override;
    void Update() override;

private:
    class Connection;
    class Request;
    std::vector<std::unique_ptr<Engine::HttpListener>> listeners;
};

}  // namespace Model
