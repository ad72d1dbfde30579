/*
 * Checks HTTP on both sides of a connection: the component that routes requests to handler
 * classes, the channels that carry packets over HTTP, and the listener below them. Client and
 * server share the test's thread, so each test runs a loop that updates the server, steps the
 * application and sleeps briefly until the answer is there. Greeter supplies one handler for each
 * kind of result that the routing test needs, and RawPeer sends bytes that a proper client
 * wouldn't.
 */
#include "Tests/Support/RawPeer.h"

#include "Model/Net/Transports/HttpComponent.h"

#include <gtest/gtest.h>

#include <thread>

#include "Engine/Net/HttpRequest.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Net/Transports/HService.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Model;

namespace {

class Greeter : public AHttpHandler {
public:
    // The names in the list tie the parameters of Hello to the query: "times=3" arrives as the int
    // 3. The type that a handler returns decides about the answer: a string is sent as it is, an
    // HttpResult as JSON, and a task is answered when it ends.
    void Describe(HttpRoutes& routes) override {
        routes.Get("/hello", &Greeter::Hello, {"name", "times"});
        routes.Post("/echo", &Greeter::Echo);
        routes.Get("/fail", &Greeter::Fail);
        routes.Get("/later", &Greeter::Later);
        routes.Get("/done", &Greeter::Done);
        routes.Get("/close", &Greeter::Close);
    }
    HttpResult Hello(std::string name, int times) { return Ok(name + std::to_string(times)); }
    std::string Echo(std::string postBody) { return postBody; }
    Engine::Task<std::string> Later() {
        co_await TimerComponent::Instance().WaitAsync(100);
        co_return "now";
    }
    Engine::Task<> Done() { co_await TimerComponent::Instance().WaitAsync(100); }
    void Fail() { throw std::runtime_error("the handler failed"); }
    // Removes the component while it is still handling this very request.
    void Close() { Game::Scene().RemoveComponent<HttpComponent>(); }
};

// Steps of the application needn't wait for servers that only respond after the step.
struct ShortTimeout {
    // The timeout is shared by the whole process. It is replaced when the object is created and
    // put back by the destructor, also if an assertion leaves the test early.
    std::chrono::milliseconds before =
        std::exchange(Engine::BackgroundWork::timeout, std::chrono::milliseconds(1));
    ~ShortTimeout() { Engine::BackgroundWork::timeout = before; }
};

// Both ends are on this thread, so real time must pass between steps.
std::string Wait(const Engine::HttpRequest& request, const std::function<void()>& update) {
    // Gives up after 3000 rounds, which take at least three seconds. The update comes before the
    // step because the server can't answer unless it is called here.
    for (int i = 0; i < 3000 && !request.IsDone(); ++i) {
        update();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Engine::Application::Current().Step();
    }
    // Failures come back as text too, so that callers can search both kinds of result for a status
    // such as 404.
    return request.Error().empty() ? request.Body() : request.Error();
}

}  // namespace

