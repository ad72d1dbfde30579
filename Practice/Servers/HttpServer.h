#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Practice {

// An HTTP server on a loopback port (0: a free one), with its own thread. Can simulate faults.
class HttpServer {
public:
    struct Header {
        std::string name, value;
    };
    struct Request {
        std::string method, target;
        std::vector<Header> headers;  // in the order of the request
        std::string body;
    };
    struct Reply {
        int status = 200;
        std::string body;
    };
    // Called on the server's thread, for one request at a time.
    using Answer = std::function<Reply(const Request&)>;

    enum class Fault {
        ErrorStatus,  // 500
        EmptyBody,
        WrongBody,  // of the right length, but changed
        Cut,        // closes the connection in the middle of the body
        Close,      // closes the connection without an answer
        Silence,    // never answers, and keeps the connection open
        Halt,       // sends half of the body, and the rest after Resume
    };
    // Answers the next `after` matching requests normally, then fails `times` times. A request matches if its
    // URL contains `target`.
    struct InjectedFault {
        Fault fault = Fault::ErrorStatus;
        int times = 1;
        int after = 0;
        std::string target;
    };

    explicit HttpServer(Answer answer, std::uint16_t port = 0);
    ~HttpServer();

    std::string Address() const;  // "http://127.0.0.1:" and the port
    void Add(InjectedFault fault);
    // Ends a halt: sends the rest of the body.
    void Resume();
    // All requests received so far.
    std::vector<Request> Requests() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
