/*
 * Answers HTTP requests through a callback and can spoil replies on purpose. For each connection,
 * Serve reads a request, records it, looks for a matching fault and sends the reply in two halves,
 * so that Cut and Halt can act between them. Resume lets a halted reply continue by ending the
 * timer that it waits for.
 */
#include "Practice/Servers/HttpServer.h"

#include "Practice/Servers/Listener.h"

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

namespace Practice {

using namespace Engine::Net;
namespace beast = boost::beast;
namespace http = beast::http;

struct HttpServer::Impl {
    Answer answer;
    std::uint16_t port;
    InjectedFaults<InjectedFault> faults;
    std::mutex lock;
    std::vector<Request> requests;         // guarded by the lock
    asio::steady_timer* halted = nullptr;  // for the server's thread only
    // Declared last: its thread uses all other members.
    Listener listener{[this](tcp::socket socket) { return Serve(std::move(socket)); }, port};

    asio::awaitable<void> Serve(tcp::socket socket);
};

namespace {

HttpServer::Request Read(const http::request<http::string_body>& message) {
    HttpServer::Request request{
        std::string(message.method_string()), std::string(message.target()), {}, message.body()};
    for (const auto& field : message) {
        request.headers.push_back({std::string(field.name_string()), std::string(field.value())});
    }
    return request;
}

// The length is that of the whole body, even if a fault sends only half of it, so the client can
// tell that the rest is missing.
std::string Head(const HttpServer::Reply& reply) {
    return "HTTP/1.1 " + std::to_string(reply.status) +
           " -\r\nContent-Length: " + std::to_string(reply.body.size()) + "\r\nConnection: close\r\n\r\n";
}

}  // namespace

// Serves one request per connection: clients silently repeat a request if a reused connection fails.
asio::awaitable<void> HttpServer::Impl::Serve(tcp::socket socket) {
    error_code error;
    beast::flat_buffer buffer;
    http::request<http::string_body> message;
    co_await http::async_read(socket, buffer, message, To(error));
    if (error) co_return;
    // Refuse requests of web pages: browsers let any page send them to this machine, but add its origin.
    if (message.count(http::field::origin) > 0) {
        // Needs a name: the buffer only refers to the bytes, which must live until the write ends.
        // Returning below keeps the request out of the records and away from the faults.
        const std::string refusal = Head({403, ""});
        co_await asio::async_write(socket, asio::buffer(refusal), To(error));
        co_return;
    }

    const Request request = Read(message);
    {
        std::lock_guard guard(lock);
        requests.push_back(request);
    }
    const auto injected = faults.Next(
        [&](const InjectedFault& each) { return request.target.find(each.target) != std::string::npos; });
    const std::optional<Fault> fault = injected ? std::optional(injected->fault) : std::nullopt;

    Reply reply;
    if (fault == Fault::Close) co_return;
    if (fault == Fault::Silence) {
        char nothing;
        co_await socket.async_read_some(asio::buffer(&nothing, 1), To(error));  // until it disconnects
        co_return;
    }
    if (fault == Fault::ErrorStatus) {
        // Neither this fault nor EmptyBody calls `answer`.
        reply = {500, "practice fault"};
    } else if (fault != Fault::EmptyBody) {
        reply = answer(request);
    }
    if (fault == Fault::WrongBody) {
        // Flips the lowest bit of each byte, so 'A' becomes '@'. The length stays right, and only
        // a check of the content notices.
        for (char& c : reply.body) c = static_cast<char>(c ^ 1);
    }

    // Of a body of 5 bytes, 2 go out with the head and 3 later.
    const std::string start = Head(reply) + reply.body.substr(0, reply.body.size() / 2);
    asio::steady_timer halt(socket.get_executor(), asio::steady_timer::time_point::max());
    // Set before the write, so that Resume finds the timer even while the first half is being
    // sent. The timer never expires by itself.
    if (fault == Fault::Halt) halted = &halt;
    co_await asio::async_write(socket, asio::buffer(start), To(error));
    if (fault == Fault::Cut) co_return;
    if (fault == Fault::Halt) {
        co_await halt.async_wait(To(error));
        // The timer is a local of this coroutine, so the pointer must not outlive it.
        halted = nullptr;
    }
    const auto rest = asio::buffer(reply.body) + reply.body.size() / 2;
    co_await asio::async_write(socket, rest, To(error));
}

HttpServer::HttpServer(Answer answer, std::uint16_t port) : impl(new Impl{std::move(answer), port}) {}
HttpServer::~HttpServer() = default;

std::string HttpServer::Address() const { return impl->listener.Address("http"); }
void HttpServer::Add(InjectedFault fault) { impl->faults.Add(std::move(fault)); }
void HttpServer::Resume() {
    // Runs on the server's thread, the only one that may use `halted`.
    impl->listener.Do([this] {
        if (impl->halted) impl->halted->expires_after({});  // works even before the wait has begun
    });
}

std::vector<HttpServer::Request> HttpServer::Requests() const {
    std::lock_guard guard(impl->lock);
    // Copied while the lock is held, as the server may add requests at the same time.
    return impl->requests;
}

}  // namespace Practice
