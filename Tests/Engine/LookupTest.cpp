/*
 * Tests name lookups and IPv6 addresses over real sockets on this machine. A getaddrinfo defined
 * here takes the place of the system's for the whole program, stalls for one host name and passes
 * other calls on. The first test abandons two connections to that host and then times two good
 * ones; the second plays the server itself with a plain listening socket.
 */
#include <arpa/inet.h>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <unistd.h>

#include <thread>

#include "Engine/Core/Application.h"
#include "Engine/Net/HttpRequest.h"
#include "Engine/Net/WebSocket.h"
#include "Practice/Servers/HttpServer.h"
#include "Practice/Servers/WebSocketServer.h"

using namespace Engine;
using namespace std::chrono_literals;

namespace {

constexpr auto lookupTimeout = 4s;

}  // namespace

// Replaces the system's function: the name server for this host doesn't respond.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* hints, addrinfo** list) {
    // RTLD_NEXT finds the definition that comes after this one; a plain call of getaddrinfo would
    // end up here again.
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (host && std::string_view(host) == "dead.test") {
        std::this_thread::sleep_for(lookupTimeout);
        return EAI_AGAIN;
    }
    return system(host, service, hints, list);
}

TEST(Lookup, ADeadNameServerDelaysNoOtherConnections) {
    Application client({.time = Clock::Mode::Real});
    Practice::WebSocketServer gameServer({});
    Practice::HttpServer webServer([](const Practice::HttpServer::Request&) {
        return Practice::HttpServer::Reply{200, "page"};
    });
    // Taken before the dead connections begin, so that time spent in their destructors counts too.
    const auto begin = std::chrono::steady_clock::now();
    {
        // Both objects are destroyed at the end of this block, while their lookups still have
        // almost 4 s to go.
        const WebSocket deadSocket("ws://dead.test:1", {});
        const HttpRequest deadPage("http://dead.test:1");
        client.Step();
        std::this_thread::sleep_for(50ms);  // both look their names up now
    }
    const WebSocket socket(gameServer.Address(), {});
    const HttpRequest page(webServer.Address());
    // Gives up after 8 s, so a failure ends the test instead of hanging it.
    while (!(socket.IsOpen() && page.IsDone()) &&
           std::chrono::steady_clock::now() - begin < 2 * lookupTimeout) {
        std::this_thread::sleep_for(5ms);
        client.Step();
    }
    EXPECT_EQ(page.Body(), "page");
    EXPECT_LT(std::chrono::steady_clock::now() - begin, lookupTimeout / 2);
}

TEST(Lookup, IPv6AddressesAreSupported) {
    const int listener = socket(AF_INET6, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in6 address{.sin6_family = AF_INET6,
                         .sin6_port = 0,
                         .sin6_flowinfo = 0,
                         .sin6_addr = in6addr_loopback,
                         .sin6_scope_id = 0};
    socklen_t size = sizeof(address);
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0) GTEST_SKIP() << "no IPv6 here";
    ASSERT_EQ(listen(listener, 1), 0);
    // Port 0 let the system choose a port; this reads back which one it was.
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    const std::string host = "[::1]:" + std::to_string(ntohs(address.sin6_port));

    Application client({.time = Clock::Mode::Real});
    const WebSocket socket("ws://" + host + "/game", {});
    // Blocks this thread until the socket connects, so connecting can't depend on client.Step.
    const int connection = accept(listener, nullptr, nullptr);
    std::array<char, 1000> request{};
    // The last byte stays zero, which ends the text for the search below.
    ASSERT_GT(read(connection, request.data(), request.size() - 1), 0);
    EXPECT_NE(std::string(request.data()).find("Host: " + host), std::string::npos) << request.data();
    close(connection);
    close(listener);
}
