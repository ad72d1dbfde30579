/*
 * Serves HTTP on a single-threaded io_context that advances only while Poll runs, so the
 * coroutines and handlers here need no locks. Accept takes in sockets and starts one Converse for
 * each, which obtains an answer through Answer, writes it and closes. Ask hands the request to the
 * user's callback with a Reply; a later call of that Reply stores the answer in the Connection and
 * wakes the waiting coroutine through a timer. The coroutine owns the Connection, and replies
 * refer to it only weakly.
 */
#include "Engine/Net/HttpListener.h"

#include "Engine/Net/Asio.h"

#include <curl/curl.h>

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

#include "Engine/Core/Log.h"

namespace Engine {

using namespace Net;
namespace beast = boost::beast;
namespace http = beast::http;

namespace {

struct Address {
    std::uint16_t port = 80;
    std::string path = "/";

    explicit Address(std::string text) {
        // "*" and "+" mean any host, but URLs can't contain them.
        for (const char* any : {"://*", "://+"}) {
            if (const auto at = text.find(any); at != text.npos) text.replace(at, 4, "://0.0.0.0");
        }
        const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
        const auto part = [&](CURLUPart what) -> std::string {
            char* found = nullptr;
            if (curl_url_get(url.get(), what, &found, 0) != CURLUE_OK) return "";
            // libcurl allocates the text, so it must be released with curl_free once it has been
            // copied into the result.
            const std::unique_ptr<char, void (*)(void*)> owner(found, curl_free);
            return found;
        };
        if (curl_url_set(url.get(), CURLUPART_URL, text.c_str(), 0) != CURLUE_OK ||
            part(CURLUPART_SCHEME) != "http")
            throw std::runtime_error("'" + text + "' is not an http:// address to listen at");
        if (const std::string given = part(CURLUPART_PORT); !given.empty())
            port = static_cast<std::uint16_t>(std::stoi(given));
        path = part(CURLUPART_PATH);
    }
};

}  // namespace

namespace {

// Serves a single request.
struct Connection {
    explicit Connection(tcp::socket socket) : stream(std::move(socket)) {}
    beast::tcp_stream stream;
    beast::flat_buffer buffer;
    // Serves as a signal as well as a time limit: cancelling it wakes the coroutine that waits for
    // the answer.
    asio::steady_timer answered{stream.get_executor()};
    std::optional<HttpAnswer> answer;
};

}  // namespace

// Answers with status 500 if the last copy of the reply is destroyed without an answer.
struct HttpListener::Promise {
    // Weak, so that a reply kept by a handler neither holds the socket open nor becomes invalid
    // when the connection or the whole listener is gone.
    std::weak_ptr<Connection> connection;
    void Keep(HttpAnswer answer) {
        // Emptying the pointer makes the first answer the only one: later calls, and the one from
        // the destructor, find no connection and do nothing.
        const auto to = std::exchange(connection, {}).lock();
        if (!to) return;
        to->answer = std::move(answer);
        to->answered.cancel();
    }
    ~Promise() { Keep({500, "no answer"}); }
};

void HttpListener::Reply::operator()(HttpAnswer answer) const {
    if (promise) promise->Keep(std::move(answer));
}
bool HttpListener::Reply::IsAwaited() const { return promise && !promise->connection.expired(); }

struct HttpListener::Impl : std::enable_shared_from_this<Impl> {
    Impl(const Address& address, Serve serve, Reach reach, HttpListenerLimits limits)
        : path(address.path), serve(std::move(serve)), limits(limits) {
        const auto host =
            reach == Reach::Anywhere ? asio::ip::address_v4::any() : asio::ip::address_v4::loopback();
        // Opens, binds and listens at once. Boost's exception for a port in use derives from
        // std::runtime_error.
        acceptor = tcp::acceptor(io, {host, address.port});
    }

    asio::awaitable<void> Accept() {
        while (true) {
            error_code error;
            tcp::socket socket = co_await acceptor.async_accept(To(error));
            if (error == asio::error::operation_aborted) co_return;
            if (error) WriteLog(LogLevel::Error, "http server error: " + error.message());
            // Back off after errors, too: the system may be out of file descriptors.
            while (error || count >= limits.connections) {
                pause.expires_after(std::chrono::milliseconds(20));
                co_await pause.async_wait(To(error));
                if (error) co_return;
            }
            // Counted before the coroutine starts and released in its completion handler, which
            // also runs if Converse ends with an exception. Otherwise places would be lost for
            // good.
            ++count;
            asio::co_spawn(io, Converse(std::make_shared<Connection>(std::move(socket))),
                           [this](const std::exception_ptr&) { --count; });
        }
    }

