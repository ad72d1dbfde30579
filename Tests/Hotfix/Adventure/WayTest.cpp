#include "Engine/Ui/Button.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/PveMap/PveMapComponent.h"
#include "Hotfix/Stage/PictureStage.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;

namespace {

TeamMembers MainTeam() {
    return TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllMembers();
}

// A new level of the player may be celebrated first.
bool Gets(Client& client, const std::string& window) {
    client.Until([&] { return client.Sees("UILevelUp") || client.Sees(window); });
    if (client.Sees("UILevelUp")) client.Click("UILevelUp/button");
    return client.Shows(window);
}

// From the victory to the screen behind it.
void ComeBack(Client& client, const std::string& screen = "UILevelChoose") {
    const auto hasWon = [&] { return client.Sees("UIBattleVictory"); };
    ASSERT_TRUE(client.Until(hasWon) || client.Until(hasWon) || client.Until(hasWon));
    client.Click("UIBattleVictory/backBtn");
    ASSERT_TRUE(client.Until([&] { return client.Sees(screen) && !client.Sees("UILoading"); }));
    client.Step(20);
    if (client.Sees("UILevelUp")) client.Click("UILevelUp/button");
    ASSERT_TRUE(client.Shows(screen));
}

void Fight(Client& client) {
    client.Click("UILevelChoose/btnEnter");
    client.Click("UIRoleTeam/saveBtn");
    ComeBack(client);
}

}  // namespace

TEST(Adventure, TheFormationIsArrangedByTouchAndByDragging) {
    const Watched watched;
    Client client;
    client.LogIn();
    const TeamMembers before = MainTeam();
    client.Click("UIQuickBar/btnGrid/1");
    client.Click("UILevelChoose/btnEnter");
    ASSERT_TRUE(client.Shows("UIRoleTeam/LoopList/4"));

    client.Drag("UIRoleTeam/nodes/0", "UIRoleTeam/nodes/3");
    client.Click("UIRoleTeam/nodes/1");
    EXPECT_EQ(MainTeam(), before) << "a copy is edited";
    client.Click("UIRoleTeam/saveBtn");
    ASSERT_TRUE(client.Hides("UIRoleTeam"));
    EXPECT_EQ(MainTeam(), (TeamMembers{before[3], "", before[2], before[0], before[4]}));
    ComeBack(client);

    // Nobody fights alone.
    client.Click("UILevelChoose/btnEnter");
    for (const int place : {0, 2, 3, 4}) client.Click("UIRoleTeam/nodes/" + std::to_string(place));
    EXPECT_FALSE(client.Part("UIRoleTeam/saveBtn").Get<Engine::Button>()->IsInteractable());
    client.Click("UIRoleTeam/LoopList/2");
    client.Click("UIRoleTeam/closeBtn");
    EXPECT_EQ(MainTeam()[0], before[3]);
}

TEST(Adventure, FromTheFirstLevelToTheSecondChapter) {
    const Watched watched;
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    Fight(client);
    EXPECT_EQ(client.Text("UISceneName/text"), "Dusk Forest 1-2");

    // What the heroes found meanwhile.
    client.world.Game().MoveClock(std::chrono::hours(2));
    ASSERT_TRUE(client.Shows("UILevelChoose/collectBtn"));
    const std::int64_t gold = client.Gold();
    client.Click("UILevelChoose/collectBtn");
    ASSERT_TRUE(Gets(client, "UILevelReward"));
    EXPECT_EQ(client.Text("UILevelReward/timeText").substr(0, 6), "02:00:");
    client.Click("UILevelReward/collectBtn");
    EXPECT_NEAR(static_cast<double>(client.Gold() - gold), 7200 / 5 * 25, 500);
    EXPECT_TRUE(client.Hides("UILevelChoose/collectBtn"));

    Fight(client);
    Fight(client);
    EXPECT_TRUE(client.Until([] { return MainLevelComponent::Instance().IsCurMapPass(); }));
    client.Click("UILevelChoose/btnEnter");
    ASSERT_TRUE(client.Hides("UIWorldMap/stopInputObj"));
    client.Click("UIWorldMap/mapEnter/1");
    client.Click("UIMapInformation/enterBtn");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    EXPECT_EQ(MainLevelComponent::Instance().CurMap(), 2);
    EXPECT_EQ(client.Text("UISceneName/text"), "Frozen Coast 2-1");
}

