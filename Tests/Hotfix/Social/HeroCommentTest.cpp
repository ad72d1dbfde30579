/*
 * Checks how a comment on a hero is written, rewarded, listed and liked, and how the list of
 * comments scrolls. The first test plays against the practice server. The second replaces the
 * server's answers through gameServerCall to get comments of a known length, and has to remove the
 * replacement at its end.
 */
#include <gtest/gtest.h>

#include "Engine/Ui/RecyclingView.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/comments.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

TEST(HeroComment, TheFirstCommentIsRewardedAndPublished) {
    Client client;
    client.LogIn();
    int hero = 0;
    client.world.Game().Change([&](Practice::Player& player) {
        // The hero is picked by his sid, but the comment window is opened with his tid, which is
        // therefore carried out of the lambda by reference.
        role_info& role = player.Hero(player.possessions.Heroes().front().sid());
        hero = role.tid();
        player.possessions.Set(role, AttrKeyDefine::GRADE, 3);
    });
    ASSERT_TRUE(client.Shows("UIHeroEvaluate")) << "his grade is high enough";
    client.Click("UIHeroEvaluate/starGrid/4");
    client.Type("UIHeroEvaluate/titleInput", "Brave");
    client.Type("UIHeroEvaluate/contentInput", "He never runs.");
    client.Click("UIHeroEvaluate/sendBtn");
    client.Click("UIConfirm/yesBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");

    UIComponent::Instance().Show("UIHeroComment", hero);
    const std::string first = "UIHeroComment/loopList/0";
    ASSERT_TRUE(client.Shows(first));
    EXPECT_EQ(client.Text(first + "/titleText"), "Brave");
    client.Click(first + "/openBtn");
    EXPECT_TRUE(client.Sees(first + "/contentGroup"));
    client.Click(first + "/likeBtn");
    EXPECT_TRUE(client.Until([&] { return client.Text(first + "/likeText") == "1"; }));
    client.Click("UIHeroComment/evaluateBtn");
    EXPECT_TRUE(client.Sees("UISystemTips")) << "one comment a day";
    client.Click("UIHeroComment/UITabGroup/1");
    // The old rows must vanish before the new ones are awaited; otherwise the title could be read
    // from the tab just left.
    ASSERT_TRUE(client.Until([&] { return !client.Sees(first); }));
    ASSERT_TRUE(client.Shows(first));
    EXPECT_NE(client.Text(first + "/titleText"), "Brave") << "others are liked more";
}

TEST(HeroComment, ACommentOpensAtItsBeginning) {
    Client client;
    client.LogIn();
    gameServerCall.Value() = [](const google::protobuf::Message&) -> Engine::Task<MessagePointer> {
        const auto reply = std::make_shared<hero_comment_list_s2c>();
        reply->set_code(200);
        for (int i = 0; i < 10; ++i) {
            hero_comment_info& comment = *reply->add_comments();
            comment.set_id(std::to_string(i));
            comment.set_player_img("hero_brann");
            // The 25 line breaks make 26 lines, so an open comment is tall enough to scroll
            // through.
            comment.set_content(std::string(25, '\n') + "That's all.");
        }
        co_return reply;
    };
    UIComponent::Instance().Show("UIHeroComment", 1001);
    const std::string list = "UIHeroComment/loopList", second = list + "/1/openBtn";
    client.Click(list + "/0/openBtn");
    for (int i = 0; i < 2; ++i) {
        client.Swipe(list, {0, 250});
        // Ends the movement that a swipe leaves behind, so the taps below don't meet a moving
        // list.
        client.Part(list).Get<Engine::RecyclingView>()->StopMovement();
    }
    // Closing the first comment takes away its height above the second, so the list has to adjust
    // its position to keep the second within reach.
    client.Click(second);  // closes the first one
    client.Click(second);  // can still be touched

    // The other tab begins at the top, too, also when the player returns to it.
    const auto first = [&] { return client.Part(list).Get<Engine::RecyclingView>()->FirstVisible(); };
    EXPECT_EQ(first(), 1);
    for (const char* tab : {"1", "0"}) {
        client.Click(std::string("UIHeroComment/UITabGroup/") + tab);
        client.Step(5);
        EXPECT_EQ(first(), 0);
        // Leaves the list scrolled, so that the next tab can't begin at 0 by chance.
        client.Swipe(list, {0, 400});
    }
    gameServerCall.Value() = nullptr;
}
