#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Practice {

// An HTTP server on a port of the loopback, 0 for a free one, with a thread of its own, that can be told to
// fail.
class HttpServer {
public:
    struct Header {
        std::string name, value;
    };
    struct Request {
        std::string method, target;
        std::vector<Header> headers;  // as they came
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
        WrongBody,  // as long as the right one, but altered
        Cut,        // the connection ends in the middle of the body
        Close,      // the connection ends without an answer
        Silence,    // no answer, and the connection stays
        Halt,       // only half of the body comes before GoOn
    };
    // From now on, leave so many fitting requests alone and fail at the next ones. A request fits when its
    // target holds the text.
    struct InjectedFault {
        Fault fault = Fault::ErrorStatus;
        int times = 1;
        int after = 0;
        std::string target;
    };

    explicit HttpServer(Answer answer, std::uint16_t port = 0);
    ~HttpServer();

    std::string Address() const;  // "http://127.0.0.1:" and the port
    void Add(InjectedFault trouble);
    // Ends a halt.
    void GoOn();
    // Every request so far.
    std::vector<Request> Requests() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
