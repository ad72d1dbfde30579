/*
 * Tests the windows in which a player raises, equips, changes and picks heroes. HeroView prepares
 * a hero on the simulated server, waits until the client knows her and opens her view with taps.
 * The tests then change the server's data or tap buttons, wait until the client has caught up, and
 * compare the text on screen with the client's hero data. That wait matters, since a change on the
 * server is not visible at once. Some windows are opened or closed by code where the way there is
 * not the subject.
 */
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

const std::string tabs = "UIRoleView/UIRoleviewTabGroup/node/", detail = "UIRoleView/UIRoleviewDetail/",
                  stars = "UIRoleView/UIRoleviewStar/", classes = "UIRoleView/UIRoleviewClass/";

// Opens the view of Ysolde, the only earth hero with four stars. The player can pay for some levels.
struct HeroView {
    // The extra heroes pay for a fifth star later: two Ysoldes and another hero, with three stars
    // each, fill its three slots, and level 5 leaves something to refund. The wait asks for four
    // stars because `sid` must name the hero to be raised and not one of these.
    explicit HeroView(int level = 1, int grade = 0) {
        client.LogIn();
        client.world.Game().Change([&](Practice::Player& player) {
            auto& hero = player.possessions.AddHero(ysolde, 4, level);
            player.possessions.Set(hero, AttrKeyDefine::GRADE, grade);
            for (int i = 0; i < 2; ++i) player.possessions.AddHero(ysolde, 3, 5);
            player.possessions.AddHero(1006, 3, 1);
        });
        client.Until([&] { return RoleComponent::Instance().GetRolesByTidAndStar(ysolde, 4).size() == 1; });
        sid = RoleComponent::Instance().GetRolesByTidAndStar(ysolde, 4).front()->Sid;
        client.Click("UIQuickBar/btnGrid/3");
        client.Click("UIRoleMain/raceGrid/1");
        client.Click("UIRoleMain/LoopList/0");
        EXPECT_TRUE(client.Shows(detail + "btnGrade"));
    }
    // Reads the client's hero data, while Level reads the text on screen, and the two need not
    // change in the same frame. The hero must still exist, as GetCreatureData finds nothing for a
    // removed one.
    std::int64_t Get(int key) const { return RoleComponent::Instance().GetCreatureData(sid)->GetByKey(key); }
    std::string Level() const { return client.Text(detail + "levelText"); }

    static constexpr int ysolde = 1001;
    Client client;
    std::string sid;
};

}  // namespace

TEST(HeroView, LevelsRiseWhileTheButtonIsHeld) {
    HeroView view;
    EXPECT_EQ(view.Level(), "Level 1/80");
    const std::int64_t power = view.Get(AttrKeyDefine::FIGHT_POWER);
    // A step after one second, then one every 200 ms.
    view.client.Hold(detail + "btnGrade", 1500);
    ASSERT_TRUE(view.client.Until([&] { return view.Get(AttrKeyDefine::LEVEL) == 4; })) << view.Level();
    EXPECT_EQ(view.Level(), "Level 4/80");
    EXPECT_GT(view.Get(AttrKeyDefine::FIGHT_POWER), power);
    EXPECT_EQ(view.client.Text(detail + "fightText"), std::to_string(view.Get(AttrKeyDefine::FIGHT_POWER)));

    // The window shows the server's level if the request is refused, if the push is late, and otherwise.
    using ReplyOptions = Practice::GameServer::ReplyOptions;
    // Each round sends one request and builds on the one before: the refusal leaves level 4, the
    // late push gives 5 and the plain reply 6. The first pair is spelled out because the bare
    // braces after it take its type.
    for (const auto& [options, level] : {std::pair{ReplyOptions{.code = 400}, "Level 4/80"},
                                         {{.pushesComeLate = true}, "Level 5/80"},
                                         {{}, "Level 6/80"}}) {
        view.client.world.Game().Next<upgrade_level_c2s>(options);
        view.client.Click(detail + "btnGrade");
        view.client.Step(20);
        EXPECT_EQ(view.Level(), level);
    }
}

TEST(HeroView, UpdatesOfOtherHeroesDontInterruptLevelUps) {
    HeroView view;
    view.client.finger.Press(view.client.Part(detail + "btnGrade"));
    ASSERT_TRUE(view.client.Until([&] { return view.Level() == "Level 4/80"; }));
    view.client.world.Game().Change([](Practice::Player& player) {
        auto& hero = player.Hero(player.possessions.Heroes().front().sid());
        player.possessions.Set(hero, AttrKeyDefine::LEVEL, 70);
    });
    // Waits for any change instead of level 5, so that a reset or a wrong level fails in the next
    // line and isn't waited out.
    ASSERT_TRUE(view.client.Until([&] { return view.Level() != "Level 4/80"; }));
    EXPECT_EQ(view.Level(), "Level 5/80");
    view.client.finger.Release();
    EXPECT_TRUE(view.client.Until([&] { return view.Get(AttrKeyDefine::LEVEL) >= 5; }));
}

