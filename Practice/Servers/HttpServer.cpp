#include "Practice/Servers/HttpServer.h"

#include "Practice/Servers/Listener.h"

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

namespace Practice {

using namespace Engine::Net;
namespace beast = boost::beast;
namespace http = beast::http;

struct HttpServer::Inside {
    Answer answer;
    Troubles<Trouble> troubles;
    std::mutex lock;
    std::vector<Request> requests;  // guarded by the lock
    // Last: its thread uses all of the above.
    Listener listener{[this](tcp::socket socket) { return Serve(std::move(socket)); }};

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

std::string Head(const HttpServer::Reply& reply) {
    return "HTTP/1.1 " + std::to_string(reply.status) +
           " -\r\nContent-Length: " + std::to_string(reply.body.size()) + "\r\nConnection: close\r\n\r\n";
}

}  // namespace

// One request a connection, so that every request meets its fault and none is quietly sent again.
asio::awaitable<void> HttpServer::Inside::Serve(tcp::socket socket) {
    error_code error;
    beast::flat_buffer buffer;
    http::request<http::string_body> message;
    co_await http::async_read(socket, buffer, message, To(error));
    if (error) co_return;

    const Request request = Read(message);
    {
        std::lock_guard guard(lock);
        requests.push_back(request);
    }
    const auto trouble =
        troubles.Next([&](const Trouble& t) { return request.target.find(t.target) != std::string::npos; });
    const std::optional<Fault> fault = trouble ? std::optional(trouble->fault) : std::nullopt;

    Reply reply;
    if (fault == Fault::Close) co_return;
    if (fault == Fault::Silence) {
        char nothing;
        co_await socket.async_read_some(asio::buffer(&nothing, 1), To(error));  // until the client goes
        co_return;
    }
    if (fault == Fault::ErrorStatus) {
        reply = {500, "practice fault"};
    } else if (fault != Fault::EmptyBody) {
        reply = answer(request);
    }
    if (fault == Fault::WrongBody) {
        for (char& c : reply.body) c = static_cast<char>(c ^ 1);
    }

    const std::string head = Head(reply);
    co_await asio::async_write(socket, asio::buffer(head), To(error));
    const std::size_t end = fault == Fault::Cut ? reply.body.size() / 2 : reply.body.size();
    const std::size_t piece = fault == Fault::Slow ? end / 10 + 1 : end;
    for (std::size_t sent = 0; sent < end && !error; sent += piece) {
        if (fault == Fault::Slow) {
            asio::steady_timer pause(socket.get_executor(), std::chrono::milliseconds(100));
            co_await pause.async_wait(To(error));
        }
        const auto bytes = asio::buffer(reply.body.data() + sent, std::min(piece, end - sent));
        co_await asio::async_write(socket, bytes, To(error));
    }
}

HttpServer::HttpServer(Answer answer) : inside(new Inside{std::move(answer)}) {}
HttpServer::~HttpServer() = default;

std::string HttpServer::Address() const { return inside->listener.Address("http"); }
void HttpServer::Add(Trouble trouble) { inside->troubles.Add(std::move(trouble)); }

std::vector<HttpServer::Request> HttpServer::Requests() const {
    std::lock_guard guard(inside->lock);
    return inside->requests;
}

}  // namespace Practice
