#include "Engine/Net/Line.h"

#include <curl/curl.h>
#include <netinet/tcp.h>

#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>

#include "Engine/Net/Lookup.h"
#include "Engine/Net/WebSocket.h"

// Everything that Beast does with websockets is compiled here, once: for a single kind of stream, and for
// both ends.
namespace Engine::Net {
namespace {

namespace beast = boost::beast;
namespace ssl = asio::ssl;
namespace websocket = beast::websocket;
using namespace std::chrono_literals;

constexpr auto openingTime = 30s, closingTime = 1s, silentTime = 20s, forever = std::chrono::seconds::max();

// A connection with TLS or without.
class Transport {
public:
    explicit Transport(tcp::socket socket) : socket(std::move(socket)) {}

    asio::awaitable<void> Secure(std::string host) {
        context.emplace(ssl::context::tls_client);
        context->set_default_verify_paths();
        context->set_verify_mode(ssl::verify_peer);
        auto& secured = tls.emplace(socket, *context);
        secured.set_verify_callback(ssl::host_name_verification(host));
        SSL_set_tlsext_host_name(secured.native_handle(), host.c_str());
        co_await secured.async_handshake(ssl::stream_base::client, asio::use_awaitable);
    }

    // What a websocket wants of the stream below it.
    using executor_type = tcp::socket::executor_type;
    using next_layer_type = tcp::socket;
    executor_type get_executor() { return socket.get_executor(); }
    tcp::socket& next_layer() { return socket; }
    const tcp::socket& next_layer() const { return socket; }
    // Handlers and buffers come in dozens of types; below here there is one of each.
    template <class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        asio::mutable_buffer room;
        for (const asio::mutable_buffer buffer : beast::buffers_range_ref(buffers)) {
            if (room.size() == 0) room = buffer;
        }
        Read(room, Single(std::forward<Handler>(handler)));
    }
    template <class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        outgoing.resize(std::min<std::size_t>(beast::buffer_bytes(buffers), 1 << 16));
        asio::buffer_copy(asio::buffer(outgoing), buffers);
        Write(Single(std::forward<Handler>(handler)));
    }

    // The line that this belongs to. It lives at least until whatever goes on down here is over.
    std::weak_ptr<Line> line;

private:
    using Done = std::function<void(error_code, std::size_t)>;

    template <class Handler>
    Done Single(Handler&& handler) {
        return [alive = line.lock(),
                held = std::make_shared<std::decay_t<Handler>>(std::forward<Handler>(handler))](
                   error_code error, std::size_t count) { std::move (*held)(error, count); };
    }
    void Read(asio::mutable_buffer room, Done done) {
        tls ? tls->async_read_some(room, std::move(done)) : socket.async_read_some(room, std::move(done));
    }
    void Write(Done done) {
        const auto bytes = asio::buffer(outgoing);
        tls ? tls->async_write_some(bytes, std::move(done)) : socket.async_write_some(bytes, std::move(done));
    }

    tcp::socket socket;
    std::vector<char> outgoing;
    std::optional<ssl::context> context;
    std::optional<ssl::stream<tcp::socket&>> tls;
};

// How a websocket ends the stream below it. TLS needs no farewell of its own after the websocket's.
[[maybe_unused]] void teardown(beast::role_type role, Transport& transport, error_code& error) {
    websocket::teardown(role, transport.next_layer(), error);
}
template <class Handler>
void async_teardown(beast::role_type role, Transport& transport, Handler&& handler) {
    websocket::async_teardown(
        role, transport.next_layer(),
        [alive = transport.line.lock(), held = std::decay_t<Handler>(std::forward<Handler>(handler))](
            error_code error) mutable { std::move(held)(error); });
}

struct Address {
    explicit Address(const std::string& text) : url(curl_url(), curl_url_cleanup) {
        const CURLUcode error =
            curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME);
        const std::string scheme = error ? "" : Part(CURLUPART_SCHEME);
        if (scheme != "ws" && scheme != "wss") throw std::runtime_error("'" + text + "' is no ws address");
        secure = scheme == "wss";
        host = Part(CURLUPART_HOST);
        name = host.starts_with('[') ? host.substr(1, host.size() - 2) : host;
        port = Part(CURLUPART_PORT);
        if (port.empty()) port = secure ? "443" : "80";
        target = Part(CURLUPART_PATH);
        if (const std::string query = Part(CURLUPART_QUERY); !query.empty()) target += "?" + query;
    }

    bool secure;
    std::string host;  // as the server hears it: an address with colons stands in brackets
    std::string name;  // as it is looked up, and as a certificate has it
    std::string port, target;

