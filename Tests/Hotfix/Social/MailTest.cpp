/*
 * Checks which mails are claimed together, and how the mail windows show, pay out, delete and
 * scroll them. MailRecords pushes mails into the component and catches the request that it sends.
 * The other tests play a client against the practice server and use SendMail to put mails into the
 * player's box. Mails sent before the window opens are loaded for it, and one sent later has to
 * appear by itself.
 */
#include <gtest/gtest.h>

#include "Engine/Ui/RecyclingView.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/mail.pb.h"
#include "Hotfix/Social/MailComponent.h"
#include "Practice/Servers/Rules/MailRules.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

struct MailRecords : GameRecords {
    // Row 1001 describes the item that is attached to the mails below.
    MailRecords() : GameRecords(TestTables({{"item_proto", "Id  type\n1001  2\n"}})) {}
};

}  // namespace

// The server refuses the whole request if one of the mails has expired.
TEST_F(MailRecords, ReceiveAllSkipsExpiredMails) {
    const auto now = static_cast<int>(TimeHelper::ServerNowSeconds());
    update_mail_infos_s2c push;
    const auto add = [&](const char* sid, int state, int expires, int gifts) {
        mail_info& mail = *push.add_mail_infos();
        mail.set_mailsid(sid);
        mail.set_mail_type(MailDefine::TYPE_GM);
        mail.set_state(state);
        mail.set_expire_time(expires);
        if (gifts == 0) return;
        reward_info& gift = *mail.add_attachments();
        gift.set_type(2);
        gift.set_tid(1001);
        gift.set_count(gifts);
    };
    // An expiry time of 0 means that the mail doesn't expire. Of the five, "taken" has been
    // claimed, "run out" expired a second ago and "empty" has no gifts, so "new" and "read"
    // remain, in this order.
    add("new", MailDefine::STATE_UNREAD, 0, 1);
    add("read", MailDefine::STATE_READED, now + 60, 1);
    add("taken", MailDefine::STATE_GOT, now + 60, 1);
    add("run out", MailDefine::STATE_UNREAD, now - 1, 1);
    add("empty", MailDefine::STATE_UNREAD, 0, 0);
    Push(push);
    std::vector<std::string> asked;
    Answer<receive_reward_mail_c2s, receive_reward_mail_s2c>([&](const receive_reward_mail_c2s& request) {
        asked.assign(request.mailsids().begin(), request.mailsids().end());
        return receive_reward_mail_s2c();
    });
    // The task isn't awaited, so the request has to go out before ReceiveAll first pauses.
    MailComponent::Instance().ReceiveAll().Forget();
    // The parentheses keep the macro from splitting its arguments at the comma between the braces.
    EXPECT_EQ(asked, (std::vector<std::string>{"new", "read"}));
}

TEST(Mail, MailsAreReadClaimedAndDeleted) {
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

    // A mail arrives while the window is open, and another one expires.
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
        << "the rules can't be deleted, and the friend's mail is unread";
    // Opening the friend's mail marks it as read, so the second deletion takes it too: 3 mails
    // became 2, and now 1.
    client.Click("UIMail/LoopList/1");
    ASSERT_TRUE(client.Shows("UIMailDetail"));
    client.Click("UIMailDetail/closeBtn");
    client.Click("UIMail/deleteBtn");
    EXPECT_TRUE(client.Until([&] { return client.Count("UIMail/LoopList") == 1; }));
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobbyTop/mailBtn"); }));
}

TEST(Mail, TheListKeepsItsPlaceWhenAMailIsDeleted) {
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) {
        mail_info mail;
        mail.set_mail_type(1);
        for (int i = 0; i < 30; ++i) SendMail(player, mail);
    });
    client.Click("UILobbyTop/mailBtn");
    ASSERT_TRUE(client.Shows("UIMail/LoopList/0"));
    auto& list = *client.Part("UIMail/LoopList").Get<Engine::RecyclingView>();
    list.ScrollTo(15, Engine::RecyclingView::Jump);
    // Row 17 lies below the first visible row, so its removal moves only the rows after it, and 15
    // has to remain the first.
    client.Click("UIMail/LoopList/17");
    client.Click("UIMailDetail/deleteBtn");
    ASSERT_TRUE(client.Hides("UIMailDetail"));
    EXPECT_EQ(list.FirstVisible(), 15);
}

TEST(Mail, LongMailsCanBeScrolled) {
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) {
        mail_info mail;
        mail.set_mail_type(1);
        for (int i = 0; i < 100; ++i) mail.set_content(mail.content() + "And so on.\n");
        SendMail(player, mail);
    });
    // The delay must be set before the tap that opens the window, since Next applies to the
    // request that follows.
    client.world.Game().Next<get_mail_info_c2s>({.delay = 800ms});
    client.Click("UILobbyTop/mailBtn");
    const auto isEmpty = [&] { return client.Sees("UIMail/emptyParent"); };
    // Stops at whichever comes first, the notice of an empty box or the mails, so a notice shown
    // too early is caught.
    client.Until([&] { return isEmpty() || client.Count("UIMail/LoopList") > 0; });
    EXPECT_FALSE(isEmpty()) << "the mails were still being loaded";

    client.Click("UIMail/LoopList/1");
    ASSERT_TRUE(client.Shows("UIMailDetail"));
    const auto place = [&] {
        return client.Part("UIMailDetail/hrefContentText").transform.LocalPosition().y;
    };
    const float before = place();
    client.Swipe("UIMailDetail/viewport", {0, 300});
    // The text moves up with the finger, which makes its y grow.
    EXPECT_GT(place(), before);
}
