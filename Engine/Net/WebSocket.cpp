#include "Engine/Net/WebSocket.h"

#include <curl/curl.h>

#include <condition_variable>
#include <future>
#include <mutex>
#include <thread>

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Net/AsioTls.h"
#include "Engine/Net/Line.h"

namespace Engine {

using namespace Net;
using namespace std::chrono_literals;

namespace {

// How long the way to an open connection may take, and the farewell.
constexpr auto openingTime = 30s, closingTime = 1s;

// Runs all connections, from the first one to the end of the process.
class NetworkThread {
public:
    static NetworkThread& Instance() {
        static NetworkThread thread;
        return thread;
    }
    asio::io_context io;

private:
    NetworkThread()
        : thread([this] {
              io.run();
              ended.set_value();
          }) {}
    ~NetworkThread() {
        // Farewells are finished.
        work.reset();
        if (ended.get_future().wait_for(2 * closingTime) != std::future_status::ready) io.stop();
        thread.join();
    }

    asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
    std::promise<void> ended;
    std::thread thread;
};

struct Address {
    explicit Address(const std::string& text) : url(curl_url(), curl_url_cleanup) {
        const CURLUcode error =
            curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_NON_SUPPORT_SCHEME);
        const std::string scheme = error ? "" : Part(CURLUPART_SCHEME);
        if (scheme != "ws" && scheme != "wss") throw std::runtime_error("'" + text + "' is no ws address");
        secure = scheme == "wss";
        host = Part(CURLUPART_HOST);
        port = Part(CURLUPART_PORT);
        if (port.empty()) port = secure ? "443" : "80";
        target = Part(CURLUPART_PATH);
        if (const std::string query = Part(CURLUPART_QUERY); !query.empty()) target += "?" + query;
    }

    bool secure;
    std::string host, port, target;

private:
    std::string Part(CURLUPart part) const {
        char* text = nullptr;
        if (curl_url_get(url.get(), part, &text, 0) != CURLUE_OK) return "";
        const std::unique_ptr<char, void (*)(void*)> owner(text, curl_free);
        return text;
    }

    std::unique_ptr<CURLU, void (*)(CURLU*)> url;
};

using PlainStream = websocket::stream<beast::tcp_stream>;
using SecureStream = websocket::stream<beast::ssl_stream<beast::tcp_stream>>;

ssl::context TrustingKnownAuthorities() {
    ssl::context context(ssl::context::tls_client);
    context.set_default_verify_paths();
    context.set_verify_mode(ssl::verify_peer);
    return context;
}

}  // namespace

class WebSocket::Connection {
public:
    using Kind = LineItem;

    explicit Connection(Callbacks callbacks) : callbacks(std::move(callbacks)) {}

    static void Start(const std::shared_ptr<Connection>& self, const std::string& address) {
        asio::co_spawn(Thread().io, Run(self, address), asio::detached);
    }
    static void Send(const std::shared_ptr<Connection>& self, Kind kind, std::string bytes = {}) {
        asio::post(Thread().io, [self, kind, bytes = std::move(bytes)]() mutable {
            if (self->send) self->send(kind, std::move(bytes));
        });
    }
    static void Close(const std::shared_ptr<Connection>& self);
    bool IsOpen() const {
        std::lock_guard guard(lock);
        return state == State::Open;
    }
    // Waits for the callback that is running; none comes after it.
    void Silence() {
        std::lock_guard guard(calling);
        callbacks.reset();
    }
    static bool CatchUp(const std::shared_ptr<Connection>& self, Moment deadline);

private:
    enum class State { Opening, Open, Closing, Closed };
    static constexpr const char* framePing = "frame ";

    static NetworkThread& Thread() { return NetworkThread::Instance(); }

    static asio::awaitable<void> Run(std::shared_ptr<Connection> self, std::string address);
    template <class Stream>
    asio::awaitable<void> Open(const Address& address, Line<Stream>& line);
    template <class Stream>
    asio::awaitable<void> Talk(std::shared_ptr<Line<Stream>> line);

    // The next step on the way to an open connection, and what ends it early.
    void Begin(std::function<void()> howToCancel) {
        cancel = std::move(howToCancel);
        if (Is(State::Closing)) throw boost::system::system_error(asio::error::operation_aborted);
    }
    bool Is(State wanted) const {
        std::lock_guard guard(lock);
        return state == wanted;
    }
    template <class Change>
    void Report(Change change) {
        std::lock_guard guard(lock);
        change();
        changed.notify_all();
    }
    template <class... Arguments>
    void Call(std::function<void(Arguments...)> Callbacks::*callback,
              std::type_identity_t<Arguments>... arguments) {
        std::lock_guard guard(calling);
        if (!callbacks || !((*callbacks).*callback)) return;
        try {
            ((*callbacks).*callback)(arguments...);
        } catch (...) {
            LogCaught("A callback of a websocket failed");
        }
    }

    std::mutex calling;  // held during callbacks
    std::optional<Callbacks> callbacks;

    // The network's thread only.
    std::function<void()> cancel;                 // while it opens
    std::function<void(Kind, std::string)> send;  // while it is open

    mutable std::mutex lock;  // for all below
    std::condition_variable changed;
    State state = State::Opening;
    std::uint64_t messages = 0;
    std::uint64_t asked = 0, answered = 0;  // pings of stepped frames
};

