#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Core/OutsideWork.h"

namespace Engine {

// The time-outs follow the client's clock. A whole transfer may take as long as it likes.
struct HttpLimits {
    float connectSeconds = 10;
    float silenceSeconds = 30;
    std::int64_t bodyBytes = 512 << 20;
};

// One transfer over HTTP, or out of a local file (file:///…). It starts with the object and is given up when
// that goes. Its state is asked for, from the main thread, and changes only between frames and when it is
// waited for. The certificates of https servers are verified.
class HttpRequest final : OutsideWork {
public:
    struct Header {
        std::string name, value;
    };

    // GET. Redirections are followed.
    explicit HttpRequest(std::string address, HttpLimits limits = {});
    // POST of the bytes as they are, with these headers in this order.
    HttpRequest(std::string address, std::string body, std::vector<Header> headers, HttpLimits limits = {});
    // One that isn't made, and has failed from the beginning.
    struct Refused {
        std::string why;
    };
    explicit HttpRequest(Refused refused);
    ~HttpRequest();

    bool IsDone() const;
    // Holds up the main thread until the end, or until then.
    void WaitUntil(Moment deadline);
    // Empty while it runs and after a success. An error status (400 and above) is an error too.
    const std::string& Error() const;
    // From 0 to 1; 0 until the end when the server doesn't tell the length.
    float Progress() const;
    std::int64_t BytesReceived() const;
    // What the server sent, once it is done.
    const std::string& Body() const;

private:
    class Thread;
    struct Transfer;
    struct State;
    HttpRequest(std::string address, std::optional<std::string> upload, std::vector<Header> headers,
                HttpLimits limits);
    const State& Now() const;
    void GiveUp() const;
    bool CatchUp(Moment deadline) override;

    std::shared_ptr<Transfer> transfer;  // shared with the network thread
    std::unique_ptr<State> state;        // of this frame
};

// The address under which a request reads this file.
std::string FileAddress(const std::filesystem::path& file);

}  // namespace Engine
