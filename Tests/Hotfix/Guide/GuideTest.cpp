/*
 * Plays the beginner's guide with a new player and checks that it leads on, ends and survives
 * restarts. FollowsUntil does what the guide asks for until a condition holds, while Until only
 * waits. Tests that need a later stage alter the server's player with Change and go back to the
 * login, so that the client starts again from the altered state. They first wait for the opening
 * story, when the new player is in the game.
 */
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Core/Game.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Practice/Servers/Rules/GuideRules.h"
#include "Tests/Hotfix/Guide/Newcomer.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Monkey.h"

using namespace Hotfix;

namespace {

// Returns a condition instead of a result, so that the waiting methods can ask again and again.
// The component doesn't exist around a login, and this counts as not won.
auto HasWon(int level) {
    return [level] {
        const auto* const levels = MainLevelComponent::InstanceOrNone();
        return levels && levels->IsPassLevel(level);
    };
}

bool HasGrownAHero() {
    const auto* const heroes = RoleComponent::InstanceOrNone();
    return heroes && std::ranges::any_of(heroes->GetRoleListDefault(), [](const auto* hero) {
               return hero->GetByKey(AttrKeyDefine::LEVEL) > 1;
           });
}

}  // namespace

TEST(Guide, LeadsANewPlayerFromHisFirstBattleToTheSecondChapter) {
    Newcomer player("first-hour");
    ASSERT_TRUE(player.FollowsUntil(
        [&] { return BattleManagerComponent::InstanceOrNone() && player.Sees("UIStory"); }));
    // Ten seconds pass without a tap. The battle must not go on to a victory behind the dialogue.
    player.Step(10 * Engine::Clock::FramesPerSecond);
    EXPECT_TRUE(player.Sees("UIStory")) << "the battle waits until the dialogue is over";
    EXPECT_FALSE(player.Sees("UIBattleVictory"));
    ASSERT_TRUE(player.FollowsUntil(HasWon(1001)));
    EXPECT_FALSE(HasGrownAHero());
    ASSERT_TRUE(player.FollowsUntil(HasGrownAHero));
    // A window in front of the hand's target receives the taps.
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIGuide/UIGuideHand"); }));
    UIComponent::Instance().Show("UILevelUp");
    const auto isOfWindow = [&](const SceneObject* hit) {
        return hit->IsDescendantOf(player.Part("UILevelUp"));
    };
    const Engine::Vector2 hand = Finger::Middle(player.Part("UIGuide/UIGuideHand"));
    // ObjectsAt also reports what lies behind other objects, so this waits only until the window
    // has reached the hand's position. ObjectAt then tells that the window is in front there. The
    // position was read earlier, as the hand disappears in between.
    ASSERT_TRUE(player.Until([&] { return std::ranges::any_of(Engine::ObjectsAt(hand), isOfWindow); }));
    player.Step(2);
    EXPECT_FALSE(player.Sees("UIGuide/UIGuideHand"));
    EXPECT_TRUE(isOfWindow(Engine::ObjectAt(hand)));
    ASSERT_TRUE(player.FollowsUntil([&] { return player.Sees("UIDailyMission"); }));
    ASSERT_TRUE(player.FollowsUntil([&] { return player.Sees("UIGuideReward"); }));

    // After a restart, the guide continues without repeating itself.
    Model::Game::BackToLogin();
    player.Step();
    EXPECT_EQ(player.FollowOn(), "hand");
    EXPECT_TRUE(player.Shows("UIRoleTeam"));
    // Guide 3 is finished and 4 is not, so the hand seen after the restart belongs to the guide
    // that was interrupted.
    EXPECT_TRUE(GuideComponent::Instance().GuideIsFinish(3));
    EXPECT_FALSE(GuideComponent::Instance().GuideIsFinish(4));

    ASSERT_TRUE(player.FollowsUntil(HasWon(1003)));
    ASSERT_TRUE(player.FollowsUntil([] { return !GuideComponent::Instance().IsGuiding(); }));

    // The next guide begins at the end of the first chapter.
    Model::Game::BackToLogin();
    // Jumps to just before the last level of the chapter, with heroes strong enough to win it. The
    // change is made at the login, before the client loads the player again.
    player.world.Game().Change([](Practice::Player& who) {
        who.Of<Practice::Levels>().passed = 1005;
        who.Set(AttrKeyDefine::PLAYER_LEVEL, 4);
        who.Set(AttrKeyDefine::PLAYER_EXP, 1500);
        for (const role_info& hero : who.possessions.Heroes())
            who.possessions.Set(who.Hero(hero.sid()), AttrKeyDefine::LEVEL, 60);
    });
    player.Step();
    ASSERT_TRUE(player.GetsBackTo([&] { return HasWon(1006)() && player.Sees("UIBattleVictory"); }));
    player.Click("UIBattleVictory/backBtn");
    ASSERT_TRUE(player.FollowsUntil([] { return MainLevelComponent::Instance().CurMap() == 2; }));
    ASSERT_TRUE(player.FollowsUntil([] { return !GuideComponent::Instance().IsGuiding(); }));
}

