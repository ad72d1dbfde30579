#include "Engine/Net/WebSocket.h"

#include <condition_variable>
#include <future>
#include <mutex>
#include <thread>

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Net/Line.h"

namespace Engine {

using namespace Net;

namespace {

// Runs all connections, from the first one to the end of the process.
class NetworkThread {
public:
    static NetworkThread& Instance() {
        static NetworkThread thread;
        return thread;
    }
    asio::io_context io;

private:
    NetworkThread()
        : thread([this] {
              io.run();
              ended.set_value();
          }) {}
    ~NetworkThread() {
        // Farewells are finished, but not waited for in vain.
        work.reset();
        if (ended.get_future().wait_for(std::chrono::seconds(2)) != std::future_status::ready) io.stop();
        thread.join();
    }

    asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
    std::promise<void> ended;
    std::thread thread;
};

}  // namespace

class WebSocket::Connection : public std::enable_shared_from_this<Connection> {
public:
    explicit Connection(Callbacks callbacks) : callbacks(std::move(callbacks)) {}

    void Open(std::string address) {
        Post([this, address = std::move(address)] { line = Line::ToServer(Thread().io, address, Events()); });
    }
    void Send(Line::Item item, std::string bytes = {}) {
        Post([this, item, bytes = std::move(bytes)] {
            if (line) line->Send(item, bytes);
        });
    }
    void Close() {
        {
            std::lock_guard guard(lock);
            if (state == State::Closing || state == State::Closed) return;
            state = State::Closing;
        }
        Send(Line::Item::Close);
    }
    enum class State { Opening, Open, Closing, Closed };
    bool Is(State asked) const {
        std::lock_guard guard(lock);
        return state == asked;
    }
    std::uint64_t Heard() const {
        std::lock_guard guard(lock);
        return messages + pongs;
    }
    // Waits for the callback that is running; none comes after it.
    void Silence() {
        std::lock_guard guard(calling);
        callbacks.reset();
    }
    bool CatchUp(Moment deadline);

private:
    static constexpr std::string_view framePing = "frame ";

    static NetworkThread& Thread() { return NetworkThread::Instance(); }
    // Runs the action on the network's thread, with this object alive.
    template <class Action>
    void Post(Action action) {
        asio::post(Thread().io, [self = shared_from_this(), action = std::move(action)] { action(); });
    }

    Line::Events Events();
    void End(const std::string& problem);

    template <class Change>
    void Report(Change change) {
        std::lock_guard guard(lock);
        change();
        changed.notify_all();
    }
    template <class... Arguments>
    void Call(std::function<void(Arguments...)> Callbacks::*callback,
              std::type_identity_t<Arguments>... arguments) {
        std::lock_guard guard(calling);
        if (!callbacks || !((*callbacks).*callback)) return;
        try {
            ((*callbacks).*callback)(arguments...);
        } catch (...) {
            LogCaught("A callback of a websocket failed");
        }
    }

    std::mutex calling;  // held during callbacks
    std::optional<Callbacks> callbacks;
    std::shared_ptr<Line> line;  // the network's thread only

    mutable std::mutex lock;  // for all below
    std::condition_variable changed;
    State state = State::Opening;
    std::uint64_t messages = 0, pongs = 0;
    std::uint64_t asked = 0, answered = 0;  // pings of stepped frames
};

Line::Events WebSocket::Connection::Events() {
    const auto self = shared_from_this();
    return {
        .opened =
            [self] {
                // When it is to be closed already, the farewell is on its way.
                self->Report([&] {
                    if (self->state == State::Opening) self->state = State::Open;
                });
                if (self->Is(State::Open)) self->Call(&Callbacks::opened);
            },
        .message =
            [self](std::string_view bytes) {
                self->Call(&Callbacks::message, bytes);
                self->Report([&] { ++self->messages; });
            },
        .pong =
            [self](std::string_view payload) {
                self->Report([&] {
                    ++self->pongs;
                    if (payload.starts_with(framePing)) ++self->answered;
                });
            },
        .ended = [self](const std::string& problem) { self->End(problem); },
    };
}

void WebSocket::Connection::End(const std::string& problem) {
    line = nullptr;
    bool wanted = false;
    Report([&] { wanted = std::exchange(state, State::Closing) == State::Closing; });
    if (!wanted && !problem.empty()) Call(&Callbacks::failed, problem);
    Call(&Callbacks::closed);
    Report([&] { state = State::Closed; });
}

bool WebSocket::Connection::CatchUp(Moment deadline) {
    std::unique_lock guard(lock);
    const auto until = [&](auto condition) {
        for (std::uint64_t heard = messages; !changed.wait_until(guard, deadline, condition);) {
            // Who is still talking isn't silent, however slow the machine is.
            if (std::exchange(heard, messages) == messages) return false;
            deadline = std::chrono::steady_clock::now() + std::chrono::milliseconds(20);
        }
        return true;
    };

    if (!until([&] { return state != State::Opening; })) return false;
    while (state == State::Open) {
        // What the server sent before it answers a ping comes before the answer. When that was something,
        // more may be waiting behind it; and an answer that is late says nothing about now.
        const std::uint64_t heard = messages;
        const bool late = asked != answered;
        if (!late) {
            ++asked;
            const std::int64_t milliseconds = Application::Current().clock.UtcTicks() / 10'000;
            Send(Line::Item::Ping, std::string(framePing) + std::to_string(milliseconds));
        }
        if (!until([&] { return asked == answered || state != State::Open; })) return false;
        if (state == State::Open && !late && messages == heard) return true;
    }
    return until([&] { return state == State::Closed; });
}

WebSocket::WebSocket(const std::string& address, Callbacks callbacks)
    : connection(std::make_shared<Connection>(std::move(callbacks))) {
    connection->Open(address);
}

WebSocket::~WebSocket() {
    connection->Silence();
    Close();
}

bool WebSocket::IsOpen() const { return connection->Is(Connection::State::Open); }

std::uint64_t WebSocket::Heard() const { return connection->Heard(); }

void WebSocket::Send(std::string bytes) {
    if (connection->Is(Connection::State::Opening))
        throw std::logic_error("a websocket sends only once it is open");
    connection->Send(Line::Item::Message, std::move(bytes));
}

void WebSocket::Ping() { connection->Send(Line::Item::Ping); }

void WebSocket::Close() {
    ExpectNews();
    connection->Close();
}

bool WebSocket::CatchUp(Moment deadline) { return connection->CatchUp(deadline); }

}  // namespace Engine
