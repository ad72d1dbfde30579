#include <gtest/gtest.h>

#include "Practice/Servers/Rules/MailRules.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using namespace std::chrono_literals;

TEST(Mail, LettersAreReadTheirGiftsTakenAndWhatIsReadIsCleared) {
    Client client;
    client.LogIn();
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobbyTop/mailBtn"); }));
    client.Click("UILobbyTop/mailBtn");
    ASSERT_TRUE(client.Shows("UIMail/LoopList/2"));
    const std::string welcome = "UIMail/LoopList/1";
    EXPECT_TRUE(client.Sees(welcome + "/unread_icon"));

    client.Click(welcome);
    ASSERT_TRUE(client.Shows("UIMailDetail"));
    const auto diamonds = client.Diamonds();
    client.Click("UIMailDetail/getBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Diamonds(), diamonds + 200);
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(client.Hides("UIReward"));
    EXPECT_FALSE(client.Sees("UIMailDetail/getBtn"));
    client.Click("UIMailDetail/deleteBtn");
    EXPECT_TRUE(client.Hides("UIMailDetail"));
    EXPECT_EQ(client.Count("UIMail/LoopList"), 2);

    // One comes while he looks, and one runs out.
    client.world.Game().Change([](Practice::Player& player) {
        mail_info mail;
        mail.set_mail_type(2);
        mail.set_content("<b>Hello</b>");
        SendMail(player, mail);
    });
    EXPECT_TRUE(client.Until([&] { return client.Count("UIMail/LoopList") == 3; }));
    client.world.Game().MoveClock(24h * 8);
    client.Click("UIMail/deleteBtn");
    EXPECT_TRUE(client.Until([&] { return client.Count("UIMail/LoopList") == 2; }))
        << "the rules stay for good, and the friend's letter is still to be read";
    client.Click("UIMail/LoopList/1");
    ASSERT_TRUE(client.Shows("UIMailDetail"));
    client.Click("UIMailDetail/closeBtn");
    client.Click("UIMail/deleteBtn");
    EXPECT_TRUE(client.Until([&] { return client.Count("UIMail/LoopList") == 1; }));
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobbyTop/mailBtn"); }));
}

TEST(Mail, ALongLetterIsMovedThroughItsPlace) {
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) {
        mail_info mail;
        mail.set_mail_type(1);
        for (int i = 0; i < 100; ++i) mail.set_content(mail.content() + "And so on.\n");
        SendMail(player, mail);
    });
    client.world.Game().Next<get_mail_info_c2s>({.delay = 800ms});
    client.Click("UILobbyTop/mailBtn");
    const auto isEmpty = [&] { return client.Sees("UIMail/emptyParent"); };
    client.Until([&] { return isEmpty() || client.Count("UIMail/LoopList") > 0; });
    EXPECT_FALSE(isEmpty()) << "the letters were still on their way";

    client.Click("UIMail/LoopList/1");
    ASSERT_TRUE(client.Shows("UIMailDetail"));
    const auto place = [&] {
        return client.Part("UIMailDetail/hrefContentText").transform.LocalPosition().y;
    };
    const float before = place();
    client.Swipe("UIMailDetail/viewport", {0, 300});
    EXPECT_GT(place(), before);
}
