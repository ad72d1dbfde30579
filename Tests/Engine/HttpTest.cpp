/*
 * Runs real requests against servers inside the test process, some of which are told to misbehave,
 * and checks what a request reports. A request makes its progress in the client's Step, so the
 * tests advance it frame by frame, mostly through Finish. A fault is added before the request that
 * is to meet it. The last test needs no server and only classifies addresses.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Engine/Net/Address.h"
#include "Engine/Net/HttpRequest.h"
#include "Practice/Servers/ContentServer.h"
#include "Practice/Servers/WebSocketServer.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Engine;
using Practice::HttpServer;
using Fault = HttpServer::Fault;

namespace {

// The server's handler reads the page through the captured this. The page is declared before the
// server, so it exists before the first request and is destroyed only after the server.
struct Http : testing::Test {
    Application client{{.time = Clock::Mode::Stepped}};
    std::string page = std::string(1 << 20, 'x');
    HttpServer server{[this](const HttpServer::Request&) { return HttpServer::Reply{200, page}; }};

    // Returns how many frames it took.
    int Finish(HttpRequest& request) {
        int frames = 0;
        // The limit turns a request that never ends into a failed check instead of a test that
        // hangs.
        for (; !request.IsDone() && frames < 100'000; ++frames) client.Step();
        return frames;
    }
};

}  // namespace

TEST_F(Http, PostsArriveUnchanged) {
    // The length is given because the body contains a zero byte, at which the literal would
    // otherwise end.
    const std::string body("a\0\xff\n", 4);
    HttpRequest request(server.Address() + "/login%20now", body, {{"token", "t"}, {"sid", ""}, {"a", "b c"}});
    EXPECT_FALSE(request.IsDone());
    Finish(request);
    EXPECT_EQ(request.Error(), "");
    EXPECT_EQ(request.Body(), page);

    const HttpServer::Request seen = server.Requests().at(0);
    EXPECT_EQ(seen.method + " " + seen.target, "POST /login%20now");
    EXPECT_EQ(seen.body, body);
    // Collects only the headers that the test has set, since a client adds others. The empty value
    // of "sid" must arrive as well.
    std::string own;
    for (const auto& [name, value] : seen.headers) {
        if (name == "token" || name == "sid" || name == "a") own += name + "=" + value + ";";
    }
    EXPECT_EQ(own, "token=t;sid=;a=b c;");

    // A line break in a value would start a header of its own. The request is refused in the
    // constructor and is done before any Step.
    HttpRequest split(server.Address(), "", {{"token", "t\r\nadmin: yes"}});
    EXPECT_TRUE(split.IsDone());
    EXPECT_NE(split.Error(), "");
}

TEST_F(Http, StateChangesBetweenFramesOnly) {
    const std::int64_t half = std::ssize(page) / 2;
    server.Add({Fault::Halt});
    HttpRequest request(server.Address());
    while (request.BytesReceived() < half) client.Step();
    EXPECT_EQ(request.Progress(), 0.5f);
    server.Resume();
    // Gives the rest of the page time to arrive in the background. The numbers must not move,
    // because no Step has taken it over.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_EQ(request.BytesReceived(), half) << "it is still the same frame";
    EXPECT_FALSE(request.IsDone());
    Finish(request);
    EXPECT_EQ(request.Progress(), 1);
    EXPECT_EQ(request.BytesReceived(), 2 * half);
}

TEST_F(Http, EveryFaultEndsWithItsError) {
    const std::pair<Fault, std::string_view> cases[] = {
        {Fault::ErrorStatus, "status 500"}, {Fault::Cut, "partial file"}, {Fault::Close, "returned nothing"}};
    for (const auto& [fault, error] : cases) {
        // Applies to the request made next, so each fault meets exactly one of them.
        server.Add({fault});
        HttpRequest request(server.Address());
        Finish(request);
        EXPECT_NE(request.Error().find(error), std::string::npos) << error << ": " << request.Error();
    }
    // A port where no server is expected, an answer of 1048576 bytes with a limit of 1000, and a
    // scheme that isn't supported.
    HttpRequest nobody("http://127.0.0.1:1"), tooLong(server.Address(), {.bodyBytes = 1000}),
        nonsense("ftp://127.0.0.1");
    for (HttpRequest* request : {&nobody, &tooLong, &nonsense}) {
        Finish(*request);
        EXPECT_NE(request->Error(), "");
    }
    HttpRequest good(server.Address());
    Finish(good);
    EXPECT_EQ(good.Error(), "");
    { HttpRequest dropped(server.Address()); }
}

TEST_F(Http, TimesOut) {
    server.Add({Fault::Silence});
    HttpRequest request(server.Address());
    client.Step();  // it is connected
    // Accepts the connection, but never answers the handshake.
    Practice::WebSocketServer mute({});
    mute.Add({Practice::WebSocketServer::Fault::NeverOpen});
    // The address starts with "ws", which is replaced to make the client begin an encrypted
    // connection with a server that stays silent.
    HttpRequest unanswered("https" + mute.Address().substr(2));

    // The value is shared beyond this test, so the old one is kept and put back at the end.
    const auto timeout = std::exchange(BackgroundWork::timeout, std::chrono::milliseconds(0));
    // Limits are counted in frames of the stepped clock: 10 seconds while connecting and, below,
    // 30 seconds without an answer once connected.
    EXPECT_NEAR(Finish(unanswered), 10 * Clock::FramesPerSecond, 5);
    EXPECT_NE(unanswered.Error().find("while connecting"), std::string::npos);
    EXPECT_NEAR(Finish(request), 30 * Clock::FramesPerSecond, 5);
    EXPECT_NE(request.Error().find("stopped responding"), std::string::npos);
    BackgroundWork::timeout = timeout;
}

TEST_F(Http, LocalFilesCanBeRequested) {
    const TemporaryFolder folder;
    // The space, the percent sign, # and ? have a meaning in addresses or aren't allowed there, so
    // they must be escaped on the way out and decoded exactly once. In the pages below, %2520
    // stands for the literal %20 in this name.
    const auto file = folder.path / "a b%20#?é.txt";
    ReplaceFile(file, "built in");
    HttpRequest request(FileAddress(file)), missing(FileAddress(folder.path / "none"));
    Finish(request);
    Finish(missing);
    EXPECT_EQ(request.Error() + request.Body(), "built in");
    EXPECT_NE(missing.Error(), "");

    Practice::ContentServer content(folder.path / ".");
    content.Replace("/new/VersionCode.txt", "1.0.1");
    const std::pair<std::string, std::string> pages[] = {
        {"/a%20b%2520%23%3F%C3%A9.txt", "built in"},
        {"/new/VersionCode.txt", "1.0.1"},
        {"/none", ""},
        {"/%2e%2e/" + folder.path.filename().string() + "x", ""}};
    for (const auto& [target, body] : pages) {
        HttpRequest page(content.Address() + target);
        Finish(page);
        // A failed request counts as an empty text, which is what the last two targets expect.
        EXPECT_EQ(page.Error().empty() ? page.Body() : "", body) << target;
    }
}

TEST(Address, OnlyEncryptedAndLocalAddressesAreSecure) {
    for (const char* safe :
         {"https://game.example/a", "HTTPS://game.example", "wss://game.example:7000", "file:///tmp/a",
          "http://127.0.0.1:80/a", "ws://127.1.2.3", "http://localhost:8000", "http://[::1]/"}) {
        EXPECT_FALSE(IsInsecure(safe)) << safe;
    }
    // A loopback address counts only if it is the whole host. Here it is the beginning of a longer
    // name, or a user name before the @. An address without a scheme is insecure too.
    for (const char* open :
         {"http://game.example", "HTTP://game.example", "ws://game.example", "http://127.0.0.1.game.example",
          "http://127.0.0.1@game.example/", "http://128.0.0.1", "ftp://game.example", "game.example", ""}) {
        EXPECT_TRUE(IsInsecure(open)) << open;
    }
}
