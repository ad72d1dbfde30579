/*
 * Connects client sockets to a practice server in the same process and compares the events that
 * each frame brings. The callbacks of a socket write into a diary, and a test steps the client and
 * takes the entries. The server keeps its end of the latest connection in `link`, which the tests
 * touch only inside `server.Do`. Faults that are added to the server make it delay, damage or cut
 * its answers.
 */
#include <gtest/gtest.h>

#include <future>
#include <thread>

#include "Engine/Core/Application.h"
#include "Engine/Net/WebSocket.h"
#include "Practice/Servers/WebSocketServer.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;
using Practice::WebSocketServer;
using Fault = WebSocketServer::Fault;
using LinkPointer = WebSocketServer::LinkPointer;
using namespace std::chrono_literals;

namespace {

// Records the events of a socket. They come from the network thread.
class Diary {
public:
    // The callbacks point to this diary, so it must outlive the socket. The reason for a failure
    // is dropped; only the event counts.
    WebSocket::Callbacks Callbacks() {
        return {[this] { Write("open"); }, [this](std::string_view bytes) { Write(std::string(bytes)); },
                [this](std::string_view) { Write("failed"); }, [this] { Write("closed"); }};
    }
    void Write(std::string entry) {
        std::lock_guard guard(lock);
        entries.push_back(std::move(entry));
    }
    // Empties the diary, so each call returns just what happened since the last one.
    std::vector<std::string> Take() {
        std::lock_guard guard(lock);
        return std::exchange(entries, {});
    }

private:
    std::mutex lock;
    std::vector<std::string> entries;
};

using Entries = std::vector<std::string>;

struct Socket : testing::Test {
    Application client{{.time = Clock::Mode::Stepped}};
    Diary diary;
    LinkPointer link;
    // Declared last and therefore destroyed first: its callbacks write to `link`.
    WebSocketServer server{{
        [this](const LinkPointer& l) { link = l; },
        [](const LinkPointer& l, std::string_view message) { l->Send("re:" + std::string(message)); },
    }};

    std::unique_ptr<WebSocket> Connect() {
        return std::make_unique<WebSocket>(server.Address() + "/game?x=1", diary.Callbacks());
    }
    // Runs a frame and returns its events.
    Entries Frame() {
        client.Step();
        return diary.Take();
    }
};

}  // namespace

