/*
 * Runs either end of a WebSocket on the io_context's thread. A coroutine connects or accepts;
 * after that, each finished read starts the next one, while outgoing items wait in a queue whose
 * front alone is in flight. The state only moves forward, from Opening to Open to Over. One timer
 * is both the deadline of the current phase and the owner of the object, as its pending wait holds
 * a reference. End closes the socket and wakes that timer, whose handler raises `ended`.
 */
#include "Engine/Net/WebSocketConnection.h"

#include <curl/curl.h>
#include <netinet/tcp.h>

#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>

#include "Engine/Net/Lookup.h"
#include "Engine/Net/WebSocket.h"

// Beast's WebSocket templates are slow to compile. This file instantiates them once, with a single stream
// type for clients and servers.
namespace Engine::Net {
namespace {

namespace beast = boost::beast;
namespace ssl = asio::ssl;
namespace websocket = beast::websocket;
using namespace std::chrono_literals;

constexpr const char *clockHeader = "Clock", *clientsClock = "client";
// `forever` is a marker that LiveFor tests for: adding it to the current time would overflow.
constexpr auto openingTime = 30s, closingTime = 1s, silentTime = 20s, forever = std::chrono::seconds::max();

// A TCP connection, optionally with TLS.
class Transport {
public:
    explicit Transport(tcp::socket socket) : socket(std::move(socket)) {}

    asio::awaitable<void> Secure(std::string host) {
        context.emplace(ssl::context::tls_client);
        context->set_default_verify_paths();
        context->set_verify_mode(ssl::verify_peer);
        auto& secured = tls.emplace(socket, *context);
        // verify_peer alone accepts a valid certificate of any site; this also ties it to the
        // host.
        secured.set_verify_callback(ssl::host_name_verification(host));
        SSL_set_tlsext_host_name(secured.native_handle(), host.c_str());
        co_await secured.async_handshake(ssl::stream_base::client, asio::use_awaitable);
    }

    // Beast requires these of the stream below a WebSocket.
    using executor_type = tcp::socket::executor_type;
    using next_layer_type = tcp::socket;
    executor_type get_executor() { return socket.get_executor(); }
    tcp::socket& next_layer() { return socket; }
    const tcp::socket& next_layer() const { return socket; }
    // Beast passes dozens of handler and buffer types: erase them, to compile everything below only once.
    template <class Buffers, class Handler>
    void async_read_some(const Buffers& buffers, Handler&& handler) {
        // Reads into the first buffer that isn't empty and ignores the rest, since a partial read
        // is allowed here: of buffers with 0, 14 and 100 bytes, the one with 14 is used.
        asio::mutable_buffer room;
        for (const asio::mutable_buffer buffer : beast::buffers_range_ref(buffers)) {
            if (room.size() == 0) room = buffer;
        }
        Read(room, Single(std::forward<Handler>(handler)));
    }
    template <class Buffers, class Handler>
    void async_write_some(const Buffers& buffers, Handler&& handler) {
        // Takes at most 65536 bytes and reports how many were written, so the caller comes back
        // for the rest: 100000 bytes need at least two calls. The copy must stay unchanged until
        // the write completes, so only one may run at a time.
        outgoing.resize(std::min<std::size_t>(beast::buffer_bytes(buffers), 1 << 16));
        asio::buffer_copy(asio::buffer(outgoing), buffers);
        Write(Single(std::forward<Handler>(handler)));
    }

    // The connection that this belongs to. Pending operations keep it alive.
    std::weak_ptr<WebSocketConnection> connection;

private:
    using Done = std::function<void(error_code, std::size_t)>;

