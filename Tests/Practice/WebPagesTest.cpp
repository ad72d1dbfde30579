/*
 * Talks to the practice servers over real connections and checks what they refuse. Two tests send
 * handwritten HTTP requests through RawPeer, because a normal client wouldn't let them choose such
 * headers: one varies the Origin header, the other the account's token. The last one uses the
 * engine's WebSocket connection and sends clock values with its pings.
 */
#include "Tests/Support/RawPeer.h"

#include <gtest/gtest.h>

#include <thread>

#include "Engine/Net/WebSocketConnection.h"
#include "Hotfix/Proto/account.pb.h"
#include "Practice/Servers/AccountServer.h"
#include "Practice/Servers/HttpServer.h"
#include "Practice/Servers/Rulebook.h"
#include "Practice/Servers/WebSocketServer.h"

using Practice::HttpServer;

// Browsers let any page send requests to servers on the player's machine. It could play in his place.
TEST(PracticeServer, RequestsFromWebPagesAreRefused) {
    // The handler accepts everything, so a 403 can only come from the server's own check.
    const HttpServer accounts([](const HttpServer::Request&) { return HttpServer::Reply{200, "a ticket"}; });
    const Practice::WebSocketServer game({});
    // Sends the same request to either server. The port follows the last colon of the address,
    // since the scheme may have one too. The first 12 characters are the protocol and the status,
    // as in "HTTP/1.1 200".
    const auto statusFor = [](const std::string& address, const std::string& origin) {
        const std::string request =
            "GET / HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n"
            "Sec-WebSocket-Version: 13\r\nSec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\n" +
            origin + "\r\n";
        const auto wait = [] { std::this_thread::sleep_for(std::chrono::microseconds(100)); };
        return RawPeer::Ask(std::stoi(address.substr(address.rfind(':') + 1)), request, wait).substr(0, 12);
    };
    const std::string page = "Origin: https://page.example\r\n";
    EXPECT_EQ(statusFor(accounts.Address(), ""), "HTTP/1.1 200");
    EXPECT_EQ(statusFor(accounts.Address(), page), "HTTP/1.1 403");
    EXPECT_EQ(statusFor(game.Address(), ""), "HTTP/1.1 101");
    // The game server ends the connection without any answer.
    EXPECT_EQ(statusFor(game.Address(), page), "");
}

TEST(PracticeServer, RequestsNeedTheTokenOfTheirAccount) {
    using Practice::Rulebook;
    Practice::AccountServer server("");
    // The caller passes an empty reply, whose type decides how the answer is parsed. The body
    // begins after the first empty line, four characters behind the place that find returns.
    const auto post = [&](const google::protobuf::Message& message, const std::string& headers, auto reply) {
        const std::string body = Rulebook::Encode(message), address = server.Address();
        const std::string request =
            "POST / HTTP/1.1\r\nHost: localhost\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" +
            headers + "\r\n" + body;
        const auto wait = [] { std::this_thread::sleep_for(std::chrono::microseconds(100)); };
        const std::string answer =
            RawPeer::Ask(std::stoi(address.substr(address.rfind(':') + 1)), request, wait);
        reply.ParseFromString(answer.substr(answer.find("\r\n\r\n") + 4));
        return reply;
    };
    Hotfix::account_login_c2s login;
    login.set_account("guest");
    const auto account = post(login, "", Hotfix::account_login_s2c());
    ASSERT_EQ(account.code(), 200);
    const std::string sid = "sid: " + std::to_string(account.sid()) + "\r\n";
    const auto bind = [&](const std::string& headers) {
        Hotfix::account_bind_c2s request;
        request.set_third_account("platform");
        return post(request, headers, Hotfix::account_bind_s2c()).code();
    };
    // A missing token and a wrong one are refused alike. Only the token from the login's reply is
    // accepted for this sid.
    EXPECT_EQ(bind(sid), Practice::Refusal::NotSignedIn);
    EXPECT_EQ(bind(sid + "token: practice-1001\r\n"), Practice::Refusal::NotSignedIn);
    EXPECT_EQ(bind(sid + "token: " + account.token() + "\r\n"), 200);
}

// Clients in stepped time send their clock along, and the whole world uses it.
TEST(PracticeServer, NoClientMovesTheClockByMoreThanADay) {
    using Engine::Net::WebSocketConnection;
    const auto now = [] {
        return std::chrono::duration_cast<std::chrono::milliseconds>(
                   std::chrono::system_clock::now().time_since_epoch())
            .count();
    };
    constexpr std::int64_t hour = 3'600'000;
    Practice::WebSocketServer::LinkPointer link;
    Practice::WebSocketServer server(
        {.opened = [&](const Practice::WebSocketServer::LinkPointer& opened) { link = opened; }});
    std::int64_t ahead = 0;
    // The first two clocks are thousands of days off, and the link must stay at the real time. Two
    // hours are within the limit and are taken over. The tolerance of 60'000 milliseconds leaves
    // room for the time the exchange takes.
    for (const std::int64_t sent : {99'999 * hour, -99'999 * hour, 2 * hour}) {
        boost::asio::io_context io;
        // Declared before the connection is made, because the callbacks use it by reference once
        // io.run() calls them.
        std::shared_ptr<WebSocketConnection> socket;
        socket = WebSocketConnection::ToServer(
            io, server.Address(),
            {.opened =
                 [&] {
                     socket->Send(WebSocketConnection::Item::Ping, "frame " + std::to_string(now() + sent));
                 },
             .pong = [&](std::string_view) { socket->Send(WebSocketConnection::Item::Close); }});
        io.run();
        server.Do([&] { ahead = link->Now() - now(); });
        EXPECT_NEAR(static_cast<double>(ahead), sent == 2 * hour ? 2 * hour : 0, 60'000);
    }
}
