#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace Engine {

struct HttpIncoming {
    std::string method, target, body;  // as they came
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
    int silenceSeconds = 30;       // of the client
    int answerSeconds = 60;        // for whoever answers
};

// An HTTP server on the main thread: everything happens in `Poll`, which never waits. It answers by itself
// what is too large (413, 431) or no request at all (400).
class HttpListener {
public:
    struct Promise;
    // Answers the request, at once or in a later frame. Who lets go of it without a word answers 500.
    class Reply {
    public:
        Reply() = default;
        explicit Reply(std::shared_ptr<Promise> promise) : promise(std::move(promise)) {}
        void operator()(HttpAnswer answer) const;
        // Not once it is answered, took too long or the client has hung up.
        bool IsAwaited() const;

    private:
        std::shared_ptr<Promise> promise;
    };
    // What it throws is logged, and answered with 500.
    using Serve = std::function<void(const HttpIncoming& request, const Reply& reply)>;

    enum class Reach { Loopback, Anywhere };
    // "http://127.0.0.1:8000/". Whatever host the address names, others than this machine get through only
    // with `Reach::Anywhere`. A port of 0 finds a free one. Throws std::runtime_error when nothing can listen
    // there.
    HttpListener(const std::string& address, Serve serve, Reach reach = Reach::Loopback,
                 HttpListenerLimits limits = {});
    ~HttpListener();

    int Port() const;
    // Where requests are served: "/game/" for "http://*:8000/game/". Any other target is answered with 404.
    const std::string& Path() const;
    void Poll();

private:
    struct Inside;
    std::shared_ptr<Inside> inside;
};

}  // namespace Engine
