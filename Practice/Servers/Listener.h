#pragma once

#include <future>
#include <mutex>
#include <thread>

#include "Engine/Core/Log.h"
#include "Engine/Net/Asio.h"

// Shared by the practice servers. Include it in their source files only.
namespace Practice {

// Accepts connections on a loopback port (0: a free one), and serves them on its own thread.
class Listener {
public:
    using Serve = std::function<boost::asio::awaitable<void>(boost::asio::ip::tcp::socket)>;

    explicit Listener(Serve serve, std::uint16_t port = 0)
        : serve(std::move(serve)), acceptor(Open(io, port)) {
        boost::asio::co_spawn(io, Accept(), Rethrow);
        thread = std::thread([this] { Run(); });
    }
    // Closes all connections.
    ~Listener() {
        io.stop();
        thread.join();
    }

    std::string Address(const std::string& scheme) const {
        return scheme + "://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port());
    }

    // Runs the action on the server's thread and returns when it is done. Rethrows its exceptions.
    void Do(const std::function<void()>& action) {
        std::packaged_task<void()> task(action);
        auto done = task.get_future();
        boost::asio::post(io, [&] { task(); });
        done.get();
    }

private:
    using tcp = boost::asio::ip::tcp;

    static tcp::acceptor Open(boost::asio::io_context& io, std::uint16_t port) {
        try {
            return {io, {boost::asio::ip::address_v4::loopback(), port}};
        } catch (const boost::system::system_error& error) {
            throw std::runtime_error("no server can be started on port " + std::to_string(port) + ": " +
                                     error.code().message());
        }
    }

    void Run() {
        while (!io.stopped()) {
            try {
                io.run();
            } catch (...) {
                Engine::LogCaught("A practice server failed");
            }
        }
    }

    boost::asio::awaitable<void> Accept() {
        boost::asio::steady_timer pause(io);
        while (true) {
            boost::system::error_code error;
            tcp::socket socket = co_await acceptor.async_accept(Engine::Net::To(error));
            if (!error) {
                boost::asio::co_spawn(io, serve(std::move(socket)), Rethrow);
                continue;
            }
            // The process may have too many open files: try again later.
            pause.expires_after(std::chrono::milliseconds(20));
            co_await pause.async_wait(Engine::Net::To(error));
        }
    }
    // Run catches and logs it.
    static void Rethrow(const std::exception_ptr& problem) {
        if (problem) std::rethrow_exception(problem);
    }

    boost::asio::io_context io;
    const Serve serve;
    tcp::acceptor acceptor;
    std::thread thread;
};

// The faults that a server still has to simulate. Each has the fields `times` and `after`. Thread-safe.
template <class InjectedFault>
class InjectedFaults {
public:
    void Add(InjectedFault fault) {
        std::lock_guard guard(lock);
        list.push_back(std::move(fault));
    }
    // Returns the fault for this event, if any. All matching faults count it, the first due one applies.
    template <class Matches>
    std::optional<InjectedFault> Next(Matches matches) {
        std::lock_guard guard(lock);
        std::optional<InjectedFault> next;
        for (InjectedFault& fault : list) {
            if (!matches(fault)) continue;
            if (fault.after > 0) {
                --fault.after;
            } else if (!next) {
                --fault.times;
                next = fault;
            }
        }
        std::erase_if(list, [](const InjectedFault& fault) { return fault.times <= 0; });
        return next;
    }

private:
    std::mutex lock;
    std::vector<InjectedFault> list;
};

}  // namespace Practice