TEST(Guide, BranchGuidesRunOnce) {
    using Practice::Guides;
    Newcomer player("places");
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIStory"); }));
    player.world.Game().Change([](Practice::Player& who) {
        // The five master guides count as finished, so that only branch guides are left to start.
        // The piece of gear is for the guide that has the player put it on.
        for (int guide = 1; guide <= 5; ++guide) who.Of<Guides>().states[guide] = Guides::Finished;
        who.Of<Practice::Levels>().passed = 1004;
        who.possessions.AddItem(4001011, 1);
    });
    Model::Game::BackToLogin();
    player.Step();
    // Builds a condition for one guide. It reads the state from the server, where it has to be
    // stored to last, and also waits until the client has stopped guiding, so the next tap doesn't
    // meet an active guide.
    const auto hasLearnt = [&](int guide) {
        return [&player, guide] {
            int state = 0;
            player.world.Game().Change(
                [&](Practice::Player& who) { state = who.Of<Guides>().states[guide]; });
            return state == Guides::Finished && !GuideComponent::Instance().IsGuiding();
        };
    };
    constexpr int home = 101, places = 102, chest = 103, gear = 104, name = 106;
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIQuickBar"); }));
    const std::int64_t diamonds = player.Diamonds();
    ASSERT_TRUE(player.FollowsUntil(hasLearnt(name)));
    EXPECT_FALSE(PlayerComponent::Instance().PlayerInfoData->PlayerName().starts_with("Traveller"));
    EXPECT_EQ(player.Diamonds(), diamonds) << "his first name costs nothing";
    const auto legends = [] {
        return std::ranges::count_if(RoleComponent::Instance().GetRoleListDefault(), [](const auto* hero) {
            return hero->GetByKey(AttrKeyDefine::QUALITY) >= 5;
        });
    };
    const auto known = legends();
    player.Click("UIQuickBar/btnGrid/2");
    ASSERT_TRUE(player.FollowsUntil(hasLearnt(home)));
    EXPECT_EQ(legends(), known + 1) << "the first hero is a legend";
    player.Click("UIPrizeDrawResult/closeBtn");
    player.Click("UIPrizeDraw/btnBack");

    // The guides follow the visits and not their numbers. Button 2 started guide 101 before and
    // starts 102 the next time, and button 1 starts 103 first and 104 on the second visit.
    player.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(player.FollowsUntil(hasLearnt(chest)));
    player.Click("UIQuickBar/btnGrid/2");
    ASSERT_TRUE(player.FollowsUntil(hasLearnt(places)));
    player.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(player.FollowsUntil(hasLearnt(gear)));
    EXPECT_TRUE(player.Until(
        [] { return !RoleComponent::Instance().GetRoleListDefault().front()->Gear()->IsNoEquip(); }));
}

// A saved world may be older than this guide.
TEST(Guide, ReturningPlayersAreNotAskedForTheirNameAgain) {
    using Practice::Guides;
    Newcomer player("old-player");
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIStory"); }));
    player.world.Game().Change([](Practice::Player& who) {
        // Guide 106, which asks for the name, is left out on purpose: this world has no state for
        // it.
        for (const int guide : {1, 2, 3, 4, 5, 101, 102, 103, 104, 105})
            who.Of<Guides>().states[guide] = Guides::Finished;
        who.Of<Practice::Levels>().passed = 1005;
    });
    Model::Game::BackToLogin();
    player.Step();
    ASSERT_TRUE(player.Until([&] {
        int state = 0;
        player.world.Game().Change([&](Practice::Player& who) { state = who.Of<Guides>().states[106]; });
        // Stops at either outcome, so that a guide which does appear fails the check below at once
        // instead of running into a timeout.
        return state == Guides::Finished || player.Sees("UIGuide");
    }));
    EXPECT_FALSE(player.Sees("UIGuide"));
}

// After a restart at any step, the guide must continue.
TEST(Guide, ContinuesAfterEveryRestart) {
    Newcomer player("restarts");
    const auto hasArrived = [] {
        const auto* const guide = GuideComponent::InstanceOrNone();
        return HasWon(1003)() && guide && !guide->IsGuiding();
    };
    std::set<std::string> known;
    while (!hasArrived()) {
        // Each round follows the guide from the login through the steps already known, and ends at
        // the first new one, where the restart comes. A step is known by level, position since the
        // login and way, such as "1001 2 hand". If step 0 is known, the round goes on to step 1
        // and restarts there. A round with 25 known steps makes no progress and fails.
        for (int steps = 0;; ++steps) {
            ASSERT_LT(steps, 25) << "the guide repeats itself";
            const int level =
                MainLevelComponent::InstanceOrNone() ? MainLevelComponent::Instance().CurLevel() : 0;
            const std::string way = player.FollowOn();
            ASSERT_FALSE(way.empty()) << "the guide doesn't continue at level " << level;
            const std::string step = std::to_string(level) + " " + std::to_string(steps) + " " + way;
            if (known.insert(step).second || hasArrived()) break;
        }
        player.Step(12);
        Model::Game::BackToLogin();
        player.Step();
        // The condition of the loop needs the guide component, which is there again only after the
        // login.
        ASSERT_TRUE(player.Until([] { return GuideComponent::InstanceOrNone() != nullptr; }));
    }
}