TEST(HeroView, GearOfOtherHeroesShowsNoGains) {
    HeroView view;
    view.client.Click(detail + "btnGrade");
    const auto tip = [&] {
        const auto& group = view.client.Part("UIRoleView/UIFightChangeTipItem/alphaGroup");
        return group.Get<Engine::OpacityGroup>()->alpha;
    };
    view.client.Step();
    // The gain from the level-up has to appear and fade first, or its remains would be taken for a
    // gain from the helmet.
    ASSERT_TRUE(view.client.Until([&] { return tip() == 1; }));
    ASSERT_TRUE(view.client.Until([&] { return tip() == 0; }));
    const auto helmet = [&](const std::string& hero) {
        view.client.world.Game().Change([&](Practice::Player& player) {
            player.possessions.AddItem(4001011, 1);
            // Relies on AddItem appending: the last item is then the helmet just added, and not
            // one that is worn already.
            const std::string sid = player.possessions.Items().back().sid();
            EXPECT_TRUE(player.possessions.PutOn(player.Hero(hero), sid));
        });
        view.client.Step(40);
    };
    const auto heroes = RoleComponent::Instance().GetRoleListDefault();
    helmet(heroes.back()->Sid);
    EXPECT_EQ(tip(), 0);
    helmet(view.sid);
    EXPECT_GT(tip(), 0);
    // Nor does the difference between two heroes.
    view.client.Click("UIRoleView/btnRightArrow");
    helmet(heroes.back()->Sid);
    EXPECT_FALSE(view.client.Sees("UIRoleView/UIFightChangeTipItem"));
}

