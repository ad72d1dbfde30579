/*
 * Checks which chat messages the client keeps, announces and shows. MessageBoardRecords answers
 * the component's requests itself and reads the result after Update, so it needs no window. The
 * other tests play a client against the practice server, where client.Ask sends a message past the
 * window and its input. Where a further message has to be accepted, the clock is first moved on by
 * a minute, because sending is limited in time.
 */
#include <gtest/gtest.h>

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Social/MessageBoardComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

struct MessageBoardRecords : GameRecords {
    MessageBoardRecords()
        : GameRecords(TestTables({{"chat_proto", "Id  save_message_limit\n1  4\n3  4\n"},
                                  {"const_params", "Id  values\n1046  0\n1047  0\n"}})) {}

    // Returns the sequence numbers that are kept after the server has sent these.
    std::vector<int> KeptAfter(int channel, const std::vector<int>& numbers) {
        Answer<get_message_c2s, get_message_s2c>([&](const get_message_c2s&) {
            get_message_s2c reply;
            for (const int number : numbers) reply.add_msgs()->set_sequence(number);
            return reply;
        });
        auto& board = MessageBoardComponent::Instance();
        // The channel is chosen first, so that Update asks for its messages; the answer is in
        // place when Update returns. The board keeps messages between calls, so the numbers
        // expected in a test build on one another.
        board.ShowChannel(channel);
        board.Update();
        std::vector<int> kept;
        for (const auto& message : board.GetMessage(channel)) kept.push_back(message.sequence());
        return kept;
    }
};

}  // namespace

TEST_F(MessageBoardRecords, MessagesBeforeAGapAreDropped) {
    using Numbers = std::vector<int>;
    constexpr int world = MessageBoardChannelDefine::World, recruit = MessageBoardChannelDefine::Recruit;
    // The limit is 4 messages a channel. When 7, 8 and 9 join 5 and 6, the oldest is dropped and 6
    // to 9 remain. 12 doesn't follow 9, so the world channel starts anew with 12 and 13, while the
    // recruit channel keeps 5 and 6 beside 12.
    EXPECT_EQ(KeptAfter(world, {6, 5}), Numbers({5, 6}));
    EXPECT_EQ(KeptAfter(world, {7, 9, 8}), Numbers({6, 7, 8, 9}));
    EXPECT_EQ(KeptAfter(world, {12, 13}), Numbers({12, 13})) << "10 and 11 are missing";
    EXPECT_EQ(KeptAfter(recruit, {5, 6}), Numbers({5, 6}));
    EXPECT_EQ(KeptAfter(recruit, {12}), Numbers({5, 6, 12}))
        << "recruitment offers are kept in spite of gaps";
}

TEST_F(MessageBoardRecords, OnlyTheChannelThatWindowsShowHasNewMessages) {
    const auto hasNews = [&](int channel) {
        Answer<get_channel_info_c2s, get_channel_info_s2c>([=](const get_channel_info_c2s&) {
            get_channel_info_s2c reply;
            channel_info& info = *reply.add_channels();
            info.set_channel(channel);
            info.set_max_sequence(5);
            return reply;
        });
        MessageBoardComponent::Instance().Update();
        return MessageBoardComponent::Instance().HasNewMessage();
    };
    EXPECT_FALSE(hasNews(MessageBoardChannelDefine::Guild)) << "it isn't in the table, either";
    EXPECT_FALSE(hasNews(MessageBoardChannelDefine::Recruit));
    EXPECT_TRUE(hasNews(MessageBoardChannelDefine::World));
}

TEST(MessageBoard, PracticeMessagesAreInTheSystemLanguage) {
    // The language is taken from the environment while the client is built, so the variable is
    // needed only then, and is removed before it can reach later tests.
    setenv("LC_ALL", "zh_CN.UTF-8", 1);
    Client client;
    unsetenv("LC_ALL");
    client.LogIn();
    client.Click("UILobby/chatBtn");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/0"));
    EXPECT_EQ(client.Text("UIMessageBoard/LoopList/0/messageHref"), "今天有人见到妮克丝吗？");
}

