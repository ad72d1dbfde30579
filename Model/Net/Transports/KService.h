#pragma once

#include "Model/Net/Transports/AService.h"

namespace Model {

// Messages over UDP by the KCP protocol. Before it, two peers exchange the ids of their channels, and at the
// end one tells the other; all numbers have 32 bits, the lowest byte first:
//
//     SYN 1, requester's id                     again every 200 ms, for 5 seconds
//     ACK 2, requester's id, responder's id
//     FIN 3, sender's id, receiver's id         four times, as nobody answers it
//     anything else: KCP segments, whose conversation is the receiver's id
//
// What comes from another address than the channel's peer is ignored. A channel that gets no message for 40
// seconds has ended.
class KService final : public AService {
public:
    // With an address it also takes channels there; a port of 0 finds a free one.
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
