/*
 * Joins the main thread's WebSocket to a connection that runs on one network thread. Calls travel
 * there as posted actions, so `socket` needs no mutex. Events come back on the network thread, run
 * the callbacks under `calling`, and update the state and the counters under `lock`. CatchUp
 * blocks the main thread until those counters show that everything sent for this frame has
 * arrived.
 */
#include "Engine/Net/WebSocket.h"

#include <condition_variable>
#include <future>
#include <mutex>
#include <thread>

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Net/WebSocketConnection.h"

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
        // Wait for pending closing handshakes, but not for more than two seconds.
        work.reset();
        // stop() makes run() return although operations are pending; otherwise join() would wait
        // for them.
        if (ended.get_future().wait_for(std::chrono::seconds(2)) != std::future_status::ready) io.stop();
        thread.join();
    }

    // Keeps run() from returning while there is nothing to do.
    asio::executor_work_guard<asio::io_context::executor_type> work{io.get_executor()};
    std::promise<void> ended;
    // Declared last: the thread uses `io`, `work` and `ended` at once, so they must exist before
    // it starts.
    std::thread thread;
};

}  // namespace

class WebSocket::Connection : public std::enable_shared_from_this<Connection> {
public:
    explicit Connection(Callbacks callbacks) : callbacks(std::move(callbacks)) {}

    void Open(std::string address) {
        Post([this, address = std::move(address)] {
            socket = WebSocketConnection::ToServer(Thread().io, address, Events());
        });
    }
    void Send(WebSocketConnection::Item item, std::string bytes = {}) {
        Post([this, item, bytes = std::move(bytes)] {
            // Null once the connection has ended; what is sent later is dropped.
            if (socket) socket->Send(item, bytes);
        });
    }
    void Close() {
        {
            std::lock_guard guard(lock);
            if (state == State::Closing || state == State::Closed) return;
            // Tells End that the end was wanted, so that `failed` isn't called. Further calls of
            // Close return above.
            state = State::Closing;
        }
        Send(WebSocketConnection::Item::Close);
    }
    enum class State { Opening, Open, Closing, Closed };
    bool Is(State asked) const {
        std::lock_guard guard(lock);
        return state == asked;
    }
    std::uint64_t ReceivedCount() const {
        std::lock_guard guard(lock);
        return messages + pongs;
    }
    // Waits until a running callback has returned. None is called after that.
    void Silence() {
        std::lock_guard guard(calling);
        callbacks.reset();
    }
    bool CatchUp(Moment deadline);

private:
    // Marks the pings of CatchUp. WebSocket::Ping sends an empty payload, so its pong raises
    // `pongs` but not `answered`.
    static constexpr std::string_view framePing = "frame ";

    static NetworkThread& Thread() { return NetworkThread::Instance(); }
    // Runs the action on the network thread, and keeps this object alive until then.
    template <class Action>
    void Post(Action action) {
        asio::post(Thread().io, [self = shared_from_this(), action = std::move(action)] { action(); });
    }

    WebSocketConnection::Events Events();
    void End(const std::string& problem);

    template <class Change>
    void Report(Change change) {
        std::lock_guard guard(lock);
        change();
        changed.notify_all();
    }
    // type_identity_t keeps the arguments out of deduction: their types come from the callback
    // alone, and a std::string converts to the string_view that `failed` takes.
    template <class... Arguments>
    void Call(std::function<void(Arguments...)> Callbacks::*callback,
              std::type_identity_t<Arguments>... arguments) {
        std::lock_guard guard(calling);
        if (!callbacks || !((*callbacks).*callback)) return;
        // An exception that left here would escape into io.run() and could end the process.
        try {
            ((*callbacks).*callback)(arguments...);
        } catch (...) {
            LogCaught("A callback of a websocket failed");
        }
    }

    // Separate from `lock`, which is free during callbacks, so a callback can call Send or IsOpen.
    std::mutex calling;  // held during callbacks
    std::optional<Callbacks> callbacks;
    std::shared_ptr<WebSocketConnection> socket;  // network thread only

    mutable std::mutex lock;  // guards everything below
    std::condition_variable changed;
    State state = State::Opening;
    std::uint64_t messages = 0, pongs = 0;
    std::uint64_t asked = 0, answered = 0;  // pings of CatchUp, and their pongs
    WebSocketConnection::ServerClock serverClock = WebSocketConnection::ServerClock::Own;
    Moment frameEnd;  // for servers with a clock of their own
};

