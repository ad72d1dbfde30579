#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Engine/Core/BackgroundWork.h"

namespace Engine {

// Timeouts are measured with the client's clock. There is no timeout for the whole transfer.
struct HttpLimits {
    float connectSeconds = 10;
    float silenceSeconds = 30;
    std::int64_t bodyBytes = 512 << 20;
};

// An HTTP transfer, or the reading of a local file (file:///…). The constructor starts it, the destructor
// cancels it. Poll its state on the main thread; it changes only between frames and in WaitUntil. The
// certificates of https servers are verified.
class HttpRequest final : BackgroundWork {
public:
    struct Header {
        std::string name, value;
    };

    // Sends a GET request. Follows redirects.
    explicit HttpRequest(std::string address, HttpLimits limits = {});
    // Sends a POST request with this body, and with the headers in this order.
    HttpRequest(std::string address, std::string body, std::vector<Header> headers, HttpLimits limits = {});
    // Creates a request that is never sent and has failed from the start.
    struct Refused {
        std::string why;
    };
    explicit HttpRequest(Refused refused);
    ~HttpRequest();

    bool IsDone() const;
    // Blocks until the transfer is done or the deadline has passed.
    void WaitUntil(Moment deadline);
    // Empty while the transfer runs and if it has succeeded. Status codes from 400 on are errors.
    const std::string& Error() const;
    // Returns a value from 0 to 1. Stays 0 until the end if the server doesn't send the length.
    float Progress() const;
    std::int64_t BytesReceived() const;
    // Returns the response body, or an empty string until the transfer is done.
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
    std::unique_ptr<State> state;        // of the current frame
};

// Returns the file:// URL of a path.
std::string FileAddress(const std::filesystem::path& file);

}  // namespace Engine
