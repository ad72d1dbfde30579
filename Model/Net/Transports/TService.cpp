/*
 * Carries packets over TCP with asynchronous operations. Listen and ConnectChannel create
 * channels; a connected one keeps a read pending and has at most one write running, and their
 * handlers start the next. Update polls for finished operations, so the callbacks run on its
 * thread. Closing a socket cancels its operations, but their handlers are still called later,
 * which is why they check IsDisposed before they go on.
 */
#include "Model/Net/Transports/TService.h"

#include "Model/Net/Transports/NetworkHelper.h"

#include "Model/Core/IdGenerater.h"
#include "Model/Core/Log.h"
#include "Model/Net/Transports/PacketParser.h"

namespace Model {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

// All handlers run inside `poll`, on the calling thread.
struct TService::Impl {
    asio::io_context io;
    std::optional<tcp::acceptor> acceptor;
    // Tells whether an accept is pending. If not, Update starts one.
    bool isListening = false;
};

// Pending operations keep their channel alive until their handlers were called with an error.
class TService::TChannel final : public AChannel, public std::enable_shared_from_this<TChannel> {
public:
    TChannel(AService& service, tcp::socket connection, ChannelType type)
        : AChannel(service, IdGenerater::GenerateId(), type), socket(std::move(connection)) {
        isConnected = type == ChannelType::Accept;
    }

    void Connect(const tcp::endpoint& remote) {
        // shared_from_this needs a shared_ptr that owns the channel, so the constructor can't do
        // this.
        socket.async_connect(remote, [self = shared_from_this()](error_code error) {
            if (self->IsDisposed()) return;
            if (error) return self->OnError(error.value());
            // Must be set before Begin, because StartSend does nothing without it, and packets may
            // have been queued meanwhile.
            self->isConnected = true;
            self->Begin();
        });
    }
    void Begin() {
        error_code ignored;
        socket.set_option(tcp::no_delay(true), ignored);
        StartRecv();
        StartSend();
    }

protected:
    void Transmit(const Packet& message) override {
        outgoing += PacketParser::Framed(message);
        StartSend();
    }
    void Close() override {
        error_code ignored;
        socket.close(ignored);
    }

private:
    void StartRecv() {
        // All reads of a channel share this buffer, so the next one starts only after the handler
        // has used its bytes.
        socket.async_read_some(asio::buffer(received),
                               [self = shared_from_this()](error_code error, std::size_t size) {
                                   if (!self->IsDisposed()) self->OnRecvComplete(error, size);
                               });
    }
    void OnRecvComplete(error_code error, std::size_t size) {
        if (error) {
            return OnError(error == asio::error::eof ? ErrorCode::ERR_SocketDisconnected : error.value());
        }
        parser.Write({received.data(), size});
        // OnRead may dispose the channel, hence the check before each packet. After a wrong size,
        // the start of the next packet can't be found, so the channel ends with an error.
        try {
            while (const auto packet = IsDisposed() ? std::nullopt : parser.Parse()) OnRead(*packet);
        } catch (const std::length_error& problem) {
            Log::Error(problem);
            return OnError(ErrorCode::ERR_PacketParserError);
        }
        if (!IsDisposed()) StartRecv();
    }

    void StartSend() {
        // Only one async_write may run on a socket at a time, and its buffer must not change
        // meanwhile. So new packets gather in `outgoing` while `sending` is written, and the swap
        // then takes them all together. An empty `sending` means that no write is running.
        if (!isConnected || !sending.empty() || outgoing.empty()) return;
        std::swap(sending, outgoing);
        asio::async_write(socket, asio::buffer(sending),
                          [self = shared_from_this()](error_code error, std::size_t) {
                              self->sending.clear();
                              if (self->IsDisposed()) return;
                              if (error) return self->OnError(error.value());
                              self->StartSend();
                          });
    }

    tcp::socket socket;
    std::array<char, 8192> received;
    PacketParser parser;
    std::string outgoing, sending;
};

TService::TService() : impl(std::make_unique<Impl>()) {}

TService::TService(const std::string& address) : TService() {
    impl->acceptor.emplace(impl->io, NetworkHelper::ToIPEndPoint<tcp::endpoint>(address));
    Listen();
}

TService::~TService() {
    Close();
    // Ends the pending accept with operation_aborted, on which its handler doesn't listen again.
    if (impl->acceptor) impl->acceptor->close();
    impl->io.poll();  // calls the handlers of cancelled operations, which own their channels
}

std::string TService::Address() const {
    return impl->acceptor ? NetworkHelper::ToText(impl->acceptor->local_endpoint()) : "";
}

void TService::Listen() {
    impl->isListening = true;
    impl->acceptor->async_accept([this](error_code error, tcp::socket socket) {
        impl->isListening = false;
        if (error == asio::error::operation_aborted) return;
        // The system may be short of resources: try again in the next frame.
        if (error) return Log::Error("accept error " + error.message());
        // Above the limit, the new socket is destroyed when the handler returns, which closes the
        // connection. Listening goes on.
        if (channels.size() < MostAccepted) {
            const auto channel = std::make_shared<TChannel>(*this, std::move(socket), ChannelType::Accept);
            // Comes before Begin, so that the channel's callbacks can be set before data is read.
            Accept(channel);
            if (!channel->IsDisposed()) channel->Begin();
        }
        Listen();
    });
}

std::shared_ptr<AChannel> TService::ConnectChannel(const std::string& address) {
    // Throws for an invalid address before any channel exists.
    const auto remote = NetworkHelper::ToIPEndPoint<tcp::endpoint>(address);
    const auto channel = std::make_shared<TChannel>(*this, tcp::socket(impl->io), ChannelType::Connect);
    Add(channel);
    channel->Connect(remote);
    return channel;
}

void TService::Update() {
    if (impl->acceptor && !impl->isListening) Listen();
    // Once poll_one has run out of work, the io_context is stopped and would run no more handlers
    // without this.
    impl->io.restart();
    // Limited, so that a peer that never pauses can't block the main loop.
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(10);
    // The time is checked after each handler, so at least one runs if it is ready. The rest wait
    // for the next Update.
    while (impl->io.poll_one() > 0 && std::chrono::steady_clock::now() < end) {
    }
}

}  // namespace Model
