/*
 * Runs many reliable channels over one UDP socket. Update first takes in the waiting datagrams,
 * then updates the channels: one without a connection repeats its SYN, a connected one lets its
 * KCP send. Recv looks at a datagram's first number: 1 to 3 belong to the start or end of a
 * connection, anything else is the id of one of our channels, which is why ids start at 1000.
 * Channels use the service's socket by reference, so it must outlive their use of it.
 */
#include "Model/Net/Transports/KService.h"

#include "Model/Net/Transports/NetworkHelper.h"

#include "Engine/Core/Log.h"
#include "Model/Core/Log.h"
#include "Model/Core/RandomHelper.h"
#include "Model/Core/TimeHelper.h"
#include "Model/Net/Transports/KCP.h"

namespace Model {
namespace {

using boost::asio::ip::udp;

constexpr std::uint32_t SYN = 1, ACK = 2, FIN = 3;
constexpr std::uint32_t SynInterval = 200, ConnectTimeout = 5000, ReceiveTimeout = 40'000;
constexpr std::size_t LargestMessage = 65'535;

// Cut to 32 bits, the time wraps, but unsigned differences between two times stay right.
std::uint32_t Now() { return static_cast<std::uint32_t>(TimeHelper::ClientNow()); }

// The caller must make sure that 4 bytes are there. E8 03 00 00 gives 1000.
std::uint32_t NumberAt(std::string_view bytes, std::size_t place) {
    std::uint32_t number = 0;
    for (std::size_t i = 4; i-- > 0;) number = number << 8 | static_cast<std::uint8_t>(bytes[place + i]);
    return number;
}

}  // namespace

struct KService::Socket {
    boost::asio::io_context io;
    udp::socket socket{io};
    udp::endpoint sender;  // of the current datagram

    void Send(std::string_view datagram, const udp::endpoint& to) {
        boost::system::error_code ignored;  // any datagram may get lost
        socket.send_to(boost::asio::buffer(datagram), to, 0, ignored);
    }
    void Send(std::initializer_list<std::uint32_t> numbers, const udp::endpoint& to) {
        std::string datagram;
        for (const std::uint32_t number : numbers) {
            for (int shift = 0; shift < 32; shift += 8) datagram += static_cast<char>(number >> shift & 0xff);
        }
        Send(datagram, to);
    }
};

class KService::KChannel final : public AChannel {
public:
    KChannel(KService& service, std::uint32_t id, udp::endpoint remote, ChannelType type)
        : AChannel(service, id, type), socket(*service.socket), Conn(id), remote(std::move(remote)) {}

    bool IsWith(const udp::endpoint& peer, std::uint32_t id) const {
        return remote == peer && RemoteConn == id;
    }
    const udp::endpoint& Remote() const { return remote; }

    void Connect(std::uint32_t peerId) {
        // The peer answers each SYN, and a repeated ACK must not replace the KCP and its state.
        if (isConnected) return;
        RemoteConn = peerId;
        isConnected = true;
        lastRecvTime = Now();
        // Each segment has the id of the peer's channel, by which the peer finds it.
        kcp.emplace(peerId, [this](std::string_view datagram) { socket.Send(datagram, remote); });
        // These go in before any later message, so the order is kept across the connection.
        for (const std::string& message : std::exchange(sendBuffer, {})) kcp->Send(message);
    }
    void SendAck() { socket.Send({ACK, RemoteConn, Conn}, remote); }

    void Update(std::uint32_t now) {
        // Until the connection, this is the age of the attempt, because lastRecvTime starts at
        // creation. Connect renews it, and then only complete messages do, not bare
        // acknowledgements.
        const std::uint32_t silence = now - lastRecvTime;
        if (!isConnected) {
            if (silence > ConnectTimeout) return OnError(ErrorCode::ERR_KcpConnectFail);
            if (hasSentSyn && now - synTime < SynInterval) return;
            hasSentSyn = true;
            synTime = now;
            return socket.Send({SYN, Conn}, remote);
        }
        if (silence > ReceiveTimeout) return OnError(ErrorCode::ERR_KcpTimeout);
        kcp->Update(now);
    }

