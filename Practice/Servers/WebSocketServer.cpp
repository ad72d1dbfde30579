/*
 * Runs a WebSocket server that can misbehave on request. Serve turns an accepted socket into a
 * Connection or applies a fault of the connection; Receive passes a message on to the events or
 * applies a fault of the message. A connection follows the machine's clock until its client sends
 * a plausible "frame" ping. From then on its time and its new delayed actions advance only with
 * such pings, so a client can step through time.
 */
#include "Practice/Servers/WebSocketServer.h"

#include <charconv>

#include "Engine/Net/WebSocketConnection.h"
#include "Practice/Servers/Listener.h"

namespace Practice {

using namespace Engine::Net;

namespace {

using Fault = WebSocketServer::Fault;

// Returns false for faults of a message.
bool IsOfConnection(Fault fault) {
    // Serve takes these when a socket arrives; the others wait for a message and are taken by
    // Receive.
    return fault == Fault::Refuse || fault == Fault::NeverOpen || fault == Fault::OwnClock;
}

// Milliseconds since the Unix epoch, the scale on which the times of clients are compared with it.
std::int64_t MachineTime() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace

struct WebSocketServer::Impl {
    class Connection;

    Events events;
    InjectedFaults<InjectedFault> faults;
    // Atomic because the listener's thread counts while Pings may be called from another one.
    std::atomic<int> pings = 0;
    std::int64_t latest = 0;  // of all clocks seen so far, to reject implausible ones
    // Declared last: its thread uses all other members.
    Listener listener{[this](tcp::socket socket) { return Serve(std::move(socket)); }};

    asio::awaitable<void> Serve(tcp::socket socket);
    void Receive(const std::shared_ptr<Connection>& link, std::string message);

    // Runs a rule so that its exceptions end in the log and don't reach the networking code.
    // Events that weren't set are skipped.
    template <class Event, class... Arguments>
    static void Call(const Event& event, const Arguments&... arguments) {
        try {
            if (event) event(arguments...);
        } catch (...) {
            Engine::LogCaught("A practice server's rule failed");
        }
    }
};

class WebSocketServer::Impl::Connection final : public Link, public std::enable_shared_from_this<Connection> {
public:
    explicit Connection(tcp::socket::executor_type executor) : executor(std::move(executor)) {}

    void Send(std::string bytes) override { Send(WebSocketConnection::Item::Message, std::move(bytes)); }
    void SendRaw(std::string bytes) override { Send(WebSocketConnection::Item::Raw, std::move(bytes)); }
    void Close() override { Send(WebSocketConnection::Item::Close); }
    void Cut() override { Send(WebSocketConnection::Item::Cut); }

    std::int64_t Now() const override { return steppedTime.value_or(MachineTime()); }
    void Later(std::chrono::milliseconds delay, std::function<void()> action) override {
        // The delay counts from the time of the last ping: at 1000, a delay of 500 ends with the
        // first ping that says 1500 or later.
        if (steppedTime) {
            waiting.emplace(Now() + delay.count(), std::move(action));
            return;
        }
        const auto timer = std::make_shared<asio::steady_timer>(executor, delay);
        // The handler holds the timer, which would otherwise be destroyed and cancelled when this
        // function returns. It holds the link only weakly, so the action is dropped if the link is
        // gone by then.
        timer->async_wait([timer, link = weak_from_this(), action = std::move(action)](error_code) {
            if (const auto alive = link.lock()) Call(action);
        });
    }

    // Handles a ping with the time of a client in stepped time. Returns false for keep-alive pings.
    bool TakeTime(std::string_view ping, std::int64_t& latest) {
        constexpr std::string_view frame = "frame ";
        if (!ping.starts_with(frame)) return false;
        std::int64_t time = 0;
        // If no number can be read, the time stays 0, which the check below ignores as too old.
        std::from_chars(ping.data() + frame.size(), ping.data() + ping.size(), time);
        // Ignore implausible times: a day behind this machine, or a day ahead of it and of all other clients.
        constexpr std::int64_t day = 86'400'000;
        latest = std::max(latest, MachineTime());
        // If the furthest clock is 20 hours ahead of this machine, a time 44 hours ahead is
        // accepted and one 45 hours ahead isn't. An ignored time still returns true, so it isn't
        // counted as a keep-alive ping.
        if (time < MachineTime() - day || time > latest + day) return true;
        latest = std::max(latest, time);
        // Set before the actions run, so that Now gives them the new time.
        steppedTime = time;
        while (!waiting.empty() && waiting.begin()->first <= time) {
            // The action is moved out and erased before it runs, because it may call Later and so
            // change the map. The loop looks at the first entry again each time, so an action
            // added without delay still runs during this ping.
            const auto action = std::move(waiting.begin()->second);
            waiting.erase(waiting.begin());
            Call(action);
        }
        return true;
    }

