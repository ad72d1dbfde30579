/*
 * Checks that HTTPS requests and secure web sockets accept a server only if its certificate has a
 * known issuer and was issued for the name in the address. Two local servers without encryption
 * stand behind TLS proxies. The environment variable SSL_CERT_FILE decides which issuer the client
 * knows, so the order of the checks matters.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Net/HttpRequest.h"
#include "Engine/Net/WebSocket.h"
#include "Practice/Servers/HttpServer.h"
#include "Practice/Servers/WebSocketServer.h"
#include "Tests/Support/TlsProxy.h"

using namespace Engine;

TEST(Tls, CertificatesAreVerified) {
    Application client({.time = Clock::Mode::Stepped});
    const Practice::HttpServer pages([](const auto&) { return Practice::HttpServer::Reply{200, "page"}; });
    const Practice::WebSocketServer game(
        {.message = [](const auto& link, std::string_view message) { link->Send(std::string(message)); }});
    const TlsProxy securePages(pages.Address()), secureGame(game.Address());

    const auto get = [&](std::string address) {
        HttpRequest request(std::move(address));
        while (!request.IsDone()) client.Step();
        return request.Error().empty() ? request.Body() : "error";
    };
    const auto talk = [&](const std::string& address) {
        std::atomic<bool> failed = false, heard = false;
        WebSocket socket(address, {.message = [&](std::string_view) { heard = true; },
                                   .failed = [&](std::string_view) { failed = true; }});
        client.Step();
        if (socket.IsOpen()) socket.Send("hello");
        client.Step();
        // An empty result means neither an answer nor a failure, and matches none of the
        // expectations.
        return failed ? "error" : heard ? "page" : "";
    };
    const auto elsewhere = [](std::string address) {
        // The same server is reached under another name, for which its certificate wasn't issued.
        return address.replace(address.find("127.0.0.1"), 9, "localhost");
    };

    EXPECT_EQ(get(securePages.Address("https")), "error") << "the issuer is unknown";
    EXPECT_EQ(talk(secureGame.Address("wss")), std::string("error"));
    setenv("SSL_CERT_FILE", securePages.Certificate().c_str(), 1);
    EXPECT_EQ(get(securePages.Address("https")), "page");
    EXPECT_EQ(get(elsewhere(securePages.Address("https"))), "error") << "issued for another name";
    // This replaces the pages' certificate, so now only the game's is known.
    setenv("SSL_CERT_FILE", secureGame.Certificate().c_str(), 1);
    EXPECT_EQ(talk(secureGame.Address("wss")), std::string("page"));
    EXPECT_EQ(talk(elsewhere(secureGame.Address("wss"))), std::string("error"));
    // The variable belongs to the whole process and would otherwise affect tests that run later.
    unsetenv("SSL_CERT_FILE");
}
