/*
 * Carries messages over HTTP, driven by Update. A client channel queues outgoing bodies, posts one
 * at a time and passes each response body to OnRead. A server channel is made for each POST by the
 * listener's callback, reads the request at once and keeps the reply until something is sent or
 * the client no longer waits. Update polls the listeners first, then advances the channels
 * according to their type.
 */
#include "Model/Net/Transports/HService.h"

#include "Engine/Net/HttpListener.h"
#include "Engine/Net/HttpRequest.h"
#include "Engine/Net/WireReader.h"
#include "Model/Core/IdGenerater.h"
#include "Model/Core/Log.h"
#include "Model/Net/Transports/UrlPrefixes.h"

namespace Model {
namespace {

constexpr std::size_t LargestMessage = 1 << 20;

// The opcode is read from field 1 but also stays in Body. A later occurrence replaces an earlier
// one, and the cast keeps the low 16 bits, so 65537 becomes 1.
Packet Read(const std::string& message) {
    Packet packet{.Body = message};
    for (Engine::WireReader reader(message); reader.Next();) {
        if (reader.Field() == 1) packet.Opcode = static_cast<std::uint16_t>(reader.Number());
    }
    return packet;
}

}  // namespace

// Sends one message at a time, so that replies arrive in the same order.
class HService::Connection final : public AChannel {
public:
    Connection(AService& service, std::string url)
        : AChannel(service, IdGenerater::GenerateId(), ChannelType::Connect), url(std::move(url)) {}

    void Update() {
        if (running && running->IsDone()) {
            // Moved to a local because the read callback may dispose the channel, and Close resets
            // running. The response stays valid until this block ends.
            const auto done = std::move(running);
            if (done->Error().empty()) {
                OnRead(Read(done->Body()));
            } else {
                // A failed request is only logged: the channel stays open and goes on with the
                // next message.
                Log::Error(url + ": " + done->Error());
            }
        }
        if (running || queue.empty() || IsDisposed()) return;
        running = std::make_unique<Engine::HttpRequest>(
            url, std::move(queue.front()),
            std::vector<Engine::HttpRequest::Header>{{"Content-Type", "application/octet-stream"}},
            Engine::HttpLimits{.bodyBytes = LargestMessage});
        queue.pop_front();
    }

protected:
    std::size_t MostBytes() const override { return LargestMessage; }
    void Transmit(const Packet& message) override { queue.push_back(message.Body); }
    void Close() override {
        running = nullptr;
        queue.clear();
    }

private:
    const std::string url;
    std::deque<std::string> queue;
    std::unique_ptr<Engine::HttpRequest> running;
};

class HService::Request final : public AChannel {
public:
    Request(AService& service, Engine::HttpListener::Reply reply)
        : AChannel(service, IdGenerater::GenerateId(), ChannelType::Accept), reply(std::move(reply)) {
        isConnected = true;
    }
    void Start(const std::string& body) {
        // If the callback throws, disposing without a reply gives the client an error. If it
        // returns without sending, the channel stays open for a later answer.
        if (!OnRead(Read(body))) Dispose();
    }
    void Update() {
        if (!reply.IsAwaited()) OnError(ErrorCode::ERR_SocketDisconnected);
    }

protected:
    std::size_t MostBytes() const override { return LargestMessage; }
    void Transmit(const Packet& message) override {
        // Must come before Dispose, whose Close clears the reply.
        reply({200, message.Body, "application/octet-stream"});
        Dispose();
    }
    void Close() override { reply = {}; }  // if there was no response, the client gets an error

private:
    Engine::HttpListener::Reply reply;
};

HService::HService() = default;

HService::HService(const std::string& addresses) {
    for (const std::string& address : UrlPrefixes(addresses)) {
        listeners.push_back(std::make_unique<Engine::HttpListener>(
            address, [this](const Engine::HttpIncoming& request, const Engine::HttpListener::Reply& reply) {
                if (request.method != "POST") return reply({405, "use POST"});
                const auto channel = std::make_shared<Request>(*this, reply);
                // Runs AcceptCallback, which has to set ReadCallback before Start; without one,
                // OnRead ignores the body.
                Accept(channel);
                channel->Start(request.body);
            }));
    }
}

// Clears the service pointer of channels that others still hold, so that they don't refer to a
// destroyed service.
HService::~HService() { Close(); }

std::string HService::Address() const {
    return listeners.empty()
               ? ""
               : "http://127.0.0.1:" + std::to_string(listeners[0]->Port()) + listeners[0]->Path();
}

std::shared_ptr<AChannel> HService::ConnectChannel(const std::string& address) {
    if (!address.starts_with("http://") && !address.starts_with("https://"))
        throw std::runtime_error("'" + address + "' is not an HTTP address");
    const auto channel = std::make_shared<Connection>(*this, address);
    Add(channel);
    return channel;
}

void HService::Update() {
    for (const auto& listener : listeners) listener->Poll();
    std::vector<std::shared_ptr<AChannel>> all;
    // Copied because a callback may remove channels, which would invalidate an iterator into the
    // map. The copies also keep them alive for the IsDisposed check below.
    for (const auto& [id, channel] : channels) all.push_back(channel);
    for (const auto& channel : all) {
        if (channel->IsDisposed()) continue;
        if (channel->Type == ChannelType::Connect) {
            static_cast<Connection&>(*channel).Update();
        } else {
            static_cast<Request&>(*channel).Update();
        }
    }
}

}  // namespace Model
