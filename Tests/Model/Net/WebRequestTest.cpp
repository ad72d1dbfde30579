/*
 * Checks the client's web requests against a local practice server. Requests run in coroutines
 * that are started and left to themselves, while the tests step the client until the results are
 * there. Covered are the result of a post, the refusal of unencrypted addresses outside of
 * development, and a component that is used again as soon as its request completes.
 */
#include <gtest/gtest.h>

#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/ModelHelper.h"
#include "Model/Net/WChannel.h"
#include "Model/Res/VersionConfig.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Model;

namespace {

using Practice::HttpServer;

TEST(WebRequest, PostsReturnTheBodyOrNothing) {
    HttpServer server([](const HttpServer::Request& request) {
        return HttpServer::Reply{200, "got " + request.body};
    });
    Client client;
    client.Start();
    std::vector<std::optional<std::string>> answers;
    // The coroutine outlives this call, so it gets the url by value and a pointer to the answers
    // instead of references to temporaries.
    const auto post = [](std::vector<std::optional<std::string>>* answers,
                         std::string url) -> Engine::Task<> {
        WebRequestAsync::Headers headers;
        headers.push_back({"token", "t"});
        headers.push_back({"sid", ""});
        // The body contains a zero byte, and its explicit size of 3 keeps what follows. One of the
        // headers has an empty value, which must not prevent the request.
        auto request = ModelHelper::HttpRequest(url, std::string("a\0b", 3), headers);
        std::optional<std::string> answer = co_await request;
        answers->push_back(answer);
    };
    post(&answers, server.Address() + "/a page").Forget();
    EXPECT_TRUE(client.Until([&] { return answers.size() == 1; }));
    EXPECT_EQ(answers[0], std::string("got a\0b", 7));
    // The space in the address has to be encoded before it is sent.
    EXPECT_EQ(server.Requests()[0].target, "/a%20page");

    server.Add({.fault = HttpServer::Fault::ErrorStatus});
    const ExpectedLog expected{server.Address() + ": the server answered with status"};
    post(&answers, server.Address()).Forget();
    EXPECT_TRUE(client.Until([&] { return answers.size() == 2; }));
    // A failed request gives no value, which differs from an empty body.
    EXPECT_EQ(answers[1], std::nullopt);
}

// Attackers could replace the content or take over accounts.
TEST(WebRequest, ReleaseBuildsRefuseInsecureAddresses) {
    // Development builds run through the first check as well, to show that the refusal depends on
    // this option alone.
    for (const bool development : {false, true}) {
        Client client({.development = development});
        client.Start();
        auto& request = ComponentFactory::Create<WebRequestAsync>();
        // Names under .invalid never resolve, so no real server is involved. The refusal must be
        // there at once, without a step of the client.
        auto download = request.DownloadAsync("http://game.invalid/Version.txt");
        const bool isRefused = request.Request()->Error().find("use https://") != std::string::npos;
        EXPECT_EQ(isRefused, !development);
        request.Dispose();
        if (development) continue;
        const ExpectedLog expected{"The game server's connection ws://game.invalid is refused"};
        NetOuterComponent::Instance().Create("ws://game.invalid", {}).Dispose();
        EXPECT_EQ(expected.Count(), 1);
        // The configuration is read-only for its users, so the test has to cast to change the
        // address.
        const_cast<std::string&>(GlobalConfigComponent::Instance().GlobalProto().storeUrl) =
            "http://store.invalid";
        const ExpectedLog page{"the storeUrl http://store.invalid isn't opened"};
        VersionHelper::GotoShop();
    }
}

// The coroutine that waits for a request may reuse or dispose the component immediately.
TEST(WebRequest, CanStartTheNextRequestWhenItCompletes) {
    HttpServer server([](const HttpServer::Request& request) {
        return HttpServer::Reply{200, request.target};
    });
    Client client;
    client.Start();
    std::string log;
    // The lambda captures nothing, because it is destroyed after this statement while its
    // coroutine goes on. Parameters are kept in the coroutine itself.
    [](std::string* log, std::string address) -> Engine::Task<> {
        auto& request = ComponentFactory::Create<WebRequestAsync>();
        for (const char* page : {"/1", "/2", "/3"}) {
            // From the second round on, this runs while the previous request is still completing,
            // and it reuses the same component.
            auto download = request.DownloadAsync(address + page);
            co_await download;
            *log += request.Request()->Body();
        }
        request.Dispose();
    }(&log, server.Address())
                                                     .Forget();
    // The coroutine has ended, including the disposal, when none is alive any more.
    EXPECT_TRUE(client.Until([&] { return Engine::LiveCoroutines() == 0; }));
    EXPECT_EQ(log, "/1/2/3");
}

}  // namespace