    std::weak_ptr<WebSocketConnection> socket;  // rules may keep a link for longer than the server exists

private:
    void Send(WebSocketConnection::Item item, std::string bytes = {}) {
        // Once the connection is gone, whatever is sent is dropped.
        if (const auto open = socket.lock()) open->Send(item, std::move(bytes));
    }

    const tcp::socket::executor_type executor;
    std::optional<std::int64_t> steppedTime;
    std::multimap<std::int64_t, std::function<void()>> waiting;
};

asio::awaitable<void> WebSocketServer::Impl::Serve(tcp::socket socket) {
    const auto fault = faults.Next([](const InjectedFault& each) { return IsOfConnection(each.fault); });
    error_code error;
    if (fault && fault->fault == Fault::Refuse) {
        socket.set_option(asio::socket_base::linger(true, 0));  // the client gets a reset
        co_return;
    }
    if (fault && fault->fault == Fault::NeverOpen) {
        // Reads and discards what the client sends, without answering the handshake, until the
        // client closes the connection or reading fails.
        std::array<char, 4096> unread;
        while (!error) co_await socket.async_read_some(asio::buffer(unread), To(error));
        co_return;
    }

    // Refuse and NeverOpen have returned by now, so a fault that is left is OwnClock. That is why
    // any fault selects the server's own clock below.
    const auto link = std::make_shared<Connection>(socket.get_executor());
    // Shared by two handlers: a connection can end before its handshake is done, and then closed
    // isn't reported, as opened never was.
    const auto wasOpened = std::make_shared<bool>(false);
    // The handlers own the link, but the link refers to the socket only weakly, so the two don't
    // keep each other alive.
    link->socket = WebSocketConnection::ToClient(
        std::move(socket),
        {.opened =
             [this, link, wasOpened] {
                 *wasOpened = true;
                 Call(events.opened, link);
             },
         .message = [this, link](std::string_view message) { Receive(link, std::string(message)); },
         .ping =
             [this, link](std::string_view payload) {
                 if (!link->TakeTime(payload, latest)) ++pings;
             },
         .ended =
             [this, link, wasOpened](const std::string&) {
                 if (*wasOpened) Call(events.closed, link);
             }},
        fault ? WebSocketConnection::ServerClock::Own : WebSocketConnection::ServerClock::OfClient);
}

void WebSocketServer::Impl::Receive(const std::shared_ptr<Connection>& link, std::string message) {
    const auto fault = faults.Next([](const InjectedFault& each) { return !IsOfConnection(each.fault); });
    // Delay may run this long after Receive has returned, so it keeps its own copy of the message.
    // The weak link lets the connection go in the meantime; then there is no answer.
    const auto answer = [this, link = std::weak_ptr(link), message] {
        if (const auto alive = link.lock()) Call(events.message, alive, message);
    };
    if (!fault) return answer();

    // The length is passed because the string contains a zero byte, at which it would otherwise
    // end.
    const std::string halfAFrame("\x82\x7e\x10\x00half", 8);  // announces 4096 bytes, has four
    switch (fault->fault) {
        // The first three are filtered out above and stand here only to complete the switch.
        // Ignore drops the message without an answer.
        case Fault::Refuse:
        case Fault::NeverOpen:
        case Fault::OwnClock:
        case Fault::Ignore:
            break;
        case Fault::Close:
            link->Close();
            break;
        case Fault::Cut:
            link->Cut();
            break;
        case Fault::Garbage:
            // Goes out as an ordinary message with senseless content, whereas Truncate breaks the
            // frame itself.
            link->Send("\xff\xff\xff\xff\xff garbage \xff");
            break;
        case Fault::Truncate:
            link->SendRaw(halfAFrame);
            link->Cut();
            break;
        case Fault::Delay:
            // Uses the link's clock, so in stepped time the delay passes only with the client's
            // pings.
            link->Later(fault->delay, answer);
            break;
        case Fault::CutAfter:
            // The rules handle the message before the connection is cut, so its effects remain on
            // the server. With Cut they never see it.
            answer();
            link->Cut();
            break;
    }
}

WebSocketServer::WebSocketServer(Events events) : impl(new Impl{std::move(events)}) {}
WebSocketServer::~WebSocketServer() = default;

std::string WebSocketServer::Address() const { return impl->listener.Address("ws"); }
void WebSocketServer::Add(InjectedFault fault) { impl->faults.Add(fault); }
void WebSocketServer::Do(const std::function<void()>& action) { impl->listener.Do(action); }
int WebSocketServer::Pings() const { return impl->pings; }

}  // namespace Practice