    void HandleRecv(std::string_view datagram) {
        if (!isConnected) return;  // its SYN isn't acknowledged yet
        kcp->Input(datagram);
        // OnRead may dispose the channel, so that is checked before each message.
        while (!IsDisposed()) {
            const auto message = kcp->Recv();
            if (!message) return;
            // KCP could carry 255 * 446 = 113,730 bytes, more than the limit here. FromBytes
            // refuses fewer than 3.
            const auto packet = message->size() > LargestMessage ? std::nullopt : Packet::FromBytes(*message);
            if (!packet) return OnError(ErrorCode::ERR_PacketParserError);
            lastRecvTime = Now();
            OnRead(*packet);
        }
    }
    void HandleDisconnect() { OnError(ErrorCode::ERR_SocketDisconnected); }

protected:
    std::size_t MostBytes() const override { return LargestMessage; }
    void Transmit(const Packet& message) override {
        if (isConnected) {
            kcp->Send(message.ToBytes());
        } else {
            sendBuffer.push_back(message.ToBytes());
        }
    }
    void Close() override {
        // Before the connection, the peer's id is unknown, so a FIN couldn't name its channel.
        if (!isConnected) return;
        for (int i = 0; i < 4; ++i) socket.Send({FIN, Conn, RemoteConn}, remote);
    }

private:
    Socket& socket;
    const std::uint32_t Conn;
    std::uint32_t RemoteConn = 0;
    const udp::endpoint remote;
    std::optional<KCP> kcp;
    std::vector<std::string> sendBuffer;  // messages from before the connection
    std::uint32_t lastRecvTime = Now(), synTime = 0;
    bool hasSentSyn = false;
};

KService::KService(const std::string& address) : socket(std::make_unique<Socket>()) {
    const auto end = NetworkHelper::ToIPEndPoint<udp::endpoint>(address);
    socket->socket.open(end.protocol());
    socket->socket.bind(end);
    // Recv reads until nothing is left, and a blocking socket would halt the main loop there.
    socket->socket.non_blocking(true);
}

// Must run while the socket exists, because closing a channel sends its FIN through it. The base's
// destructor would be too late.
KService::~KService() { Close(); }

std::string KService::Address() const { return NetworkHelper::ToText(socket->socket.local_endpoint()); }

KService::KChannel* KService::Find(std::uint32_t id) const {
    return static_cast<KChannel*>(GetChannel(id).get());
}

std::shared_ptr<AChannel> KService::ConnectChannel(const std::string& address) {
    const auto end = NetworkHelper::ToIPEndPoint<udp::endpoint>(address);
    std::uint32_t id = 0;
    do {
        id = static_cast<std::uint32_t>(RandomHelper::RandomNumber(1000, INT32_MAX));
    } while (GetChannel(id));
    const auto channel = std::make_shared<KChannel>(*this, id, end, ChannelType::Connect);
    Add(channel);
    channel->Update(Now());
    return channel;
}

void KService::Update() {
    // Must come before the time is read. If lastRecvTime were later than `now`, the unsigned
    // silence would be huge and the channel would time out.
    Recv();
    // Iterate over a copy: callbacks may dispose channels.
    const auto now = Now();
    std::vector<std::shared_ptr<AChannel>> all;
    for (const auto& [id, channel] : channels) all.push_back(channel);
    for (const auto& channel : all) {
        if (!channel->IsDisposed()) static_cast<KChannel&>(*channel).Update(now);
    }
}

void KService::Recv() {
    std::array<char, 8192> cache;
    // Limited, so that a flood of datagrams can't block the main loop.
    for (int i = 0; i < 10'000; ++i) {
        boost::system::error_code error;
        const std::size_t size =
            socket->socket.receive_from(boost::asio::buffer(cache), socket->sender, 0, error);
        if (error == boost::asio::error::would_block) return;
        // An earlier datagram couldn't be delivered: that channel will time out.
        if (error || size < 4) continue;
        const std::string_view datagram(cache.data(), size);
        const std::uint32_t first = NumberAt(datagram, 0);
        if (first == SYN) {
            if (size == 8) HandleAccept(NumberAt(datagram, 4));
        } else if (first == ACK || first == FIN) {
            if (size != 12) continue;
            const std::uint32_t second = NumberAt(datagram, 4), third = NumberAt(datagram, 8);
            // An ACK has the receiver's id in second place, a FIN in third.
            const auto channel = GetChannel(first == ACK ? second : third);
            auto* const ours = static_cast<KChannel*>(channel.get());
            if (!ours || ours->Remote() != socket->sender) continue;
            if (first == ACK) {
                // An accepted channel is connected from its creation, so it needs no ACK.
                if (ours->Type == ChannelType::Connect) ours->Connect(third);
            } else if (ours->IsWith(socket->sender, second)) {
                ours->HandleDisconnect();
            }
        } else if (const auto channel = GetChannel(first)) {
            // Finding the channel by this id is the check of the conversation that KCP::Read
            // leaves to its caller. The datagram is passed on whole, with the id in front.
            auto& ours = static_cast<KChannel&>(*channel);
            if (ours.Remote() == socket->sender) ours.HandleRecv(datagram);
        }
    }
}

void KService::HandleAccept(std::uint32_t requester) {
    // Without a callback, the service accepts no channels.
    if (!AcceptCallback) return;
    // A repeated SYN may mean that our ACK got lost. It is answered again with the same ids,
    // instead of creating a second channel.
    for (const auto& [id, channel] : channels) {
        auto& known = static_cast<KChannel&>(*channel);
        if (known.Type == ChannelType::Accept && known.IsWith(socket->sender, requester))
            return known.SendAck();
    }
    // The requester gets no answer, so it repeats its SYN until a place is free or it times out.
    if (channels.size() >= MostAccepted) return;
    do {
        // The first id is 1001. After an overflow, the loop skips 0 to 999, and it passes over ids
        // in use.
        ++IdGenerater;
    } while (IdGenerater < 1000 || GetChannel(IdGenerater));
    const auto channel = std::make_shared<KChannel>(*this, IdGenerater, socket->sender, ChannelType::Accept);
    // Comes before SendAck, which writes the peer's id that is set here.
    channel->Connect(requester);
    channel->SendAck();
    Accept(channel);
}

}  // namespace Model