private:
    std::string Part(CURLUPart part) const {
        char* text = nullptr;
        if (curl_url_get(url.get(), part, &text, 0) != CURLUE_OK) return "";
        const std::unique_ptr<char, void (*)(void*)> owner(text, curl_free);
        return text;
    }

    std::unique_ptr<CURLU, void (*)(CURLU*)> url;
};

class BeastLine final : public Line, public std::enable_shared_from_this<BeastLine> {
public:
    BeastLine(tcp::socket socket, Events events)
        : stream(std::move(socket)),
          lookup(stream.get_executor()),
          limit(stream.get_executor()),
          events(std::move(events)) {
        stream.binary(true);
        stream.auto_fragment(false);  // one frame a message, and nothing comes in between
        stream.read_message_max(WebSocket::LargestMessage);
    }

    // Without an address it is the server's end.
    void Start(std::optional<std::string> address);
    void Send(Item item, std::string bytes) override;

private:
    enum class State { Opening, Open, Over };
    struct Queued {
        Item item;
        std::string bytes;
    };

    void SetOptions();
    static asio::awaitable<void> Open(std::shared_ptr<BeastLine> self, std::optional<std::string> address);
    asio::awaitable<void> Connect(std::optional<std::string> address);
    void Control(websocket::frame_type kind, std::string_view payload);
    void Read();
    void Receive(error_code failure);
    void Begin();
    void Finish(error_code failure);

    // Keeps this line alive and ends it after that time, in place of what was set before.
    void LiveFor(std::chrono::seconds time);
    void End(std::string why);

    // Ending may have come between two steps.
    void GoOn() const {
        if (state == State::Over) throw boost::system::system_error(asio::error::operation_aborted);
    }
    tcp::socket& Socket() { return stream.next_layer().next_layer(); }
    // For what the websocket calls when it is done. When goodbyes cross, Beast's reading and its closing may
    // wait for each other for ever: they must not keep alive what they are a part of.
    template <class Step>
    auto Then(Step step) {
        return [line = weak_from_this(), step](error_code failure, std::size_t = 0) {
            if (const auto self = line.lock()) ((*self).*step)(failure);
        };
    }

    State state = State::Opening;
    websocket::stream<Transport> stream;
    Lookup lookup;
    asio::steady_timer limit;
    Events events;
    beast::flat_buffer received;
    std::deque<Queued> queue;  // the first one is on its way
    error_code sendError;
    bool saidGoodbye = false;
    std::string problem;
};

void BeastLine::Start(std::optional<std::string> address) {
    stream.next_layer().line = weak_from_this();
    LiveFor(openingTime);
    asio::co_spawn(stream.get_executor(), Open(shared_from_this(), std::move(address)), asio::detached);
}

asio::awaitable<void> BeastLine::Open(std::shared_ptr<BeastLine> self, std::optional<std::string> address) {
    try {
        co_await self->Connect(std::move(address));
    } catch (const std::exception& e) {
        self->End(e.what());
        co_return;
    }
    self->state = State::Open;
    self->LiveFor(forever);
    self->stream.control_callback(
        [line = self.get()](websocket::frame_type kind, beast::string_view payload) {
            line->Control(kind, {payload.data(), payload.size()});
        });
    if (self->events.opened) self->events.opened();
    self->Read();
}

void BeastLine::SetOptions() {
    Socket().set_option(tcp::no_delay(true));
    // The system's own patience with a network that is gone is a quarter of an hour.
    const unsigned int limit = std::chrono::milliseconds(silentTime).count();
    setsockopt(Socket().native_handle(), IPPROTO_TCP, TCP_USER_TIMEOUT, &limit, sizeof(limit));
}

