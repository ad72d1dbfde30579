#pragma once

#include <functional>
#include <map>
#include <memory>

#include "Model/Net/Transports/Packet.h"

// What all transports that carry messages have in common: a service has the channels of one transport, and a
// channel leads to one peer. All of it belongs to the main thread and goes on in `Update`; no call blocks.
//
// This folder is for tools and servers that are built on the host layer, and for game servers that are
// reached otherwise than today: the game itself speaks over the websocket of Model/Net/WChannel.h alone.
namespace Model {

struct ErrorCode {
    static constexpr int ERR_Success = 0;
    static constexpr int ERR_PacketParserError = 200005;
    static constexpr int ERR_SocketDisconnected = 202002;
    static constexpr int ERR_KcpConnectFail = 202005;
    static constexpr int ERR_KcpTimeout = 202006;
};

// Who began it.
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
    // Why it has ended: an ErrorCode, or the system's number. It is disposed already.
    std::function<void(int error)> ErrorCallback;

    // Waits until it is connected. Throws std::logic_error once it is disposed, and std::length_error for a
    // message that the transport can't carry.
    void Send(const Packet& message);
    // Leaves its service. Nothing comes of it any more.
    void Dispose();

protected:
    friend class AService;
    virtual std::size_t MostBytes() const { return Packet::MaxSize; }
    virtual void Transmit(const Packet& message) = 0;
    virtual void Close() = 0;
    // False when its reader failed, which is logged: the next message comes all the same.
    bool OnRead(const Packet& message);
    void OnError(int error);

    bool isConnected = false;

private:
    AService* service;  // none once it is disposed
};

class AService {
public:
    virtual ~AService() = default;
    AService() = default;
    AService(const AService&) = delete;

    // Gets each channel that a peer has begun.
    std::function<void(const std::shared_ptr<AChannel>&)> AcceptCallback;

    // Begins to connect. Throws std::runtime_error for an address that the transport doesn't know.
    virtual std::shared_ptr<AChannel> ConnectChannel(const std::string& address) = 0;
    std::shared_ptr<AChannel> GetChannel(std::int64_t id) const {
        const auto found = channels.find(id);
        return found == channels.end() ? nullptr : found->second;
    }
    std::size_t Count() const { return channels.size(); }
    void Remove(std::int64_t id);
    // Ends all channels and takes no more: for whoever lets go of it, be it in one of its callbacks.
    void Close();
    // Once a frame.
    virtual void Update() = 0;

protected:
    static constexpr std::size_t MostAccepted = 1000;  // more peers find nobody

    void Add(const std::shared_ptr<AChannel>& channel) { channels[channel->Id] = channel; }
    void Accept(const std::shared_ptr<AChannel>& channel);

    std::map<std::int64_t, std::shared_ptr<AChannel>> channels;

private:
    bool isClosed = false;
};

}  // namespace Model
