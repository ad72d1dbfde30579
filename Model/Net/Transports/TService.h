#pragma once

#include "Model/Net/Transports/AService.h"

namespace Model {

// Messages over TCP, in the format of PacketParser.
class TService final : public AService {
public:
    // For clients: doesn't listen.
    TService();
    // Also accepts channels at this address. Port 0 selects a free one.
    explicit TService(const std::string& address);
    ~TService() override;

    std::string Address() const;  // where it listens
    std::shared_ptr<AChannel> ConnectChannel(const std::string& address) override;
    void Update() override;

private:
    struct Impl;
    class TChannel;
    void Listen();

    std::unique_ptr<Impl> impl;
};

}  // namespace Model
