#pragma once

#include "Model/Net/Transports/AService.h"

namespace Model {

// Messages over UDP, with the KCP protocol. First, two peers exchange the ids of their channels; at the end,
// one notifies the other. All numbers are 32-bit and little-endian:
//
//    SYN 1, requester's id                     repeated every 200 ms, for up to 5 seconds
//    ACK 2, requester's id, responder's id
//    FIN 3, sender's id, receiver's id         sent four times, because it isn't acknowledged
//    anything else: KCP segments, whose conversation is the receiver's id
//
// Datagrams that don't come from the channel's peer are ignored. A channel times out after 40 seconds without
// a message.
class KService final : public AService {
public:
    // Binds to this address. Port 0 selects a free one.
    explicit KService(const std::string& address = "0.0.0.0:0");
    ~KService() override;

    std::string Address() const;  // where it listens
    std::shared_ptr<AChannel> ConnectChannel(const std::string& address) override;
    void Update() override;

private:
    struct Socket;
    class KChannel;
    struct Handshake;

    void Recv();
    void HandleAccept(std::uint32_t requester);
    KChannel* Find(std::uint32_t id) const;

    std::unique_ptr<Socket> socket;
    std::uint32_t IdGenerater = 1000;  // of the last accepted channel
};

}  // namespace Model