TEST(Adventure, TheGameBeginsWhereTheHeroesWalk) {
    Client client({.logsIn = true});
    LoginHelper::StartsInLobby = false;
    EXPECT_TRUE(client.Shows("UILevelChoose"));
    EXPECT_TRUE(Model::CameraComponent::Instance().FollowTarget());
}

TEST(Adventure, TheTeamWalksToEveryRoomOfEachLand) {
    Client client;
    client.LogIn();
    for (const int level : {1001, 1004}) {
        MainLevelComponent::Instance().GotoLevel(level, LevelDefine::LEVEL_TYPE_MAIN);
        ASSERT_TRUE(client.Until([&] {
            return client.Sees("UILevelChoose") && Model::CameraComponent::Instance().FollowTarget();
        }));
        const auto rooms = VorrimComponent::Instance().Rooms();
        EXPECT_EQ(rooms.size(), 3u);
        for (const Engine::SceneObject* room : rooms) {
            EXPECT_TRUE(client.Until([&] {
                const auto& leader = Model::CameraComponent::Instance().FollowTarget()->transform;
                return (leader.Position() - room->transform.Position()).Length() < 2;
            })) << level
                << ": " << room->Name();
        }
    }
}

TEST(Adventure, AnotherSceneOrABattleMayComeWhileOneLoads) {
    Client client;
    client.LogIn();
    for (int frames = 0; frames < 12; ++frames) {
        MainLevelComponent::Instance().GotoLevel(1001, LevelDefine::LEVEL_TYPE_MAIN);
        client.Step(frames);
        if (frames % 2 == 0) Game::EventSystem().Run(EventIdType::EndVorrim);
    }
    MainLevelComponent::Instance().GotoLevel(1002, LevelDefine::LEVEL_TYPE_MAIN);
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    EXPECT_EQ(VorrimComponent::Instance().LevelId(), 1002);
    EXPECT_TRUE(client.Hides("UILoading"));
}

TEST(Adventure, OtherLevelsCostEntriesAndLeadBackToTheirList) {
    const Watched watched;
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/2/itemBtn");
    ASSERT_TRUE(client.Shows("UILevelRes/LoopList/0"));
    const std::int64_t diamonds = client.Diamonds();
    client.Click("UILevelRes/LoopList/0/enterBtn");
    for (const int hero : {0, 1, 2}) client.Click("UIRoleTeam/LoopList/" + std::to_string(hero));
    client.Click("UIRoleTeam/saveBtn");
    ComeBack(client, "UILevelRes");
    EXPECT_EQ(client.Text("UILevelRes/ticketNode/timesText"), "2");
    client.Click("UILevelRes/ticketNode/addBtn");
    client.Click("UILevelTimesBuy/okBtn");
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(client.Until([&] { return client.Text("UILevelRes/ticketNode/timesText") == "3"; }));
    EXPECT_EQ(client.Diamonds(), diamonds - 20);
}

TEST(Adventure, ABossIsBrokenHisLevelEarnsAndAFloorOfTheTowerIsClimbed) {
    const Watched watched;
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    Fight(client);
    Fight(client);
    const auto enlist = [&] {
        for (const int hero : {0, 1, 2, 3, 4}) client.Click("UIRoleTeam/LoopList/" + std::to_string(hero));
        client.Click("UIRoleTeam/saveBtn");
    };

    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/0/itemBtn");
    ASSERT_TRUE(client.Shows("UIBossChallenge/battleBtn"));
    EXPECT_FALSE(client.Part("UIBossChallenge/rightBtn").Get<Engine::Button>()->IsInteractable());
    client.Click("UIBossChallenge/battleBtn");
    enlist();
    ComeBack(client, "UIBossChallenge");
    EXPECT_EQ(client.Text("UIBossChallenge/ticketNode/timesText"), "Entries 4");
    const auto& challenge = BossChallengeComponent::Instance();
    const int broken = challenge.GetBrokenPartCount(2001, 211);
    EXPECT_GT(broken, 0);

    client.world.Game().MoveClock(std::chrono::hours(2));
    const std::int64_t gold = client.Gold();
    client.Click("UIBossChallenge/rightBtn");
    ASSERT_TRUE(Gets(client, "UILevelReward"));
    client.Click("UILevelReward/collectBtn");
    EXPECT_GE(client.Gold() - gold, 120 * 60);
    client.Click("UIBossChallenge/rightBtn");
    EXPECT_TRUE(client.Shows("UISystemTips")) << "nothing has come together since";

    client.Click("UIBottomBackBar/backBtn");
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/1/itemBtn");
    ASSERT_TRUE(client.Shows("UITowerMain/LoopList"));
    client.Click("UITowerMain/LoopList/10");  // the lowest
    client.Click("UITowerSingleBossInfo/enterBtn");
    enlist();
    ComeBack(client, "UITowerMain");
}

