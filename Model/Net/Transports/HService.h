#pragma once

#include "Model/Net/Transports/AService.h"

namespace Engine {
class HttpListener;
}

namespace Model {

// Messages over HTTP: each is the body of a POST, and its answer that of the response. They are
// protocol-buffers messages, whose first field has the opcode; flags don't travel.
//
// A channel that a client has begun is one request: the first message that is sent on it answers, and ends
// it.
class HService final : public AService {
public:
    // Only connects, to "http://…" addresses.
    HService();
    // Also takes requests at these addresses, divided by semicolons, from this machine.
    explicit HService(const std::string& addresses);
    ~HService() override;

    std::string Address() const;  // the first one where it listens
    std::shared_ptr<AChannel> ConnectChannel(const std::string& address) override;
    void Update() override;

private:
    class Poster;
    class Request;
    std::vector<std::unique_ptr<Engine::HttpListener>> listeners;
};

}  // namespace Model