// All tests with a server rely on this: one frame is enough for an answer, however busy the machine is.
TEST_F(Socket, OneFrameDeliversAllMessagesOfTheServer) {
    const auto socket = Connect();
    EXPECT_EQ(Frame(), Entries{"open"});
    for (int i = 0; i < 300; ++i) {
        socket->Send("a");
        // More than 65,535 bytes, so the frame needs the 64-bit form of its length.
        socket->Send(std::string(70'000, 'b'));
        // ASSERT_TRUE, because ASSERT_EQ would print both long strings on a failure.
        ASSERT_TRUE(Frame() == (Entries{"re:a", "re:" + std::string(70'000, 'b')}));
        server.Do([&] {
            link->Send("push 1");
            link->Send("push 2");
            link->Send("push 3");
        });
        ASSERT_EQ(Frame(), (Entries{"push 1", "push 2", "push 3"}));
    }
    EXPECT_EQ(server.Pings(), 0);
    socket->Ping();
    client.Step();
    EXPECT_EQ(server.Pings(), 1);

    socket->Close();
    EXPECT_EQ(Frame(), Entries{"closed"});
    // After closing, a message is dropped silently, while sending before the connection is open
    // throws.
    socket->Send("late");
    EXPECT_EQ(Frame(), Entries{});
}

TEST_F(Socket, ManyMessagesKeepTheirOrder) {
    const auto socket = Connect();
    client.Step();
    diary.Take();
    server.Do([&] {
        for (int i = 0; i < 10'000; ++i) link->Send(std::to_string(i));
    });
    const Entries entries = Frame();
    ASSERT_EQ(entries.size(), 10'000u);
    for (int i = 0; i < 10'000; ++i) ASSERT_EQ(entries[i], std::to_string(i));
}

TEST_F(Socket, ServerDelaysFollowTheClientsClock) {
    const auto socket = Connect();
    client.Step();
    diary.Take();
    server.Add({.fault = Fault::Delay, .delay = 600ms});
    socket->Send("a");
    int frames = 0;
    while (Frame().empty()) ++frames;
    // 600 ms are 18 frames of 1/30 second. The delay counts the client's steps, not real time.
    EXPECT_NEAR(frames, 18, 1);
}

TEST_F(Socket, FramesWaitForServersThatRunInRealTime) {
    server.Add({Fault::OwnClock});
    const auto socket = Connect();
    client.Step();
    diary.Take();
    server.Add({.fault = Fault::Delay, .delay = 200ms});
    socket->Send("a");
    int frames = 1;
    while (Frame().empty()) ++frames;
    EXPECT_LE(frames, 30);  // 6, or more on a busy machine; without waiting there would be thousands
}

TEST_F(Socket, FaultsEndTheConnectionOnce) {
    const struct {
        Fault fault;
        Entries entries;
    } cases[] = {
        {Fault::Refuse, {"failed", "closed"}},
        {Fault::Ignore, {"open"}},
        {Fault::Close, {"open", "closed"}},
        {Fault::Cut, {"open", "failed", "closed"}},
        {Fault::Garbage, {"open", "\xff\xff\xff\xff\xff garbage \xff"}},
        {Fault::Truncate, {"open", "failed", "closed"}},
        {Fault::CutAfter, {"open", "re:a", "failed", "closed"}},
    };
    for (const auto& [fault, entries] : cases) {
        server.Add({fault});
        auto socket = Connect();
        client.Step();
        // A refused socket isn't open, and sending on it would throw.
        if (socket->IsOpen()) socket->Send("a");
        client.Step(2);
        // A failure is always followed by one "closed", whereas an orderly end has no "failed".
        // Garbage inside a valid message arrives unchanged.
        EXPECT_EQ(diary.Take(), entries) << static_cast<int>(fault);
        socket.reset();
        EXPECT_EQ(diary.Take(), Entries{}) << "no callbacks after the destruction";
    }
    // The last host name is invalid. It must fail without a lookup, which could take long.
    for (const char* address : {"ws://127.0.0.1:1", "http://127.0.0.1", "ws://", "ws://no..host"}) {
        // The constructor accepts every address. Errors such as a wrong scheme or a missing host
        // arrive as events in the first frame.
        const WebSocket socket(address, diary.Callbacks());
        EXPECT_EQ(Frame(), (Entries{"failed", "closed"})) << address;
    }
}

TEST_F(Socket, OversizedMessagesAreRefusedBeforeMemoryIsAllocated) {
    const auto socket = Connect();
    client.Step();
    // A binary message whose header announces a 64-bit length, with no content after it. The size
    // 10 is needed because the string contains zeros, where it would otherwise end.
    server.Do([&] { link->SendRaw(std::string("\x82\x7f\0\0\xff\0\0\0\0\0", 10)); });  // a terabyte to come
    client.Step();
    EXPECT_EQ(diary.Take(), (Entries{"open", "failed", "closed"}));
}

TEST_F(Socket, FramesGoOnIfTheServerDoesNotRespond) {
    // Shared by all sockets, so the old value is put back below for the tests that follow.
    const auto timeout = std::exchange(BackgroundWork::timeout, 100ms);
    server.Add({Fault::NeverOpen});
    const auto socket = Connect();
    const auto start = std::chrono::steady_clock::now();
    // If every frame waited for the full timeout, 3000 frames would take 300 seconds. The wait
    // must be given up after the first ones.
    client.Step(3000);
    EXPECT_THROW(socket->Send("early"), std::logic_error);
    EXPECT_LT(std::chrono::steady_clock::now() - start, 20s);
    EXPECT_EQ(diary.Take(), Entries{});
    BackgroundWork::timeout = timeout;
    socket->Close();
    EXPECT_EQ(Frame(), Entries{"closed"});
}

TEST_F(Socket, ClosesEvenIfTheServerDoesNotRespond) {
    std::promise<void> end;
    const auto socket = Connect();
    client.Step();
    // Keeps the server busy until `end` is set. `Do` returns only after its function, hence the
    // extra thread.
    std::thread busy([&] { server.Do([&] { end.get_future().wait(); }); });
    socket->Close();
    client.Step();
    EXPECT_EQ(diary.Take(), (Entries{"open", "closed"}));
    // Must come before the join, which would otherwise wait for ever.
    end.set_value();
    busy.join();
}

TEST_F(Socket, CanBeDestroyedAtAnyMoment) {
    for (int i = 0; i < 200; ++i) {
        const auto socket = Connect();
        // Waits between 0 and 2 ms, so that the destruction hits different stages of the
        // connection. In turn, the socket is closed, sends something, or is just destroyed.
        std::this_thread::sleep_for(std::chrono::microseconds(i * 10));
        if (i % 3 == 0) socket->Close();
        if (i % 3 == 1 && socket->IsOpen()) socket->Send("last words");
        // The server may not have accepted any connection yet, so `link` can be null.
        if (i % 2 == 1) server.Do([&] { link ? link->Close() : void(); });  // both at once
    }
    const auto socket = Connect();
    // Earlier sockets may have left entries, so only the last one counts. The comma makes the step
    // happen first.
    EXPECT_EQ((client.Step(), diary.Take().back()), "open");
}

// Both sides close while the other's close message is on its way, or received but not read yet.
TEST(SocketServer, BothSidesMayCloseAtOnce) {
    std::promise<void> closed;
    WebSocketServer server{{.message = [](const LinkPointer& link, std::string_view) { link->Close(); },
                            .closed = [&](const LinkPointer&) { closed.set_value(); }}};
    Application client{{.time = Clock::Mode::Stepped}};
    WebSocket socket(server.Address(), {});
    client.Step();
    // While the server is held here, the message and the close message of the client pile up. It
    // then answers the message with its own close, before it has read the client's.
    server.Do([&] {
        socket.Send("a");
        socket.Close();
        std::this_thread::sleep_for(50ms);
    });
    // A second call of the callback would throw, because a promise can be set only once.
    EXPECT_EQ(closed.get_future().wait_for(20s), std::future_status::ready);
}

TEST_F(Socket, AThrowingCallbackIsLogged) {
    ExpectedLog expected{"A callback of a websocket failed: bad frame"};
    const WebSocket socket(server.Address(), {.opened = [] { throw std::runtime_error("bad frame"); },
                                              .closed = [this] { diary.Write("closed"); }});
    client.Step();
    // The exception in `opened` must not harm the connection: its end is still reported.
    server.Do([&] { link->Close(); });
    EXPECT_EQ(Frame(), Entries{"closed"});
}
