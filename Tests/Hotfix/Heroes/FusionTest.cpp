/*
 * Drives the windows for fusing and merging heroes with taps and checks the outcome in the
 * client's own hero data. Begin gives the simulated server extra heroes and waits until the client
 * knows them, so it comes before the first tap. Where the server's reply matters, Next prepares
 * it, as a refusal or with late pushes, before the tap that sends the request.
 */
#include <gtest/gtest.h>

#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

constexpr int brann = 1002, kael = 1008;

struct Fusion : testing::Test {
    // Logs in and adds these heroes, with one star each.
    void Begin(const std::vector<int>& tids) {
        client.LogIn();
        const int before = Heroes();
        client.world.Game().Change([&](Practice::Player& player) {
            for (const int tid : tids) player.possessions.AddHero(tid, 1, 1);
        });
        // The heroes are added on the server, so the client's count lags behind. With 5 heroes
        // before and 4 added, this waits for 9.
        ASSERT_TRUE(client.Until([&] { return Heroes() == before + std::ssize(tids); }));
    }
    static int Heroes() { return RoleComponent::Instance().GetRoleCount(); }
    static int HeroesInTeam() {
        const auto all = RoleComponent::Instance().GetRoleList();
        return static_cast<int>(
            std::ranges::count_if(all, [](const auto* role) { return RoleHelper::IsRoleInTeam(*role); }));
    }
    Client client;
};

}  // namespace