WebSocketConnection::Events WebSocket::Connection::Events() {
    const auto self = shared_from_this();
    return {
        .opened =
            [self] {
                // Close() may have been called in the meantime: then the closing handshake follows.
                self->Report([&] {
                    if (self->state == State::Opening) self->state = State::Open;
                    self->serverClock = self->socket->Clock();
                });
                if (self->Is(State::Open)) self->Call(&Callbacks::opened);
            },
        .message =
            [self](std::string_view bytes) {
                self->Call(&Callbacks::message, bytes);
                // Counted after the callback has returned: when CatchUp sees the new number, the
                // message has been handled.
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
    socket = nullptr;
    bool wanted = false;
    // The old state tells whether Close() came first. During the last callbacks the state is
    // Closing, so IsOpen() is already false.
    Report([&] { wanted = std::exchange(state, State::Closing) == State::Closing; });
    if (!wanted && !problem.empty()) Call(&Callbacks::failed, problem);
    Call(&Callbacks::closed);
    // Only now, so that a CatchUp waiting for Closed returns after the callbacks have run.
    Report([&] { state = State::Closed; });
}

// Returns true once this frame's news is in, false if the deadline passed without new messages.
// Waiting on `changed` releases `lock`, so the network thread can report meanwhile.
bool WebSocket::Connection::CatchUp(Moment deadline) {
    std::unique_lock guard(lock);
    const auto until = [&](auto condition) {
        // If `heard` is 5 and `messages` is 7 at the deadline, it waits another 20 ms with `heard`
        // at 7; if nothing more comes, it returns false. The extended deadline also holds for
        // later waits in this call.
        for (std::uint64_t heard = messages; !changed.wait_until(guard, deadline, condition);) {
            // While messages arrive, the server is alive: extend the deadline, the machine may just be slow.
            if (std::exchange(heard, messages) == messages) return false;
            deadline = std::chrono::steady_clock::now() + std::chrono::milliseconds(20);
        }
        return true;
    };

    if (!until([&] { return state != State::Opening; })) return false;
    if (state == State::Open && serverClock == WebSocketConnection::ServerClock::Own) {
        using namespace std::chrono;
        constexpr auto frame = duration_cast<Moment::duration>(seconds(1)) / Clock::FramesPerSecond;
        changed.wait_until(guard, frameEnd, [&] { return state != State::Open; });
        // A late frame isn't made up for by shorter ones: with frames of 10 ms, an end at 100 ms
        // and the time now 135 ms, the next end is 135, not 110.
        frameEnd = std::max(frameEnd + frame, steady_clock::now());
        return true;
    }
    while (state == State::Open) {
        // Once a pong arrives, so has everything that the server sent before it. If that included messages,
        // ping again: more may follow. A pong of an earlier CatchUp doesn't count.
        const std::uint64_t heard = messages;
        // A CatchUp that gave up leaves its ping unanswered, say with `asked` 4 and `answered` 3.
        // This round then just waits for that pong, and the next one sends ping 5, so at most one
        // is under way.
        const bool late = asked != answered;
        if (!late) {
            ++asked;
            const std::int64_t milliseconds = Application::Current().clock.UtcTicks() / 10'000;
            // Send only posts and doesn't take `lock`, which is held here.
            Send(WebSocketConnection::Item::Ping, std::string(framePing) + std::to_string(milliseconds));
        }
        // A connection that stops being open may never answer, so a change of state ends the wait
        // too.
        if (!until([&] { return asked == answered || state != State::Open; })) return false;
        if (state == State::Open && !late && messages == heard) return true;
    }
    return until([&] { return state == State::Closed; });
}

WebSocket::WebSocket(const std::string& address, Callbacks callbacks)
    : connection(std::make_shared<Connection>(std::move(callbacks))) {
    // Not done in Connection's constructor: shared_from_this needs the shared_ptr that make_shared
    // returns.
    connection->Open(address);
}

WebSocket::~WebSocket() {
    // Before Close(), so that closing calls nothing in an owner that is going away. The posted
    // actions and event handlers keep the Connection itself alive.
    connection->Silence();
    Close();
}

bool WebSocket::IsOpen() const { return connection->Is(Connection::State::Open); }

std::uint64_t WebSocket::ReceivedCount() const { return connection->ReceivedCount(); }

void WebSocket::Send(std::string bytes) {
    // Only Opening throws. The connection may end at any moment on the other thread, so a message
    // sent too late is no error.
    if (connection->Is(Connection::State::Opening))
        throw std::logic_error("WebSocket::Send was called before the connection opened");
    connection->Send(WebSocketConnection::Item::Message, std::move(bytes));
}

void WebSocket::Ping() { connection->Send(WebSocketConnection::Item::Ping); }

void WebSocket::Close() {
    ExpectNews();
    connection->Close();
}

bool WebSocket::CatchUp(Moment deadline) { return connection->CatchUp(deadline); }

}  // namespace Engine