TEST(Adventure, AMapOfChoicesHasBlessingsBoxesAndBossesWhoKeepTheirWounds) {
    const Watched watched;
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/3/itemBtn");
    ASSERT_TRUE(client.Shows("UIPveMapMain"));
    ASSERT_TRUE(client.Shows("PveMapSeason/node_5"));

    client.Click("PveMapSeason/node_5/button");
    client.Click("UIPveMapBuffReward/claimBtn");
    const auto isPassed = [](int node) {
        return [node] {
            const PveMapNode* const place = PveMapComponent::Instance().GetMapData(1)->Get(node);
            return place && place->IsPassed();
        };
    };
    ASSERT_TRUE(client.Until(isPassed(1002)));
    client.Click("UIPveMapMain/buffBtn");
    ASSERT_TRUE(client.Shows("UIPveMapBuff/loopList/0"));
    EXPECT_EQ(client.Count("UIPveMapBuff/loopList"), 1);
    client.Click("UIPveMapBuff/backBtn");

    const std::int64_t gold = client.Gold();
    client.Click("PveMapSeason/node_8/button");
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(client.Until(isPassed(1004)));
    EXPECT_EQ(client.Gold(), gold + 1200);

    client.Click("PveMapSeason/node_6/button");
    client.Click("UIPveBossInfo6v6/entertBtn");
    for (const int hero : {0, 1, 2, 3, 4}) client.Click("UIRoleTeam/LoopList/" + std::to_string(hero));
    client.Click("UIRoleTeam/saveBtn");
    ComeBack(client, "UIPveMapMain");
    EXPECT_TRUE(isPassed(1005)());

    // The end of the layer is too strong for a single hero.
    client.Click("PveMapSeason/node_10/button");
    client.Click("UIPveMapBuffReward/claimBtn");
    ASSERT_TRUE(client.Until(isPassed(1006)));
    client.Swipe("PveMapSeason/node_10", {0, -600});
    client.Step(40);
    client.Click("PveMapSeason/node_22/button");
    client.Click("UIPveMapBuffReward/claimBtn");
    ASSERT_TRUE(client.Until(isPassed(1014)));
    client.Swipe("PveMapSeason/node_22", {0, -300});
    client.Step(40);
    client.Click("PveMapSeason/node_25/button");
    ASSERT_TRUE(client.Shows("UIPveBossInfo"));
    EXPECT_EQ(client.Text("UIPveBossInfo/hpText"), "100%");
    client.Click("UIPveBossInfo/entertBtn");
    for (const int place : {1, 2, 3, 4}) client.Click("UIRoleTeam/nodes/" + std::to_string(place));
    client.Click("UIRoleTeam/saveBtn");
    const auto hasLost = [&] { return client.Sees("UIBattleFail"); };
    ASSERT_TRUE(client.Until(hasLost) || client.Until(hasLost) || client.Until(hasLost));
    client.Click("UIBattleFail/backBtn");
    ASSERT_TRUE(client.Shows("UIPveMapMain"));
    client.Click("PveMapSeason/node_25/button");
    ASSERT_TRUE(client.Shows("UIPveBossInfo"));
    EXPECT_NE(client.Text("UIPveBossInfo/hpText"), "100%");
    client.Click("UIPveBossInfo/entertBtn");
    for (const int hero : {1, 2, 3, 4}) client.Click("UIRoleTeam/LoopList/" + std::to_string(hero));
    client.Click("UIRoleTeam/saveBtn");
    ComeBack(client, "UIPveMapMain");
    client.Click("UIPveMapMain/nextLayerBtn");
    EXPECT_TRUE(client.Shows("PveMapSeason/frost"));
}