    // The shared pointer in this coroutine's frame keeps the connection alive until the response
    // is written and the client has finished.
    asio::awaitable<void> Converse(std::shared_ptr<Connection> connection) {
        auto& stream = connection->stream;
        const HttpAnswer answer = co_await Answer(connection);
        http::response<http::string_body> response{static_cast<http::status>(answer.status), 11};
        response.set(http::field::content_type, answer.type);
        // Each connection carries one request, so the client is told not to reuse it.
        response.keep_alive(false);
        response.body() = answer.body;
        response.prepare_payload();
        stream.expires_after(std::chrono::seconds(limits.silenceSeconds));
        error_code error;
        co_await http::async_write(stream, response, To(error));
        stream.socket().shutdown(tcp::socket::shutdown_send, error);
        // Read the rest of the request before closing: a TCP reset could otherwise discard the response.
        stream.expires_after(std::chrono::seconds(2));
        // Ends when the client closes its side, or with a timeout error after the two seconds set
        // above. What arrives is discarded.
        for (std::array<char, 4096> rest; !error;)
            co_await stream.async_read_some(asio::buffer(rest), To(error));
    }

    // Reads the request in two steps, header and then body, so that a client that asked for
    // "100-continue" gets its go-ahead in between. An error in one step skips the following ones
    // and is translated to a status below.
    asio::awaitable<HttpAnswer> Answer(const std::shared_ptr<Connection>& connection) {
        http::request_parser<http::string_body> parser;
        parser.header_limit(limits.headerBytes);
        parser.body_limit(limits.bodyBytes);
        connection->stream.expires_after(std::chrono::seconds(limits.silenceSeconds));
        error_code error;
        co_await http::async_read_header(connection->stream, connection->buffer, parser, To(error));
        if (!error && beast::iequals(parser.get()[http::field::expect], "100-continue")) {
            const std::string goOn = "HTTP/1.1 100 Continue\r\n\r\n";
            co_await asio::async_write(connection->stream, asio::buffer(goOn), To(error));
        }
        if (!error) co_await http::async_read(connection->stream, connection->buffer, parser, To(error));
        if (error == http::error::body_limit) co_return HttpAnswer{413, "the body is too large"};
        if (error == http::error::header_limit) co_return HttpAnswer{431, "the header is too large"};
        // Also reached if the client was silent for too long or disconnected early.
        if (error) co_return HttpAnswer{400, "not a valid HTTP request"};

        // From here on the handler is waited for, not the client, so answerSeconds replaces
        // silenceSeconds.
        connection->stream.expires_never();
        const auto& message = parser.get();
        // A plain prefix test on the target: with path "/game/", "/game/list" is served, but
        // "/game" gets a 404.
        if (!message.target().starts_with(path)) co_return HttpAnswer{404, "not found"};
        connection->answered.expires_after(std::chrono::seconds(limits.answerSeconds));
        Ask(connection,
            {std::string(message.method_string()), std::string(message.target()), message.body()});
        // The handler may have answered within Ask. Its cancel then came before any wait and woke
        // nothing, so waiting now would last until the time limit.
        if (!connection->answer) {
            WatchForTheEnd(connection);
            co_await connection->answered.async_wait(To(error));
        }
        // There is no answer if the time ran out or the client disconnected.
        co_return connection->answer.value_or(HttpAnswer{500, "no answer"});
    }

    // Stops waiting for the answer if the client disconnects, to make room for another connection.
    static void WatchForTheEnd(const std::shared_ptr<Connection>& connection) {
        connection->stream.socket().async_wait(
            tcp::socket::wait_read, [watched = std::weak_ptr(connection)](error_code error) {
                const auto it = watched.lock();
                // The socket becomes readable both for more data and for the end of the stream;
                // only at the end are there 0 bytes available. The weak pointer keeps this watch
                // from prolonging the connection.
                if (!error && it && it->stream.socket().available(error) == 0) it->answered.cancel();
            });
    }

    void Ask(const std::shared_ptr<Connection>& connection, const HttpIncoming& request) const {
        // This function's own reference ends when it returns. If the handler kept no copy of the
        // reply, the promise's destructor answers 500 right then.
        const auto promise = std::make_shared<Promise>();
        promise->connection = connection;
        try {
            serve(request, Reply(promise));
        } catch (...) {
            LogCaught(request.method + " " + request.target);
            // Has no effect if the handler had already answered before it threw.
            promise->Keep({500, "internal error"});
        }
    }

    const std::string path;
    const Serve serve;
    const HttpListenerLimits limits;
    std::size_t count = 0;
    // Declared before the acceptor and the timer, which use it and so must be destroyed first.
    asio::io_context io;
    tcp::acceptor acceptor{io};
    asio::steady_timer pause{io};
};

HttpListener::HttpListener(const std::string& address, Serve serve, Reach reach, HttpListenerLimits limits)
    : impl(std::make_shared<Impl>(Address(address), std::move(serve), reach, limits)) {
    // Only queues the coroutine: nothing is accepted before the first Poll, though the port is
    // already open.
    asio::co_spawn(impl->io, impl->Accept(), asio::detached);
}

HttpListener::~HttpListener() = default;
int HttpListener::Port() const { return impl->acceptor.local_endpoint().port(); }
const std::string& HttpListener::Path() const { return impl->path; }

void HttpListener::Poll() {
    const auto alive = impl;  // a request handler may destroy the listener
    // An io_context that has run out of work stays stopped, and poll would return without doing
    // anything until it is restarted.
    alive->io.restart();
    alive->io.poll();
}

}  // namespace Engine