asio::awaitable<void> WebSocket::Connection::Run(std::shared_ptr<Connection> self, std::string text) {
    std::string problem;
    try {
        const Address address(text);
        asio::io_context& io = Thread().io;
        if (address.secure) {
            ssl::context context = TrustingKnownAuthorities();
            const auto line = std::make_shared<Line<SecureStream>>(io, context);
            co_await self->Open(address, *line);
            co_await self->Talk(line);
        } else {
            const auto line = std::make_shared<Line<PlainStream>>(io);
            co_await self->Open(address, *line);
            co_await self->Talk(line);
        }
    } catch (const std::exception& e) {
        problem = e.what();
    }
    self->cancel = nullptr;
    self->send = nullptr;
    const bool wanted = self->Is(State::Closing);
    self->Report([&] { self->state = State::Closing; });
    if (!wanted && !problem.empty()) self->Call(&Callbacks::failed, problem);
    self->Call(&Callbacks::closed);
    self->Report([&] { self->state = State::Closed; });
}

template <class Stream>
asio::awaitable<void> WebSocket::Connection::Open(const Address& address, Line<Stream>& line) {
    beast::tcp_stream& socket = beast::get_lowest_layer(line.stream);
    tcp::resolver resolver(socket.get_executor());
    Begin([&] { resolver.cancel(); });
    const auto ends = co_await resolver.async_resolve(address.host, address.port, asio::use_awaitable);

    Begin([&] { socket.close(); });
    socket.expires_after(openingTime);
    co_await socket.async_connect(ends, asio::use_awaitable);
    socket.socket().set_option(tcp::no_delay(true));
    if constexpr (std::is_same_v<Stream, SecureStream>) {
        auto& secure = line.stream.next_layer();
        secure.set_verify_callback(ssl::host_name_verification(address.host));
        SSL_set_tlsext_host_name(secure.native_handle(), address.host.c_str());
        co_await secure.async_handshake(ssl::stream_base::client, asio::use_awaitable);
    }
    socket.expires_never();  // from here on the websocket watches the time

    Begin([&] { socket.close(); });
    line.stream.set_option(
        websocket::stream_base::timeout{openingTime, websocket::stream_base::none(), false});
    const std::string host = address.host + ":" + address.port;
    co_await line.stream.async_handshake(host, address.target, asio::use_awaitable);
    cancel = nullptr;
}

template <class Stream>
asio::awaitable<void> WebSocket::Connection::Talk(std::shared_ptr<Line<Stream>> line) {
    Stream& stream = line->stream;
    stream.set_option(websocket::stream_base::timeout{closingTime, websocket::stream_base::none(), false});
    stream.read_message_max(LargestMessage);
    stream.control_callback([this](websocket::frame_type kind, beast::string_view payload) {
        if (kind == websocket::frame_type::pong && payload.starts_with(framePing)) {
            Report([&] { ++answered; });
        }
    });
    send = [line](Kind kind, std::string bytes) { line->Send(kind, std::move(bytes)); };

    bool wanted = false;
    Report([&] {
        wanted = state == State::Opening;
        if (wanted) state = State::Open;
    });
    if (wanted) {
        Call(&Callbacks::opened);
    } else {
        line->Send(Kind::Close);
    }

    beast::flat_buffer buffer;
    error_code error;
    while (true) {
        co_await stream.async_read(buffer, To(error));
        if (error) break;
        const auto bytes = buffer.data();
        Call(&Callbacks::message, std::string_view(static_cast<const char*>(bytes.data()), bytes.size()));
        buffer.consume(buffer.size());
        Report([&] { ++messages; });
    }
    // The first to meet a failure learns its reason, and that may have been the writing side.
    if (error == asio::error::operation_aborted && line->error) error = line->error;
    line->End();
    if (error != websocket::error::closed) throw boost::system::system_error(error);
}

void WebSocket::Connection::Close(const std::shared_ptr<Connection>& self) {
    {
        std::lock_guard guard(self->lock);
        if (self->state == State::Closing || self->state == State::Closed) return;
        self->state = State::Closing;
    }
    asio::post(Thread().io, [self] {
        if (self->cancel) self->cancel();
        if (self->send) self->send(Kind::Close, {});
    });
}

bool WebSocket::Connection::CatchUp(const std::shared_ptr<Connection>& self, Moment deadline) {
    Connection& c = *self;
    std::unique_lock guard(c.lock);
    const auto until = [&](auto condition) { return c.changed.wait_until(guard, deadline, condition); };

    if (!until([&] { return c.state != State::Opening; })) return false;
    while (c.state == State::Open) {
        // What the server sent before it answers a ping comes before the answer. When that was something,
        // more may be waiting behind it; and an answer that is late says nothing about now.
        const std::uint64_t heard = c.messages;
        const bool late = c.asked != c.answered;
        if (!late) {
            ++c.asked;
            const std::int64_t milliseconds = Application::Current().clock.UtcTicks() / 10'000;
            Send(self, Kind::Ping, std::string(framePing) + std::to_string(milliseconds));
        }
        if (!until([&] { return c.asked == c.answered || c.state != State::Open; })) return false;
        if (c.state == State::Open && !late && c.messages == heard) return true;
    }
    return until([&] { return c.state == State::Closed; });
}

WebSocket::WebSocket(const std::string& address, Callbacks callbacks)
    : connection(std::make_shared<Connection>(std::move(callbacks))) {
    Connection::Start(connection, address);
}

WebSocket::~WebSocket() {
    connection->Silence();
    Close();
}

bool WebSocket::IsOpen() const { return connection->IsOpen(); }

void WebSocket::Send(std::string bytes) {
    if (!IsOpen()) throw std::logic_error("a websocket sends only while it is open");
    Connection::Send(connection, LineItem::Message, std::move(bytes));
}

void WebSocket::Ping() { Connection::Send(connection, LineItem::Ping); }
void WebSocket::Close() {
    ExpectNews();
    Connection::Close(connection);
}
bool WebSocket::CatchUp(Moment deadline) { return Connection::CatchUp(connection, deadline); }

}  // namespace Engine