asio::awaitable<void> BeastLine::Connect(std::optional<std::string> text) {
    if (!text) {
        SetOptions();
        beast::flat_buffer buffer;
        websocket::request_type request;
        co_await beast::http::async_read(stream.next_layer(), buffer, request, asio::use_awaitable);
        // Browsers let any page talk to the player's machine, and tell which one it is.
        if (request.count(beast::http::field::origin) > 0) throw std::runtime_error("a web page called");
        co_await stream.async_accept(request, asio::use_awaitable);
    } else {
        const Address address(*text);
        const auto ends = co_await lookup.Find(address.name, address.port);
        GoOn();
        co_await asio::async_connect(Socket(), ends, asio::use_awaitable);
        GoOn();
        SetOptions();
        if (address.secure) co_await stream.next_layer().Secure(address.name);
        GoOn();
        const std::string host = address.host + ":" + address.port;
        co_await stream.async_handshake(host, address.target, asio::use_awaitable);
    }
    GoOn();
}

void BeastLine::Control(websocket::frame_type kind, std::string_view payload) {
    if (state == State::Over) return;
    if (kind == websocket::frame_type::close) return saidGoodbye ? End("") : LiveFor(closingTime);
    const auto& event = kind == websocket::frame_type::ping ? events.ping : events.pong;
    if (event) event(payload);
}

void BeastLine::Read() {
    if (state == State::Open) stream.async_read(received, Then(&BeastLine::Receive));
}

void BeastLine::Receive(error_code failure) {
    if (failure) {
        // The first to meet a failure learns its reason, and that may have been the sending side.
        if (failure == asio::error::operation_aborted && sendError) failure = sendError;
        return End(failure == websocket::error::closed ? "" : failure.message());
    }
    if (state == State::Over) return;
    const auto bytes = received.data();
    if (events.message) events.message({static_cast<const char*>(bytes.data()), bytes.size()});
    received.consume(received.size());
    Read();
}

void BeastLine::Send(Item item, std::string bytes) {
    if (state == State::Opening && (item == Item::Close || item == Item::Cut)) return End("");
    if (state != State::Open || sendError) return;
    if (item == Item::Close) LiveFor(closingTime);
    queue.push_back({item, std::move(bytes)});
    if (queue.size() == 1) Begin();
}

void BeastLine::Begin() {
    const auto bytes = asio::buffer(queue.front().bytes);
    const auto done = Then(&BeastLine::Finish);
    switch (queue.front().item) {
        case Item::Message:
            return stream.async_write(bytes, done);
        case Item::Ping:
            return stream.async_ping(websocket::ping_data(queue.front().bytes), done);
        case Item::Raw:
            return asio::async_write(
                Socket(), bytes,
                [self = shared_from_this()](error_code failure, std::size_t) { self->Finish(failure); });
        case Item::Close:
            saidGoodbye = true;
            return stream.async_close(websocket::close_code::normal, done);
        case Item::Cut:
            return End("");
    }
}

void BeastLine::Finish(error_code failure) {
    if (saidGoodbye) End("");
    if (state == State::Over) return;
    sendError = failure;
    queue.pop_front();
    if (!failure && !queue.empty()) Begin();
}

void BeastLine::LiveFor(std::chrono::seconds time) {
    using Clock = asio::steady_timer::clock_type;
    limit.expires_at(time == forever ? Clock::time_point::max() : Clock::now() + time);
    limit.async_wait([self = shared_from_this()](error_code) {
        if (self->state != State::Over && self->limit.expiry() > Clock::now()) return;
        self->End(self->state == State::Opening ? "no connection came about in time" : "");
        // What they hold may hold this line.
        const Events last = std::exchange(self->events, {});
        if (last.ended) last.ended(self->problem);
    });
}

void BeastLine::End(std::string why) {
    if (state == State::Over) return;
    state = State::Over;
    problem = std::move(why);
    lookup.Cancel();
    error_code ignored;
    Socket().close(ignored);
    limit.cancel();
}

std::shared_ptr<Line> Start(tcp::socket socket, std::optional<std::string> address, Line::Events events) {
    const auto line = std::make_shared<BeastLine>(std::move(socket), std::move(events));
    line->Start(std::move(address));
    return line;
}

}  // namespace

std::shared_ptr<Line> Line::ToServer(asio::io_context& io, std::string address, Events events) {
    return Start(tcp::socket(io), std::move(address), std::move(events));
}

std::shared_ptr<Line> Line::ToClient(tcp::socket socket, Events events) {
    return Start(std::move(socket), std::nullopt, std::move(events));
}

}  // namespace Engine::Net
