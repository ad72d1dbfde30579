#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Core/Game.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Practice/Servers/Rules/GuideRules.h"
#include "Tests/Hotfix/Guide/Newcomer.h"

using namespace Hotfix;

namespace {

auto HasWon(int level) {
    return [level] {
        const auto* const levels = MainLevelComponent::InstanceOrNone();
        return levels && levels->IsPassLevel(level);
    };
}

bool HasGrownAHero() {
    return std::ranges::any_of(RoleComponent::Instance().GetRoleListDefault(),
                               [](const auto* hero) { return hero->GetByKey(AttrKeyDefine::LEVEL) > 1; });
}

}  // namespace

TEST(Guide, LeadsANewPlayerFromHisFirstBattleToTheSecondChapter) {
    Newcomer player("first-hour");
    ASSERT_TRUE(player.FollowsUntil(HasWon(1001)));
    EXPECT_FALSE(HasGrownAHero());
    ASSERT_TRUE(player.FollowsUntil(HasGrownAHero));
    ASSERT_TRUE(player.FollowsUntil([&] { return player.Sees("UIDailyMission"); }));
    ASSERT_TRUE(player.FollowsUntil([&] { return player.Sees("UIGuideReward"); }));

    // The next time it goes on where he was, and says nothing twice.
    Model::Game::BackToLogin();
    player.Step();
    EXPECT_EQ(player.FollowOn(), "hand");
    EXPECT_TRUE(player.Shows("UIRoleTeam"));
    EXPECT_TRUE(GuideComponent::Instance().GuideIsFinish(3));
    EXPECT_FALSE(GuideComponent::Instance().GuideIsFinish(4));

    ASSERT_TRUE(player.FollowsUntil(HasWon(1003)));
    ASSERT_TRUE(player.FollowsUntil([] { return MainLevelComponent::Instance().CurMap() == 2; }));
    ASSERT_TRUE(player.FollowsUntil([] { return !GuideComponent::Instance().IsGuiding(); }));
}

TEST(Guide, PlacesTeachTheirOwnLessonsOnce) {
    using Practice::Guides;
    Newcomer player("places");
    ASSERT_TRUE(player.Until([&] { return player.Sees("UIStory"); }));
    player.world.Game().Change([](Practice::Player& who) {
        for (int guide = 1; guide <= 6; ++guide) who.Of<Guides>().states[guide] = Guides::Finished;
        who.Of<Practice::Levels>().passed = 1001;
    });
    Model::Game::BackToLogin();
    player.Step();
    const auto hasLearnt = [&](int guide) {
        return [&player, guide] {
            int state = 0;
            player.world.Game().Change(
                [&](Practice::Player& who) { state = who.Of<Guides>().states[guide]; });
            return state == Guides::Finished && !GuideComponent::Instance().IsGuiding();
        };
    };
    constexpr int chest = 103, home = 101;
    ASSERT_TRUE(player.FollowsUntil(hasLearnt(chest)));
    player.Click("UIQuickBar/btnGrid/2");
    ASSERT_TRUE(player.FollowsUntil(hasLearnt(home)));
}
