#include <gtest/gtest.h>

#include "Tests/Support/Client.h"

TEST(MessageBoard, WordsReachEverybodyAndTheHastyWait) {
    Client client;
    client.LogIn();
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobby/chatBtn"); }));
    client.Click("UILobby/chatBtn");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/4")) << "what the neighbours have said";

    const auto say = [&](const std::string& words) {
        client.Type("UIMessageBoard/input", words);
        client.Click("UIMessageBoard/sendBtn");
    };
    say("\u3000 \u3000");
    EXPECT_TRUE(client.Sees("UISystemTips")) << "that is nothing";
    say("  Hello, <b>idiot</b>! ");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/5"));
    EXPECT_NE(client.Text("UIMessageBoard/LoopList/5/messageHref").find("*****"), std::string::npos);
    say("Again");
    EXPECT_TRUE(client.Sees("UISystemTips"));
    EXPECT_EQ(client.Count("UIMessageBoard/LoopList"), 6);
    client.Click("UIMessageBoard/closeBtn");
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobby/chatBtn"); }));
}
