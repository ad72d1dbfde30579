#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace Engine {

struct HttpIncoming {
    std::string method, target, body;  // unmodified
};
struct HttpAnswer {
    int status = 200;
    std::string body;
    std::string type = "text/plain; charset=utf-8";
};

struct HttpListenerLimits {
    std::uint32_t headerBytes = 8 << 10;
    std::uint64_t bodyBytes = 1 << 20;
    std::size_t connections = 64;  // further ones wait
    int silenceSeconds = 30;       // for the client to send the request, and to read the answer
    int answerSeconds = 60;        // for the handler to answer
};

// An HTTP server on the main thread: all work is done in `Poll`, which never blocks. Rejects requests that
// are too large (413, 431) or malformed (400).
class HttpListener {
public:
    struct Promise;
    // Answers the request, immediately or in a later frame. Destroying all copies without a call answers 500.
    class Reply {
    public:
        Reply() = default;
        explicit Reply(std::shared_ptr<Promise> promise) : promise(std::move(promise)) {}
        void operator()(HttpAnswer answer) const;
        // Returns false once the request was answered or timed out, or the client has disconnected.
        bool IsAwaited() const;

    private:
        std::shared_ptr<Promise> promise;
    };
    // Handles a request. Exceptions are logged and answered with status 500.
    using Serve = std::function<void(const HttpIncoming& request, const Reply& reply)>;

    enum class Reach { Loopback, Anywhere };
    // Listens at an address like "http://127.0.0.1:8000/". Its host is ignored: other machines can connect
    // only with `Reach::Anywhere`. Port 0 selects a free port. Throws std::runtime_error if the port can't be
    // opened.
    HttpListener(const std::string& address, Serve serve, Reach reach = Reach::Loopback,
                 HttpListenerLimits limits = {});
    ~HttpListener();

    int Port() const;
    // The path below which requests are served: "/game/" for "http://*:8000/game/". All others get a 404.
    const std::string& Path() const;
    void Poll();

private:
    struct Impl;
    std::shared_ptr<Impl> impl;
};

}  // namespace Engine
