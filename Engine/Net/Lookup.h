#pragma once

#include "Engine/Net/Asio.h"

// Include this in the network's source files only.
namespace Engine::Net {

// Resolves host names. getaddrinfo can't be cancelled and takes many seconds if the DNS server is down, so
// each lookup has its own detached thread. It delays neither other lookups nor the end of the process.
class Lookup {
public:
    explicit Lookup(const asio::any_io_executor& executor) : answer(executor) {}

    // Throws if the host has no address, or if the lookup was cancelled.
    asio::awaitable<std::vector<tcp::endpoint>> Find(std::string host, std::string port);
    void Cancel();

private:
    asio::posix::stream_descriptor answer;
};

}  // namespace Engine::Net