TEST(HttpServer, SelectsHandlersByPathAndMethod) {
    // The addition must be there when the client starts. It is taken back right afterwards, so
    // that later tests start without Greeter.
    Game::additions.push_back(
        [](Framework::Registry& registry) { registry.Add<Greeter>(AppType::Gate, "/greet"); });
    Client client;
    client.Start();
    Game::additions.pop_back();
    const ShortTimeout shortTimeout;
    // Two addresses in one setting, separated by a semicolon. Port 0 lets the system choose a free
    // port, which Port() then reports. The type must be the one that Greeter was registered for.
    auto& server = Game::Scene().AddComponent<HttpComponent>(
        HttpConfig{"http://127.0.0.1:0/; http://127.0.0.1:0/"}, AppType::Gate);
    const std::string at = "http://127.0.0.1:" + std::to_string(server.Port()) + "/greet";
    const auto get = [&](const std::string& path) {
        return Wait(Engine::HttpRequest(at + path), [&] { server.Update(); });
    };
    const auto post = [&](const std::string& path, std::string body) {
        return Wait(Engine::HttpRequest(at + path, std::move(body), {}), [&] { server.Update(); });
    };
    // "%20" is decoded to a space and the number is appended, which gives "A b3".
    EXPECT_EQ(get("/hello?name=A%20b&times=3"), R"({"code":1000,"status":true,"msg":"A b3","data":null})");
    EXPECT_EQ(post("/echo", "as it is"), "as it is");
    EXPECT_EQ(get("/later"), "now");
    EXPECT_EQ(get("/done"), "");
    EXPECT_NE(get("/nowhere").find("404"), std::string::npos);
    // Hello is registered for GET, so a POST to the same path finds no handler.
    EXPECT_NE(post("/hello", "x").find("404"), std::string::npos);
    // Keeps the protocol and the status code by cutting at the second space: "HTTP/1.1 405 Reason"
    // becomes "HTTP/1.1 405".
    const auto say = [&](const std::string& bytes) {
        const auto answer = RawPeer::Ask(server.Port(), bytes, [&] { server.Update(); });
        return answer.substr(0, answer.find(' ', answer.find(' ') + 1));
    };
    for (const std::string method : {"PUT", "DELETE", "HEAD", "BREW"})
        EXPECT_EQ(say(method + " /greet/hello HTTP/1.1\r\n\r\n"), "HTTP/1.1 405") << method;
    EXPECT_EQ(say("nonsense"), "HTTP/1.1 400");
    // The header has 9000 bytes and no end, so the server must refuse it before it is complete.
    EXPECT_EQ(say("GET /greet/hello HTTP/1.1\r\nName: " + std::string(9000, 'x')), "HTTP/1.1 431");
    // 2 << 20 bytes are 2 MiB, more than the server takes as a body.
    EXPECT_NE(post("/echo", std::string(2 << 20, 'x')).find("413"), std::string::npos);
    ExpectedLog expected{"the handler failed"};
    EXPECT_NE(get("/fail").find("500"), std::string::npos);
    EXPECT_EQ(get("/close"), "");
    EXPECT_NE(get("/done"), "");
}

TEST(Transports, HttpChannelsExchangeMessages) {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    const ShortTimeout shortTimeout;
    HService server("http://127.0.0.1:0/; "), client;
    // The callback belongs to the channel, so it holds a plain pointer. A shared one would make
    // the channel own itself and it would never be freed.
    server.AcceptCallback = [](const std::shared_ptr<AChannel>& channel) {
        channel->ReadCallback = [raw = channel.get()](const Packet& packet) { raw->Send(packet); };
    };
    const auto channel = client.ConnectChannel(server.Address());
    const Packet first{0, 1003, "\x08\xEB\x07 and more"}, second{0, 1004, "\x08\xEC\x07"};
    std::vector<Packet> answers;
    channel->ReadCallback = [&](const Packet& packet) { answers.push_back(packet); };
    channel->Send(first);
    channel->Send(second);
    for (int i = 0; i < 3000 && answers.size() < 2; ++i) {
        app.Step();
        client.Update();
        server.Update();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // Compares the order as well as the contents.
    EXPECT_EQ(answers, (std::vector{first, second}));
    // No channel remains on the server once both answers have arrived, although the client's
    // channel still exists.
    EXPECT_EQ(server.Count(), 0u);
}

TEST(HttpServer, UnansweredRequestsDontBlockOthers) {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    const ShortTimeout shortTimeout;
    std::vector<Engine::HttpListener::Reply> forgotten;
    Engine::HttpListener server(
        "http://127.0.0.1:0/",
        [&](const Engine::HttpIncoming& request, const Engine::HttpListener::Reply& reply) {
            if (request.target == "/") return reply({200, "here"});
            // Keeping the reply without calling it leaves the request open.
            forgotten.push_back(reply);
        },
        Engine::HttpListener::Reach::Loopback, {.connections = 2, .answerSeconds = 1});
    const std::string at = "http://127.0.0.1:" + std::to_string(server.Port());
    const auto poll = [&] { server.Poll(); };
    {
        // These two requests use up both connections that the listener allows. They end with this
        // block, which must free the connections for the next request.
        const Engine::HttpRequest first(at + "/never"), second(at + "/never");
        for (int i = 0; i < 3000 && forgotten.size() < 2; ++i) {
            poll();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_EQ(forgotten.size(), 2u);
        EXPECT_TRUE(forgotten[0].IsAwaited());
    }
    // Both clients have disconnected.
    EXPECT_EQ(Wait(Engine::HttpRequest(at + "/"), poll), "here");
    EXPECT_FALSE(forgotten[0].IsAwaited());
    // This client keeps waiting, so the listener itself has to answer after its one second. Wait
    // lasts long enough to see that.
    EXPECT_NE(Wait(Engine::HttpRequest(at + "/never"), poll).find("500"), std::string::npos);
}