    // std::function needs a copyable target, but Beast's handlers may be move-only, hence the
    // shared pointer. The handler is moved from when called, so the result may run only once.
    // `alive` keeps the connection, and with it the socket and the buffers, until then.
    template <class Handler>
    Done Single(Handler&& handler) {
        return [alive = connection.lock(),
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
    // Refers to `socket` and uses `context`, so it's declared after both to be destroyed first. A
    // Transport mustn't be moved once Secure has run.
    std::optional<ssl::stream<tcp::socket&>> tls;
};

// Called by Beast to close the stream below. After the WebSocket's closing handshake, TLS needs none.
[[maybe_unused]] void teardown(beast::role_type role, Transport& transport, error_code& error) {
    websocket::teardown(role, transport.next_layer(), error);
}
template <class Handler>
void async_teardown(beast::role_type role, Transport& transport, Handler&& handler) {
    websocket::async_teardown(
        role, transport.next_layer(),
        [alive = transport.connection.lock(), held = std::decay_t<Handler>(std::forward<Handler>(handler))](
            error_code error) mutable { std::move(held)(error); });
}

struct Address {
    explicit Address(const std::string& text) : url(curl_url(), curl_url_cleanup) {
        // The flag lets ws and wss through even if this libcurl can't transfer them itself. Text
        // that doesn't parse leaves the scheme empty and so fails the same check below.
        const CURLUcode error =
            curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME);
        const std::string scheme = error ? "" : Part(CURLUPART_SCHEME);
        if (scheme != "ws" && scheme != "wss")
            throw std::runtime_error("'" + text + "' is not a ws:// or wss:// address");
        secure = scheme == "wss";
        host = Part(CURLUPART_HOST);
        // "[::1]" has 5 characters; taking 3 from index 1 leaves "::1".
        name = host.starts_with('[') ? host.substr(1, host.size() - 2) : host;
        port = Part(CURLUPART_PORT);
        if (port.empty()) port = secure ? "443" : "80";
        target = Part(CURLUPART_PATH);
        if (const std::string query = Part(CURLUPART_QUERY); !query.empty()) target += "?" + query;
    }

    bool secure;
    std::string host;  // for the Host header: IPv6 addresses in brackets
    std::string name;  // for DNS and certificates: without brackets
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

class BeastConnection final : public WebSocketConnection,
                              public std::enable_shared_from_this<BeastConnection> {
public:
    BeastConnection(tcp::socket socket, Events events, ServerClock clock)
        : clock(clock),
          stream(std::move(socket)),
          lookup(stream.get_executor()),
          limit(stream.get_executor()),
          events(std::move(events)) {
        stream.binary(true);
        stream.auto_fragment(false);  // one frame per message, so that no other frame gets in between
        stream.read_message_max(WebSocket::LargestMessage);
    }

    // Connects to the address. Without one, accepts a client that is already connected.
    void Start(std::optional<std::string> address);
    void Send(Item item, std::string bytes) override;
    ServerClock Clock() const override { return clock; }

private:
    enum class State { Opening, Open, Over };
    struct Queued {
        Item item;
        std::string bytes;
    };

    void SetOptions();
    static asio::awaitable<void> Open(std::shared_ptr<BeastConnection> self,
                                      std::optional<std::string> address);
    asio::awaitable<void> Connect(std::optional<std::string> address);
    void Control(websocket::frame_type kind, std::string_view payload);
    void Read();
    void Receive(error_code failure);
    void Begin();
    void Finish(error_code failure);

    // Keeps this connection alive and closes it after that time. Replaces the previous timeout.
    void LiveFor(std::chrono::seconds time);
    void End(std::string why);

    // Throws if the connection was closed during a co_await.
    void GoOn() const {
        if (state == State::Over) throw boost::system::system_error(asio::error::operation_aborted);
    }
    tcp::socket& Socket() { return stream.next_layer().next_layer(); }
    // Wraps a method as a completion handler. Holds a weak reference only: if both sides close at the same
    // time, Beast's read and close may wait for each other forever and would leak the connection.
    template <class Step>
    auto Then(Step step) {
        // The unused count has a default because reads and writes report one, while pings and
        // closes pass only an error.
        return [connection = weak_from_this(), step](error_code failure, std::size_t = 0) {
            if (const auto self = connection.lock()) ((*self).*step)(failure);
        };
    }

    State state = State::Opening;
    ServerClock clock;
    websocket::stream<Transport> stream;
    Lookup lookup;
    asio::steady_timer limit;
    Events events;
    beast::flat_buffer received;
    // A deque, because adding an item at the back leaves the front in place while its bytes are
    // being written.
    std::deque<Queued> queue;  // the first is being sent
    error_code sendError;
    bool saidGoodbye = false;
    std::string problem;
};

void BeastConnection::Start(std::optional<std::string> address) {
    // Works only now that a shared pointer owns this object, hence not in the constructor. The
    // operations started by Open need it to keep the connection alive.
    stream.next_layer().connection = weak_from_this();
    LiveFor(openingTime);
    asio::co_spawn(stream.get_executor(), Open(shared_from_this(), std::move(address)), asio::detached);
}

asio::awaitable<void> BeastConnection::Open(std::shared_ptr<BeastConnection> self,
                                            std::optional<std::string> address) {
    try {
        co_await self->Connect(std::move(address));
    } catch (const std::exception& e) {
        self->End(e.what());
        co_return;
    }
    self->state = State::Open;
    self->LiveFor(forever);
    // The callback is stored in the connection's own stream, so a shared pointer here would make
    // the connection own itself. Beast calls it only during reads, and the first read starts
    // below.
    self->stream.control_callback(
        [connection = self.get()](websocket::frame_type kind, beast::string_view payload) {
            connection->Control(kind, {payload.data(), payload.size()});
        });
    if (self->events.opened) self->events.opened();
    self->Read();
}

void BeastConnection::SetOptions() {
    Socket().set_option(tcp::no_delay(true));
    // By default, TCP takes a quarter of an hour to notice that the network is gone.
    const unsigned int limit = std::chrono::milliseconds(silentTime).count();
    // Counts only while sent data lacks an acknowledgement: 20 s become 20000 ms, after which the
    // connection fails. An idle connection isn't affected.
    setsockopt(Socket().native_handle(), IPPROTO_TCP, TCP_USER_TIMEOUT, &limit, sizeof(limit));
}

asio::awaitable<void> BeastConnection::Connect(std::optional<std::string> text) {
    if (!text) {
        SetOptions();
        beast::flat_buffer buffer;
        websocket::request_type request;
        co_await beast::http::async_read(stream.next_layer(), buffer, request, asio::use_awaitable);
        // Any web page can connect to the player's machine, but browsers add its origin.
        if (request.count(beast::http::field::origin) > 0)
            throw std::runtime_error("connections from web pages are refused");
        stream.set_option(websocket::stream_base::decorator([this](websocket::response_type& response) {
            if (clock == ServerClock::OfClient) response.set(clockHeader, clientsClock);
        }));
        co_await stream.async_accept(request, asio::use_awaitable);
    } else {
        const Address address(*text);
        const auto ends = co_await lookup.Find(address.name, address.port);
        // async_connect opens the socket again, so going on after End would revive a closed
        // connection.
        GoOn();
        co_await asio::async_connect(Socket(), ends, asio::use_awaitable);
        GoOn();
        SetOptions();
        if (address.secure) co_await stream.next_layer().Secure(address.name);
        GoOn();
        const std::string host = address.host + ":" + address.port;
        websocket::response_type response;
        co_await stream.async_handshake(response, host, address.target, asio::use_awaitable);
        // A missing header reads as empty and leaves the clock as it was. This is settled before
        // `opened` is raised.
        if (response[clockHeader] == clientsClock) clock = ServerClock::OfClient;
    }
    // The last step may have succeeded although End ran meanwhile; without this check, Open would
    // set the state from Over back to Open.
    GoOn();
}

void BeastConnection::Control(websocket::frame_type kind, std::string_view payload) {
    if (state == State::Over) return;
    // If this side has sent its close frame, this one is the answer. Otherwise Beast replies to
    // it, and the pending read then ends with error::closed; the timeout covers a peer that
    // doesn't let that finish.
    if (kind == websocket::frame_type::close) return saidGoodbye ? End("") : LiveFor(closingTime);
    const auto& event = kind == websocket::frame_type::ping ? events.ping : events.pong;
    if (event) event(payload);
}

void BeastConnection::Read() {
    if (state == State::Open) stream.async_read(received, Then(&BeastConnection::Receive));
}

void BeastConnection::Receive(error_code failure) {
    if (failure) {
        // Only the first operation that fails gets the actual error, and that may have been a write.
        if (failure == asio::error::operation_aborted && sendError) failure = sendError;
        return End(failure == websocket::error::closed ? "" : failure.message());
    }
    if (state == State::Over) return;
    const auto bytes = received.data();
    // The view points into `received`, so the bytes are valid only during the call.
    if (events.message) events.message({static_cast<const char*>(bytes.data()), bytes.size()});
    // async_read appends to the buffer: without this, the next message would begin with the old
    // one.
    received.consume(received.size());
    Read();
}

void BeastConnection::Send(Item item, std::string bytes) {
    if (state == State::Opening && (item == Item::Close || item == Item::Cut)) return End("");
    if (state != State::Open || sendError) return;
    // The second starts now, so items still queued ahead of the close use it up too.
    if (item == Item::Close) LiveFor(closingTime);
    queue.push_back({item, std::move(bytes)});
    if (queue.size() == 1) Begin();
}

void BeastConnection::Begin() {
    const auto bytes = asio::buffer(queue.front().bytes);
    const auto done = Then(&BeastConnection::Finish);
    switch (queue.front().item) {
        case Item::Message:
            return stream.async_write(bytes, done);
        case Item::Ping:
            // ping_data holds 125 bytes, the protocol's limit for control frames, and throws if
            // there are more.
            return stream.async_ping(websocket::ping_data(queue.front().bytes), done);
        case Item::Raw:
            // Goes around the WebSocket and TLS. Transport isn't involved to keep the connection
            // alive, so the handler holds a shared pointer itself.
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

void BeastConnection::Finish(error_code failure) {
    if (saidGoodbye) End("");
    if (state == State::Over) return;
    // A failed write doesn't end the connection here. It blocks further sends, and Receive may
    // report this error once the read fails as well.
    sendError = failure;
    queue.pop_front();
    if (!failure && !queue.empty()) Begin();
}

void BeastConnection::LiveFor(std::chrono::seconds time) {
    using Clock = asio::steady_timer::clock_type;
    limit.expires_at(time == forever ? Clock::time_point::max() : Clock::now() + time);
    limit.async_wait([self = shared_from_this()](error_code) {
        // A replaced wait comes here too, whether cancelled or already due. It finds a later
        // expiry, such as `forever` after the 30 seconds of opening, and leaves. After End the
        // state is Over, so the handler continues whatever the expiry.
        if (self->state != State::Over && self->limit.expiry() > Clock::now()) return;
        self->End(self->state == State::Opening ? "timed out while connecting" : "");
        // Breaks a reference cycle: the callbacks may own this connection.
        const Events last = std::exchange(self->events, {});
        // If several waits get this far, the first has emptied `events`, so `ended` is called just
        // once. As the timer calls it, it never runs inside a call of Send.
        if (last.ended) last.ended(self->problem);
    });
}

void BeastConnection::End(std::string why) {
    if (state == State::Over) return;
    // Set before closing, so that the handlers of the aborted operations find the connection over.
    state = State::Over;
    problem = std::move(why);
    lookup.Cancel();
    error_code ignored;
    Socket().close(ignored);
    limit.cancel();
}

std::shared_ptr<WebSocketConnection> Start(tcp::socket socket, std::optional<std::string> address,
                                           WebSocketConnection::Events events,
                                           WebSocketConnection::ServerClock clock) {
    const auto connection = std::make_shared<BeastConnection>(std::move(socket), std::move(events), clock);
    connection->Start(std::move(address));
    return connection;
}

}  // namespace

std::shared_ptr<WebSocketConnection> WebSocketConnection::ToServer(asio::io_context& io, std::string address,
                                                                   Events events) {
    return Start(tcp::socket(io), std::move(address), std::move(events), ServerClock::Own);
}

std::shared_ptr<WebSocketConnection> WebSocketConnection::ToClient(tcp::socket socket, Events events,
                                                                   ServerClock clock) {
    return Start(std::move(socket), std::nullopt, std::move(events), clock);
}

}  // namespace Engine::Net
