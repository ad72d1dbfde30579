/*
 * Plays seven days in a row through the game's windows and checks that nothing is lost between
 * them. Each Day is one session: its constructor starts a client on the stored files, moves the
 * clock and logs in, and its end closes the game. The test calls the day's activities in the order
 * in which their windows can be reached, and compares what the player has at each login with the
 * evening before. Halfway it goes on from a copy of the world's files.
 */
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Practice/Servers/Rulebook.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/PlainShow.h"
#include "Tests/Support/TemporaryFolder.h"

// A player who plays every day, and closes the game in between.
using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

// What a player would miss first.
struct Belongings {
    std::int64_t gold = 0, diamonds = 0, hearts = 0;
    std::size_t heroes = 0;
    int level = 0;
    bool operator==(const Belongings&) const = default;
};

std::ostream& operator<<(std::ostream& out, const Belongings& has) {
    return out << has.gold << " gold, " << has.diamonds << " diamonds, " << has.hearts << " hearts, "
               << has.heroes << " heroes, level " << has.level;
}

class Day {
public:
    Day(const std::filesystem::path& data, const std::filesystem::path& world, std::chrono::hours away)
        : client({.data = data, .practiceWorld = world}) {
        // The clock moves before the login, so the client already starts in the new day.
        client.world.Game().MoveClock(away);
        client.LogIn();
    }

    Belongings Has() const {
        return {client.Gold(), client.Diamonds(), client.Owns(CurrencyDefine::FriendHeart),
                RoleComponent::Instance().GetRoleList().size(),
                MainLevelComponent::Instance().LastPassLevel()};
    }

    void SignIn() {
        client.Click("UILobbyTop/activityTwoBtn");
        client.Click("UIActivityNumbTwo/signInView/signInBtn");
        Collect();
        client.Click("UIActivityNumbTwo/returnBtn");
    }
    void ExchangeGifts() {
        client.Click("UILobbyTop/friendBtn");
        ASSERT_TRUE(client.Shows("UIFriend/friendListViewRoot/LoopList/0"));
        const auto hearts = client.Owns(CurrencyDefine::FriendHeart);
        // Friends answer a gift with another one, which the second click collects.
        for (int click = 0; click < 2 && client.Owns(CurrencyDefine::FriendHeart) == hearts; ++click) {
            client.Click("UIFriend/friendListViewRoot/oneKeyBtn");
            client.Step(30);
        }
        Collect();
        EXPECT_GT(client.Owns(CurrencyDefine::FriendHeart), hearts);
        client.Click("UIFriend/CloseBtn");
    }
    void DrawHero() {
        client.Click("UILobby/pubBtn");
        client.Click("UIPrizeDraw/normalCard/oneBtn");
        client.Click("UIPrizeDrawResult/oneNodeRoot/backBtn");
        client.Click("UIPrizeDrawResult/closeBtn");
        client.Click("UIPrizeDraw/btnBack");
    }
    // Sends requests directly, without windows, and raises each member until the server refuses,
    // for example because something has run out. Empty places in the team have an empty id and are
    // skipped.
    void UpgradeHeroes() {
        for (const std::string& hero :
             TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllMembers()) {
            upgrade_level_c2s request;
            request.set_id(hero);
            while (!hero.empty() && Practice::Rulebook::CodeOf(*client.Ask(request)) == 200) ++upgrades;
        }
    }
    void CollectIdleRewards() {
        client.Click("UILevelChoose/collectBtn");
        ASSERT_TRUE(Gets(client, "UILevelReward"));
        client.Click("UILevelReward/collectBtn");
        ASSERT_TRUE(client.Hides("UILevelReward"));
    }
    void FightNextLevel() {
        auto& road = MainLevelComponent::Instance();
        // When the current map is finished, the way to the next level leads over the world map.
        // Before the first victory there is no passed level, and this detour is left out.
        if (road.LastPassLevel() != 0 && road.IsCurMapPass()) {
            client.Click("UILevelChoose/btnEnter");
            client.Click("UIWorldMap/mapEnter/" + std::to_string(road.CurMap()));
            client.Click("UIMapInformation/enterBtn");
            ASSERT_TRUE(client.Shows("UILevelChoose"));
        }
        client.Click("UILevelChoose/btnEnter");
        client.Click("UIRoleTeam/saveBtn");
        const auto isOver = [&] { return client.Sees("UIBattleVictory") || client.Sees("UIBattleFail"); };
        // A battle may outlast a single wait, so it gets up to three. A defeat is accepted as
        // well, and the way back starts from whichever window is shown.
        ASSERT_TRUE(client.Until(isOver) || client.Until(isOver) || client.Until(isOver));
        ComeBack(client, "UILevelChoose",
                 client.Sees("UIBattleVictory") ? "UIBattleVictory" : "UIBattleFail");
    }
    void DoTasks() {
        client.Click("UILobbyTop/dailyTaskBtn");
        client.Click("UIDailyMission/autoGetBtn");
        Collect();
        client.Click("UIDailyMission/closeBtn");
    }

    Client client;
    int upgrades = 0;

private:
    // Waits for the window with the rewards and closes it, since it would cover the buttons that
    // are clicked next.
    void Collect() {
        ASSERT_TRUE(Gets(client));
        client.Click("UIReward/btnCollect");
        ASSERT_TRUE(client.Hides("UIReward"));
    }
};

}  // namespace

TEST(Week, ProgressIsKeptFromDayToDay) {
    const PlainShow plain;
    const TemporaryFolder folder;
    // Not constant, because the later days continue in another folder.
    std::filesystem::path world = folder.path / "world";
    Belongings before, first;
    int upgrades = 0;
    for (int number = 0; number < 7; ++number) {
        SCOPED_TRACE("day " + std::to_string(number + 1));
        Day day(folder.path / "client", world, number == 0 ? 0h : 24h);
        if (number == 0) before = first = day.Has();
        // On later days this compares with the evening before: neither the restart nor the 24
        // hours may change anything by themselves.
        ASSERT_EQ(day.Has(), before);
        day.SignIn();
        day.ExchangeGifts();
        day.DrawHero();
        day.UpgradeHeroes();
        day.client.Click("UIQuickBar/btnGrid/1");
        // On the first day no time has passed in which rewards could have gathered.
        if (number > 0) day.CollectIdleRewards();
        day.FightNextLevel();
        day.client.Click("UIQuickBar/btnGrid/2");
        ASSERT_TRUE(day.client.Shows("UILobbyTop"));
        day.DoTasks();
        before = day.Has();
        upgrades += day.upgrades;
        if (number != 3) continue;
        // Continue from a copy of the current files, as if the server had been killed now.
        std::filesystem::copy(world, folder.path / "killed", std::filesystem::copy_options::recursive);
        world = folder.path / "killed";
    }
    EXPECT_GT(upgrades, 20);
    // One draw a day must give at least seven heroes.
    EXPECT_GE(before.heroes, first.heroes + 7);
    // The level has to rise by at least six in seven fights, which leaves little room for defeats.
    EXPECT_GT(before.level, first.level + 5);
}