TEST_F(Fusion, HeroesAreFusedIntoThePreviewedOne) {
    Begin({kael, kael, kael, kael});
    const int heroes = Heroes(), inTeam = HeroesInTeam();
    client.Click("UILobby/squareBtn");
    ASSERT_TRUE(client.Shows("UIRoleFusion"));
    EXPECT_FALSE(client.Sees("UIRoleFusion/fuseBtn")) << "no recipe is selected";
    client.Click("UIRoleFusion/raceGrid/3");
    client.Click("UIRoleFusion/LoopList/0");
    EXPECT_EQ(client.Text("UIRoleFusion/role_name_text"), "Brann");
    client.Click("UIRoleFusion/evaluateBtn");
    ASSERT_TRUE(client.Shows("UIHeroComment/closeBtn"));
    EXPECT_FALSE(client.Sees("UIHeroComment/evaluateBtn")) << "comments can only be read here";
    client.Click("UIHeroComment/closeBtn");
    ASSERT_EQ(client.Count("UIRoleFusion/costRoleGrid"), 3);
    EXPECT_EQ(client.Text("UIRoleFusion/costRoleGrid/0/num"), "1/1")
        << "the main hero is chosen automatically";

    client.Click("UIRoleFusion/fuseBtn");  // the others are missing
    ASSERT_TRUE(client.Shows("UISystemTips"));
    EXPECT_EQ(Heroes(), heroes);

    for (const std::string place : {"1", "2"}) {
        client.Click("UIRoleFusion/costRoleGrid/" + place);
        ASSERT_TRUE(client.Shows("UIRoleCostSelect"));
        // Heroes in the team are locked.
        const int count = client.Count("UIRoleCostSelect/role_list");
        // Confirming a hero closes the window, so Sees ends the loop after one pick.
        for (int i = 0; i < count && client.Sees("UIRoleCostSelect"); ++i) {
            const std::string head = "UIRoleCostSelect/role_list/" + std::to_string(i);
            if (client.Sees(head + "/lock")) continue;
            client.Click(head);
            client.Click("UIRoleCostSelect/btn_select");
            ASSERT_TRUE(client.Hides("UIRoleCostSelect"));
        }
    }
    // Holds for the next fusion request. The refusal must change neither the heroes nor the slots,
    // so the second tap below needs no new choice.
    client.world.Game().Next<role_compose_c2s>({.code = Practice::Refusal::NotPossible});
    client.Click("UIRoleFusion/fuseBtn");
    client.Step(20);
    EXPECT_EQ(Heroes(), heroes);
    EXPECT_EQ(client.Text("UIRoleFusion/costRoleGrid/2/num"), "1/1") << "the chosen heroes stay";

    client.world.Game().Next<role_compose_c2s>({.pushesComeLate = true});
    client.Click("UIRoleFusion/fuseBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Text("UIRoleFusion/costRoleGrid/0/num"), "1/1") << "a main hero for the next fusion";
    // Three heroes are spent and one is gained, which makes two fewer.
    EXPECT_EQ(Heroes(), heroes - 2);
    EXPECT_EQ(HeroesInTeam(), inTeam);
    EXPECT_FALSE(RoleComponent::Instance().GetRolesByTidAndStar(brann, 2).empty());
}

TEST_F(Fusion, ADoubleTapFusesOnce) {
    // Two, so that a main hero is left for a second fusion. Otherwise the second tap could fail
    // for want of one, and the test would pass without proving anything.
    Begin({kael, kael});
    // All slots of such a recipe are filled automatically.
    const auto simplify = [](const role_star& costs) { const_cast<role_star&>(costs).role_any_cost.clear(); };
    // Client and server each have their own copy of the recipe. Both are changed, or they would
    // disagree about the cost.
    simplify(*RoleHelper::GetRoleStarInfo(brann, 2));
    client.world.Game().Change(
        [&](Practice::Player& player) { simplify(player.Find<role_star>(JoinKey(brann, 2))); });
    const auto kaels = [] { return RoleComponent::Instance().GetRolesByTidAndStar(kael, 1).size(); };
    const auto before = kaels();
    client.Click("UILobby/squareBtn");
    client.Click("UIRoleFusion/raceGrid/3");
    client.Click("UIRoleFusion/LoopList/0");
    client.Click("UIRoleFusion/fuseBtn");
    ASSERT_TRUE(client.Until([&] { return kaels() < before; }));
    client.Step(2);
    // This tap comes two frames after the client has seen the first fusion's cost. If it started
    // another fusion, the count would fall by two instead of one.
    client.finger.Click(client.Part("UIRoleFusion/fuseBtn"));
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(kaels(), before - 1);
}

TEST_F(Fusion, ThreeHeroesOfOneQualityAreMerged) {
    Begin({kael, kael, kael});
    client.Click("UIQuickBar/btnGrid/3");
    client.Click("UIRoleMain/btnCompose");
    ASSERT_TRUE(client.Shows("UIRoleCompound"));
    client.Click("UIRoleCompound/compoundBtn");
    ASSERT_TRUE(client.Shows("UISystemTips"));

    const int heroes = Heroes();
    client.Click("UIRoleCompound/autoBtn");
    EXPECT_NE(client.Text("UIRoleCompound/rateText"), "");
    // Emptying a single slot must clear the rate; the next tap on the automatic button fills it
    // again.
    client.Click("UIRoleCompound/slot2/button");
    EXPECT_EQ(client.Text("UIRoleCompound/rateText"), "");
    client.Click("UIRoleCompound/autoBtn");
    client.world.Game().Next<role_recovery_c2s>({.code = Practice::Refusal::NotPossible});
    client.Click("UIRoleCompound/compoundBtn");
    client.Step(20);
    EXPECT_EQ(Heroes(), heroes);
    // The slots are not filled again after the refusal, so this also shows that the chosen heroes
    // stayed.
    client.Click("UIRoleCompound/compoundBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    // Three heroes go in, so even if one comes out, the total must fall by at least two.
    EXPECT_LE(Heroes(), heroes - 2);
    EXPECT_FALSE(client.Sees("UIRoleCompound/slot1/button"));
    EXPECT_EQ(client.Count("UIRoleMain/LoopList"), Heroes()) << "the list behind it";
}

TEST_F(Fusion, TheListOfHeroesToMergeStaysInPlaceDuringAVisitToTheShop) {
    // Parentheses make 60 heroes; braces would make a list of the two numbers. The list has to be
    // longer than its visible area, or the swipe could not hide the first hero.
    Begin(std::vector(60, kael));
    client.Click("UIQuickBar/btnGrid/3");
    client.Click("UIRoleMain/btnCompose");
    const std::string first = "UIRoleCompound/loopListObj/0";
    ASSERT_TRUE(client.Shows(first));
    client.Swipe("UIRoleCompound/loopListObj", {0, 500});
    ASSERT_TRUE(client.Hides(first));
    client.Click("UIRoleCompound/shopBtn");
    ASSERT_TRUE(client.Shows("UIShopView"));
    client.Click("UIBottomBackBar/backBtn");
    ASSERT_TRUE(client.Shows("UIRoleCompound"));
    EXPECT_FALSE(client.Sees(first));
}
