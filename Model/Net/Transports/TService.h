#pragma once

#include "Model/Net/Transports/AService.h"

namespace Model {

// Messages over TCP, each behind its size (PacketParser).
class TService final : public AService {
public:
    // Only connects.
    TService();
    // Also takes channels at this address; a port of 0 finds a free one.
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