TEST(HeroView, MissingItemsAreNamed) {
    HeroView view;
    view.client.world.Game().Change([](Practice::Player& player) {
        player.Pay({{CurrencyDefine::Gold, 50'000}});
    });
    ASSERT_TRUE(view.client.Until([&] { return view.client.Gold() == 0; }));
    EXPECT_FALSE(view.client.IsDotted(detail + "btnGrade"));
    view.client.Click(detail + "btnGrade");
    EXPECT_TRUE(view.client.Shows("UISystemTips"));
    EXPECT_EQ(view.Level(), "Level 1/80");
}

TEST(HeroView, HoldingTheButtonToTheLevelCapOpensTheNextGrade) {
    HeroView view(78);
    view.client.world.Game().Change(
        [](Practice::Player& player) { player.possessions.AddItem(CurrencyDefine::RoleExp, 50'000); });
    view.client.world.Game().Next<upgrade_level_c2s>({.pushesComeLate = true});
    // From level 78, the steps at 1000 and 1200 ms reach the cap of 80. The one at 1400 ms finds
    // no level left to raise, so the grade window opens.
    view.client.Hold(detail + "btnGrade", 1600);
    ASSERT_TRUE(view.client.Shows("UIRoleGradeUpgrade/current_attrs/0"));
    // The window can open before the late push has arrived, so the level is awaited before the
    // health is compared.
    ASSERT_TRUE(view.client.Until([&] { return view.Get(AttrKeyDefine::LEVEL) == 80; }));
    EXPECT_EQ(view.client.Text("UIRoleGradeUpgrade/current_attrs/0"),
              "Health " + std::to_string(view.Get(AttrKeyDefine::MAX_HP)));
}

TEST(HeroView, GradesLeadToTheNextStar) {
    HeroView view(80);
    view.client.Click("UIRoleView/evaluateBtn");  // loads which heroes the player has rated
    ASSERT_TRUE(view.client.Shows("UIHeroComment/loopList/0"));
    UIComponent::Instance().Hide("UIHeroComment");
    view.client.Click(tabs + "3");  // locked until the highest grade
    EXPECT_TRUE(view.client.Shows("UISystemTips"));
    // The levels are 80, 85 and 90, the cap before each grade, because below the cap the same
    // button would raise the level instead of opening the grade window. After the third grade, the
    // tab that was locked above can be used.
    for (int grade = 1; grade <= 3; ++grade) {
        view.client.world.Game().Change([&](Practice::Player& player) {
            auto& hero = player.Hero(view.sid);
            player.possessions.Set(hero, AttrKeyDefine::LEVEL, 75 + 5 * grade);
            player.possessions.AddItem(CurrencyDefine::RoleGrade, 100);
        });
        ASSERT_TRUE(view.client.Until([&] { return view.Get(AttrKeyDefine::LEVEL) == 75 + 5 * grade; }));
        view.client.Click(detail + "btnGrade");
        view.client.Click("UIRoleGradeUpgrade/btn_upgrade");
        ASSERT_TRUE(view.client.Shows("UIRoleStarUp/fightText"));
        EXPECT_NE(view.client.Text("UIRoleStarUp/fightText"), "<color=#50C380>+0</color>");
        UIComponent::Instance().OnBlackClick();
        ASSERT_TRUE(view.client.Hides("UIRoleStarUp"));
    }
    // The client asks for a rating at this point.
    view.client.Click("UIHeroEvaluate/closeBtn");
    view.client.Click("UIConfirm/yesBtn");

    view.client.Click(tabs + "3");
    ASSERT_EQ(view.client.Count(stars + "role_items"), 3);
    view.client.Click(stars + "upgradeBtn");  // no heroes are chosen yet
    view.client.Step(20);
    EXPECT_EQ(view.Get(AttrKeyDefine::STAR), 4);
    for (int slot = 0; slot < 3; ++slot) {
        view.client.Click(stars + "role_items/" + std::to_string(slot));
        ASSERT_TRUE(view.client.Shows("UIRoleCostSelect"));
        int head = 0;  // heroes in the team are locked
        while (view.client.Sees("UIRoleCostSelect/role_list/" + std::to_string(head) + "/lock")) ++head;
        view.client.Click("UIRoleCostSelect/role_list/" + std::to_string(head));
        view.client.Click("UIRoleCostSelect/btn_select");
        ASSERT_TRUE(view.client.Hides("UIRoleCostSelect"));
    }
    const int heroes = RoleComponent::Instance().GetRoleCount();
    view.client.Click(stars + "upgradeBtn");
    ASSERT_TRUE(view.client.Shows("UIRoleStarUp/fightText"));
    EXPECT_EQ(view.Get(AttrKeyDefine::STAR), 5);
    // The three chosen heroes are used up, while the raised one keeps her sid, so Get still finds
    // her.
    EXPECT_EQ(RoleComponent::Instance().GetRoleCount(), heroes - 3);
    UIComponent::Instance().OnBlackClick();
    EXPECT_TRUE(view.client.Shows("UIReward"));  // the refund for their levels
}

TEST(HeroView, ClassesCanBeChanged) {
    HeroView view(30);
    view.client.Click(tabs + "2");
    view.client.Click(classes + "class_tree_content/UIClassItem12");  // requires class 11
    view.client.Click(classes + "transfer_btn");
    EXPECT_TRUE(view.client.Shows("UISystemTips"));
    view.client.Click(classes + "class_tree_content/UIClassItem11");
    view.client.Click(classes + "transfer_btn");
    ASSERT_TRUE(view.client.Until([&] { return view.Get(AttrKeyDefine::CLASS_ID) == 111; }));
    // The second tap follows two frames after the change and must have no effect. After 20 more
    // frames, the same button has to respond again and give its explanation.
    view.client.Step(2);
    view.client.finger.Click(view.client.Part(classes + "transfer_btn"));  // a double tap
    view.client.Step(20);
    EXPECT_FALSE(view.client.Sees("UICommonExplain"));
    view.client.Click(classes + "transfer_btn");
    EXPECT_TRUE(view.client.Shows("UICommonExplain")) << "why the button is gray";
}

TEST(LevelUpWindow, ReachingTheCapIsHeard) {
    HeroView view(79);
    view.client.world.Game().Change(
        [](Practice::Player& player) { player.possessions.AddItem(CurrencyDefine::RoleExp, 50'000); });
    // Opening the window by code doesn't wait for the experience to arrive. Without this line, the
    // tap could come before the client knows that it can pay.
    ASSERT_TRUE(view.client.Until([&] { return view.client.Owns(CurrencyDefine::RoleExp) >= 50'000; }));
    UIComponent::Instance().Show("UIRoleUpgrade",
                                 Ref<CreatureData>(RoleComponent::Instance().GetCreatureData(view.sid)));
    view.client.Click("UIRoleUpgrade/btnUpgrade");
    EXPECT_TRUE(
        view.client.Until([] { return AudioComponent::Instance().IsPlaying(SoundDefine::UI_UPGRADE); }));
    EXPECT_FALSE(view.client.Sees("UIRoleUpgrade"));
}

TEST(HeroView, RemovedHeroesAreSkipped) {
    HeroView view;
    const std::string power = view.client.Text(detail + "fightText");
    // The hero disappears while her own view is open. The view must stay and turn to another hero,
    // which the different power shows.
    view.client.world.Game().Change(
        [&](Practice::Player& player) { player.possessions.RemoveHero(view.sid); });
    ASSERT_TRUE(view.client.Until([&] { return !RoleComponent::Instance().GetCreatureData(view.sid); }));
    ASSERT_TRUE(view.client.Shows("UIRoleView"));
    EXPECT_NE(view.client.Text(detail + "fightText"), power);
}

TEST(HeroPicker, LosesHeroesWhoLeaveBehindAnotherWindow) {
    Client client;
    client.LogIn();
    const std::string list = "UIRoleQuickSelect/LoopList";
    UIComponent::Instance().Show("UIRoleQuickSelect");
    ASSERT_TRUE(client.Shows(list + "/0"));
    const int heroes = client.Count(list);
    UIComponent::Instance().Show("UIBag");
    // A copy, because the sid is still needed after the hero it belongs to is gone.
    const std::string sid = RoleComponent::Instance().GetRoleList().front()->Sid;
    client.world.Game().Change([&](Practice::Player& player) { player.possessions.RemoveHero(sid); });
    ASSERT_TRUE(client.Until([&] { return !RoleComponent::Instance().GetCreatureData(sid); }));
    // The hero left while the bag was covering the picker. The count is read without a further
    // step, so the list must be up to date as soon as it is uncovered.
    UIComponent::Instance().Hide("UIBag");
    EXPECT_EQ(client.Count(list), heroes - 1);
}
