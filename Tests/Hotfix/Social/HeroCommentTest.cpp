#include <gtest/gtest.h>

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
    ASSERT_TRUE(client.Until([&] { return !client.Sees(first); }));
    ASSERT_TRUE(client.Shows(first));
    EXPECT_NE(client.Text(first + "/titleText"), "Brave") << "others are liked more";
}
