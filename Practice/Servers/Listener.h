#pragma once

#include <future>
#include <mutex>
#include <thread>

#include "Engine/Core/Log.h"
#include "Engine/Net/Asio.h"

// What the practice servers have in common. Only for their source files.
namespace Practice {

// Takes connections on a port of the loopback, 0 for a free one, and serves them on one thread of its own.
class Listener {
public:
    using Serve = std::function<boost::asio::awaitable<void>(boost::asio::ip::tcp::socket)>;

    explicit Listener(Serve serve, std::uint16_t port = 0)
        : serve(std::move(serve)), acceptor(Open(io, port)) {
        boost::asio::co_spawn(io, Accept(), Rethrow);
        thread = std::thread([this] { Run(); });
    }
    // Cuts all connections.
    ~Listener() {
        io.stop();
        thread.join();
    }

    std::string Address(const std::string& scheme) const {
        return scheme + "://127.0.0.1:" + std::to_string(acceptor.local_endpoint().port());
    }

    // Runs the action on the server's thread and returns when it is done; what it throws comes back.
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
            // The system has no room for more connections by now.
            pause.expires_after(std::chrono::milliseconds(20));
            co_await pause.async_wait(Engine::Net::To(error));
        }
    }
    // Into Run, which logs it.
    static void Rethrow(const std::exception_ptr& problem) {
        if (problem) std::rethrow_exception(problem);
    }

    boost::asio::io_context io;
    const Serve serve;
    tcp::acceptor acceptor;
    std::thread thread;
};

// The faults that a server was told to show, each with `times` and `after`. Any thread.
template <class InjectedFault>
class InjectedFaults {
public:
    void Add(InjectedFault fault) {
        std::lock_guard guard(lock);
        list.push_back(std::move(fault));
    }
    // What goes wrong with this event. Each fault that fits counts it, the first that is due gets it.
    template <class Fits>
    std::optional<InjectedFault> Next(Fits fits) {
        std::lock_guard guard(lock);
        std::optional<InjectedFault> next;
        for (InjectedFault& fault : list) {
            if (!fits(fault)) continue;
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