TEST(Guide, EndsAfterADefeatAndContinuesAtTheNextLogin) {
    Newcomer player("loser");
    const auto change = [&](const std::function<void(Practice::Player&, role_info&)>& each) {
        player.world.Game().Change([&](Practice::Player& who) {
            for (const role_info& hero : who.possessions.Heroes()) each(who, who.Hero(hero.sid()));
        });
    };
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIStory"); }));
    // With 1 health and 1 attack the heroes are sure to lose. Recompute later replaces these raw
    // values, otherwise the first level couldn't be won after the restart.
    change([](Practice::Player&, role_info& hero) {
        for (const int key : {AttrKeyDefine::MAX_HP, AttrKeyDefine::ATK})
            Practice::Possessions::SetRaw(hero, key, 1);
    });
    ASSERT_TRUE(player.FollowsUntil([&] { return player.Sees("UIBattleFail"); }));
    EXPECT_FALSE(GuideComponent::Instance().IsGuiding());
    player.Click("UIBattleFail/roleBtn");
    EXPECT_TRUE(player.Shows("UIRoleMain"));

    change([](Practice::Player& who, role_info& hero) { who.possessions.Recompute(hero); });
    Model::Game::BackToLogin();
    player.Step();
    ASSERT_TRUE(player.FollowsUntil(HasGrownAHero));
    ASSERT_TRUE(player.FollowsUntil(HasWon(1001)));
}

// Publishers may remove branch guides from the table.
TEST(Guide, ContinuesForPlayersWhoHaveFinishedARemovedGuide) {
    using Practice::Guides;
    Newcomer player("veteran");
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIStory"); }));
    player.world.Game().Change(
        [](Practice::Player& who) { who.Of<Guides>().states[999] = Guides::Finished; });
    Model::Game::BackToLogin();
    player.Step();
    EXPECT_TRUE(player.FollowsUntil(HasWon(1001)));
}

TEST(Guide, EachSavePointFinishesAnotherMasterGuide) {
    Newcomer player("saves");
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIStory"); }));
    // The cast changes the loaded row itself, so the running guide sees the save points. This must
    // happen before the guide reaches these nodes. Two save points finish the guides up to 2, and
    // 3 stays open.
    for (const int node : {10102, 10103})
        const_cast<guide_node_proto*>(ConfigComponent::Get<guide_node_proto>(node))->save_point = 1;
    ASSERT_TRUE(player.FollowsUntil([&] { return player.Sees("UIRoleTeam"); }));
    Model::Game::BackToLogin();
    player.Step();
    ASSERT_TRUE(player.Until([] { return GuideComponent::InstanceOrNone() != nullptr; }));
    EXPECT_TRUE(player.Until([] { return GuideComponent::Instance().GuideIsFinish(2); }));
    EXPECT_FALSE(GuideComponent::Instance().GuideIsFinish(3));
}

TEST(Guide, EndsIfTheTableHasACycle) {
    Newcomer player("circle");
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIStory"); }));
    const_cast<guide_node_proto*>(ConfigComponent::Get<guide_node_proto>(10104))->next_id = 10104;
    // Has to exist before the guide reaches the node that points to itself, because the message is
    // logged on the way.
    ExpectedLog expected{"Guide node 10104 is part of an endless cycle"};
    ASSERT_TRUE(player.FollowsUntil([&] { return player.Sees("UIRoleTeam"); }));
    auto& guide = GuideComponent::Instance();
    EXPECT_FALSE(guide.IsGuiding());

    // Later guides aren't affected, also if their first node passes at once.
    const_cast<guide_node_proto*>(ConfigComponent::Get<guide_node_proto>(10104))->next_id = 10105;
    const_cast<guide_proto*>(ConfigComponent::Get<guide_proto>(1))->c_node_head_id = 10104;
    // Forget doesn't wait for the check to end, so the result is awaited by polling below.
    guide.CheckGuide(GuideComponent::GuideStateMaster, GuideComponent::CheckPointLogin).Forget();
    EXPECT_TRUE(player.Until([&] { return guide.IsGuiding(); }));
}

TEST(Guide, RandomTapsNeverBlockThePlayer) {
    // The seed is 0 unless the tests are shuffled, so plain runs repeat the same taps. The trace
    // shows the seed of a failed run.
    const int seed = testing::UnitTest::GetInstance()->random_seed();
    SCOPED_TRACE("seed " + std::to_string(seed));
    Newcomer player("child");
    Monkey monkey(player, seed);
    for (const int level : {1001, 1002, 1003}) {
        for (int i = 0; i < 60; ++i) monkey.Touch();
        ASSERT_TRUE(player.GetsBackTo(HasWon(level)));
    }
}
