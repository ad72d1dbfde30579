/*
 * Resolves a host without blocking the network thread. Find runs getaddrinfo on a detached thread
 * and waits for a pipe: when that thread finishes, its end closes, the read end reports end of
 * file and the coroutine resumes with the result. Cancel closes the read end, which makes the wait
 * throw, while the thread runs on by itself.
 */
#include "Engine/Net/Lookup.h"

#include <fcntl.h>
#include <netdb.h>
#include <unistd.h>

#include <thread>

namespace Engine::Net {
namespace {

struct Found {
    std::vector<tcp::endpoint> ends;
    std::string error;
    std::atomic<bool> done = false;
};

void Ask(const std::string& host, const std::string& port, Found& found) {
    addrinfo hints{}, *list = nullptr;
    // Without this, getaddrinfo lists an address once for each socket type.
    hints.ai_socktype = SOCK_STREAM;
    if (const int error = getaddrinfo(host.c_str(), port.c_str(), &hints, &list)) {
        found.error = "the host '" + host + "' can't be found: " + gai_strerror(error);
    }
    for (const addrinfo* each = list; each; each = each->ai_next) {
        tcp::endpoint& end = found.ends.emplace_back();
        end.resize(each->ai_addrlen);
        std::memcpy(end.data(), each->ai_addr, each->ai_addrlen);
    }
    if (list) freeaddrinfo(list);
    // Set last: whoever sees it true also sees the finished `ends` and `error`.
    found.done = true;
}

}  // namespace

asio::awaitable<std::vector<tcp::endpoint>> Lookup::Find(std::string host, std::string port) {
    int pipe[2];
    if (pipe2(pipe, O_CLOEXEC) != 0) throw std::system_error(errno, std::generic_category(), "DNS lookup");
    answer.assign(pipe[0]);
    // The thread may outlive this object: they share only `found` and a pipe, whose end the thread closes
    // when it is done.
    const auto found = std::make_shared<Found>();
    // A shared_ptr runs its deleter even for a null pointer, so the descriptor closes with its
    // last owner.
    std::shared_ptr<void> end(nullptr, [number = pipe[1]](void*) { close(number); });
    std::thread([found, host, port, end = std::move(end)] { Ask(host, port, *found); }).detach();

    co_await answer.async_wait(asio::posix::stream_descriptor::wait_read, asio::use_awaitable);
    answer.close();
    if (!found->done) throw std::runtime_error("the lookup of '" + host + "' failed");
    if (!found->error.empty()) throw std::runtime_error(found->error);
    co_return found->ends;
}

void Lookup::Cancel() {
    error_code ignored;
    answer.close(ignored);
}

}  // namespace Engine::Net
