#pragma once

#include <functional>
#include <map>
#include <memory>

#include "Model/Net/Transports/Packet.h"

// Base classes of the message transports. A service has the channels of one transport; a channel is a
// connection to one peer. Main thread only. No call blocks: all work is done in `Update`.
//
// This folder is for tools and servers on the host layer, and for game servers with other protocols. The game
// itself only uses the websocket of Model/Net/WChannel.h.
namespace Model {

struct ErrorCode {
    static constexpr int ERR_Success = 0;
    static constexpr int ERR_PacketParserError = 200005;
    static constexpr int ERR_SocketDisconnected = 202002;
    static constexpr int ERR_KcpConnectFail = 202005;
    static constexpr int ERR_KcpTimeout = 202006;
};

// Which side has opened the channel.
enum class ChannelType { Connect, Accept };

class AService;

class AChannel {
public:
    AChannel(AService& service, std::int64_t id, ChannelType type) : Id(id), Type(type), service(&service) {}
    virtual ~AChannel() = default;
    AChannel(const AChannel&) = delete;

    const std::int64_t Id;
    const ChannelType Type;
    bool IsConnected() const { return isConnected; }
    bool IsDisposed() const { return !service; }

    std::function<void(const Packet& message)> ReadCallback;
    // Called when the channel has failed and is disposed, with an ErrorCode or a system error.
    std::function<void(int error)> ErrorCallback;

    // Queues the message until the channel is connected. Throws std::logic_error if the channel is disposed,
    // and std::length_error if the message is too large for the transport.
    void Send(const Packet& message);
    // Closes the channel and removes it from its service. No callbacks are called afterwards.
    void Dispose();

protected:
    friend class AService;
    virtual std::size_t MostBytes() const { return Packet::MaxSize; }
    virtual void Transmit(const Packet& message) = 0;
    virtual void Close() = 0;
    // Calls ReadCallback. If it throws, logs that and returns false; the next message is read all the same.
    bool OnRead(const Packet& message);
    void OnError(int error);

    bool isConnected = false;

private:
    AService* service;  // null once the channel is disposed
};

class AService {
public:
    virtual ~AService() = default;
    AService() = default;
    AService(const AService&) = delete;

    // Called with each channel that a peer has opened.
    std::function<void(const std::shared_ptr<AChannel>&)> AcceptCallback;

    // Starts to connect. Throws std::runtime_error if the address is invalid for this transport.
    virtual std::shared_ptr<AChannel> ConnectChannel(const std::string& address) = 0;
    std::shared_ptr<AChannel> GetChannel(std::int64_t id) const {
        const auto found = channels.find(id);
        return found == channels.end() ? nullptr : found->second;
    }
    std::size_t Count() const { return channels.size(); }
    void Remove(std::int64_t id);
    // Closes all channels and accepts no more. Can be called by callbacks, and before releasing the service.
    void Close();
    // Must be called every frame.
    virtual void Update() = 0;

protected:
    static constexpr std::size_t MostAccepted = 1000;  // further peers are ignored

    void Add(const std::shared_ptr<AChannel>& channel) { channels[channel->Id] = channel; }
    void Accept(const std::shared_ptr<AChannel>& channel);

    std::map<std::int64_t, std::shared_ptr<AChannel>> channels;

private:
    bool isClosed = false;
};

}  // namespace Model