TEST(MessageBoard, ScrollPositionIsKeptWhenOldMessagesAreRemoved) {
    Client client;
    client.LogIn();
    const_cast<chat_proto&>(*ConfigComponent::Get<chat_proto>(1)).save_message_limit = 15;
    client.Click("UILobby/chatBtn");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/4"));
    const auto row = [](int index) { return "UIMessageBoard/LoopList/" + std::to_string(index); };
    const auto hear = [&](int number) {
        client.world.Game().MoveClock(1min);
        send_message_c2s message;
        message.set_channel(1);
        message.set_content("News " + std::to_string(number));
        client.Ask(message);
        client.Step(30);
    };
    // The 5 messages of the practice world and these 10 reach the limit of 15, so the rows run
    // from 0 to 14 and a further message pushes out the oldest.
    for (int i = 0; i < 10; ++i) hear(i);
    ASSERT_TRUE(client.Shows(row(14)));
    client.Swipe("UIMessageBoard/LoopList", {0, -350});
    client.Step(150);  // until it stops scrolling
    // Searches upwards from the last row for the lowest one in sight. If that were still row 14,
    // the swipe wouldn't have left the end of the list.
    int read = 14;
    while (!client.Sees(row(read))) --read;
    ASSERT_LT(read, 14);
    const std::string words = client.Text(row(read) + "/messageHref");
    const float place = client.Part(row(read)).transform.Position().y;
    hear(10);
    hear(11);
    // Two old messages are gone, so what was row 12, for example, is now row 10. On the screen it
    // may not have moved at all.
    EXPECT_EQ(client.Text(row(read - 2) + "/messageHref"), words);
    EXPECT_EQ(client.Part(row(read - 2)).transform.Position().y, place);
}

TEST(MessageBoard, MessagesAreFilteredAndRateLimited) {
    Client client;
    client.LogIn();
    client.Step(90);
    EXPECT_FALSE(client.IsDotted("UILobby/chatBtn"))
        << "messages from before the first login don't count as new";
    client.Click("UILobby/chatBtn");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/4")) << "the messages of the practice world";

    const auto say = [&](const std::string& words) {
        client.Type("UIMessageBoard/input", words);
        client.Click("UIMessageBoard/sendBtn");
    };
    // U+3000 is the ideographic space, so trimming has to know more than ASCII blanks.
    say("\u3000 \u3000");
    EXPECT_TRUE(client.Sees("UISystemTips")) << "it is only white space";
    say("  Hello, <b>idiot</b>! ");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/5"));
    EXPECT_NE(client.Text("UIMessageBoard/LoopList/5/messageHref").find("*****"), std::string::npos);
    say("Again");
    EXPECT_TRUE(client.Sees("UISystemTips"));
    EXPECT_EQ(client.Count("UIMessageBoard/LoopList"), 6);

    const auto hears = [&](int count) {
        client.world.Game().MoveClock(1min);
        send_message_c2s message;
        message.set_channel(1);
        message.set_content("News");
        client.Ask(message);
        return client.Until([&] { return client.Count("UIMessageBoard/LoopList") == count; });
    };
    ASSERT_TRUE(hears(7) && hears(8));
    EXPECT_TRUE(client.Shows("UIMessageBoard/LoopList/7"));
    // At its end, the list follows new messages. After this swipe the oldest row has to stay in
    // view when the ninth message arrives.
    client.Swipe("UIMessageBoard/LoopList", {0, -500});
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/0") && hears(9));
    EXPECT_TRUE(client.Sees("UIMessageBoard/LoopList/0")) << "he has scrolled up";
    client.world.Game().MoveClock(1min);
    // A message of his own brings the player back to the end, even from the top.
    say("Indeed");
    EXPECT_TRUE(client.Shows("UIMessageBoard/LoopList/9"));
    client.Click("UIMessageBoard/closeBtn");
    // The dot has to be off first, so that its return can only come from the next message.
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobby/chatBtn"); }));
    client.world.Game().MoveClock(1min);
    send_message_c2s message;
    message.set_channel(1);
    message.set_content("Anybody?");
    client.Ask(message);
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobby/chatBtn"); }));
}

TEST(MessageBoard, MessagesArriveAfterTheServerHasSetItsClockBack) {
    Client client;
    client.LogIn();
    client.Click("UILobby/chatBtn");
    ASSERT_TRUE(client.Shows("UIMessageBoard/LoopList/4"));
    // Times noted before this now lie an hour ahead of the server. The new message still has to be
    // added, as the sixth.
    client.world.Game().MoveClock(-1h);
    send_message_c2s message;
    message.set_channel(1);
    message.set_content("News");
    client.Ask(message);
    EXPECT_TRUE(client.Shows("UIMessageBoard/LoopList/5"));
}
