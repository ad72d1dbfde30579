#pragma once

#include "Engine/Net/Asio.h"

// Only for source files of the network.
namespace Engine::Net {

// Finds the addresses of a host. The system's own lookup can't be broken off and takes many seconds when the
// name server is dead, so each has a thread of its own, for which nobody ever waits: neither other lookups,
// nor the end of the process.
class Lookup {
public:
    explicit Lookup(const asio::any_io_executor& executor) : answer(executor) {}

    // Throws when there are none, or when it was cancelled.
    asio::awaitable<std::vector<tcp::endpoint>> Find(std::string host, std::string port);
    void Cancel();

private:
    asio::posix::stream_descriptor answer;
};

}  // namespace Engine::Net
