/*
 * Plays the map mode through its windows: login, the list of levels, then clicks on the nodes,
 * with Enlist and ComeBack around the battles. The fixture decides whether a node is passed by
 * reading PveMapComponent, so progress is checked in the client's data and not just on the screen.
 * The steps of a test build on the nodes passed before them, so their order matters. Rules that
 * depend on time are tested by moving the clock of the practice world.
 */
#include "Engine/Render/Camera.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/PveMap/PveMapComponent.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/View/EasyDrag.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

struct PveMap : testing::Test {
    // A map that hasn't been received yet, or a node that isn't in it, counts as not passed. That
    // lets Passes poll before the data is there.
    bool IsPassed(int node) const {
        const auto* const map = PveMapComponent::Instance().GetMapData(mapType);
        const PveMapNode* const place = map ? map->Get(node) : nullptr;
        return place && place->IsPassed();
    }
    bool Passes(int node) {
        return client.Until([&] { return IsPassed(node); });
    }
    void OpenSeason() {
        client.LogIn();
        client.Click("UIQuickBar/btnGrid/0");
        client.Click("UILevelGroup/LoopList/3/itemBtn");
        ASSERT_TRUE(client.Shows("UIPveMapMain") && client.Shows("PveMapSeason/node_5"));
    }
    // Nodes are named by their cell.
    void Touch(int cell) { client.Click("PveMapSeason/node_" + std::to_string(cell) + "/button"); }
    // Drags the node towards the top of the screen. The 40 steps let the map come to rest, so that
    // the next click finds its node in place.
    void ScrollUp(int cell, float pixels) {
        client.Swipe("PveMapSeason/node_" + std::to_string(cell), {0, -pixels});
        client.Step(40);
    }
    // The cell names the object on the screen, the node is the number in the data. Both are needed
    // because layers reuse cells: cell 10 is node 1006 in the first layer and 1021 in the second.
    void TakeBuff(int cell, int node) {
        Touch(cell);
        client.Click("UIPveMapBuffReward/claimBtn");
        ASSERT_TRUE(Passes(node));
    }

    // Members are constructed in this order and destroyed in reverse, so watched exists during the
    // client's whole life. Keep it first.
    const Watched watched;
    Client client;
    // IsPassed looks into the map of this type, so a test for another map has to change it before
    // it waits for nodes.
    int mapType = PveMapDefine::MAP_TYPE_SINGLE;
};

}  // namespace

TEST_F(PveMap, ASeasonCanBePlayedFromStartToEnd) {
    OpenSeason();
    TakeBuff(5, 1002);
    client.Click("UIPveMapMain/buffBtn");
    ASSERT_TRUE(client.Shows("UIPveMapBuff/loopList/0"));
    EXPECT_EQ(client.Count("UIPveMapBuff/loopList"), 1);
    client.Click("UIPveMapBuff/backBtn");

    const std::int64_t gold = client.Gold();
    Touch(8);
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(Passes(1004));
    EXPECT_EQ(client.Gold(), gold + 1200);

    Touch(6);
    client.Click("UIPveBossInfo6v6/entertBtn");
    Enlist(client);
    ComeBack(client, "UIPveMapMain");
    EXPECT_TRUE(IsPassed(1005));

    // The last boss of the layer defeats a single hero, but doesn't heal afterwards.
    TakeBuff(10, 1006);
    ScrollUp(10, 600);
    TakeBuff(22, 1014);
    ScrollUp(22, 300);
    Touch(25);
    ASSERT_TRUE(client.Shows("UIPveBossInfo"));
    EXPECT_EQ(client.Text("UIPveBossInfo/hpText"), "100%");
    client.Click("UIPveBossInfo/entertBtn");
    for (const int place : {1, 2, 3, 4}) client.Click("UIRoleTeam/nodes/" + std::to_string(place));
    Enlist(client, {});
    // This battle is meant to be lost, so the way back leads through UIBattleFail. The boss must
    // then show less than 100%, which the second team makes use of.
    ComeBack(client, "UIPveMapMain", "UIBattleFail");
    Touch(25);
    ASSERT_TRUE(client.Shows("UIPveBossInfo"));
    EXPECT_NE(client.Text("UIPveBossInfo/hpText"), "100%");
    client.Click("UIPveBossInfo/entertBtn");
    Enlist(client, {1, 2, 3, 4});
    ComeBack(client, "UIPveMapMain");

    // The next layer needs stronger heroes.
    client.world.Game().Change([](Practice::Player& player) {
        for (const role_info& hero : player.possessions.Heroes())
            player.possessions.Set(player.Hero(hero.sid()), AttrKeyDefine::LEVEL, 40);
    });
    client.Click("UIPveMapMain/nextLayerBtn");
    ASSERT_TRUE(client.Shows("PveMapSeason/frost"));
    TakeBuff(6, 1018);
    // Switch to the other layer while the hero walks.
    client.finger.Click(client.Part("UIPveMapMain/prevLayerBtn"));
    const auto place = [&] { return client.Part("PveMapSeason/heroStand").transform.LocalPosition(); };
    // Taken right after the switch. If the walk from the other layer went on, the hero's stand
    // would have moved 30 steps later.
    const Engine::Vector3 there = place();
    client.Step(30);
    EXPECT_EQ(place(), there);
    client.Click("UIPveMapMain/nextLayerBtn");
    TakeBuff(10, 1021);
    ScrollUp(10, 400);
    Touch(15);
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(Passes(1025));
    EXPECT_EQ(client.Text("UIPveMapMain/ticketParent/timesText"), "Attempts 0");
    // No attempts are left at this point, so more are bought before the map goes on.
    client.Click("UIPveMapMain/ticketParent/addBtn");
    client.Click("UILevelTimesBuy/numGroup/addBtn");
    client.Click("UILevelTimesBuy/okBtn");
    client.Click("UIConfirm/yesBtn");
    TakeBuff(19, 1026);
    ScrollUp(19, 400);
    Touch(25);
    client.Click("UIPveBossInfo/entertBtn");
    client.Click("UIRoleTeam/saveBtn");
    ComeBack(client, "UIPveMapMain");
    EXPECT_TRUE(IsPassed(1030));
    EXPECT_FALSE(client.Sees("UIPveMapMain/nextLayerBtn"));
}

TEST_F(PveMap, CanBeDraggedElasticallyAndZoomed) {
    OpenSeason();
    Engine::SceneObject& eye = client.Part("PveMapSeason/cameraObject");
    const Model::EasyDrag& drag = *eye.Get<Model::EasyDrag>();
    // The map lies in the plane of x and z, so the y of the drag's limits is compared with the z
    // of the camera.
    const auto height = [&] { return eye.transform.Position().z; };

    client.finger.Press(client.Part("PveMapSeason/node_5"));
    // The finger moves 600 pixels in total and pulls the view beyond its lower limit. The view
    // must give way by more than 10 units but less than 200, and return to the limit after the
    // release.
    for (int i = 0; i < 10; ++i) client.finger.Move({0, 60});
    const float pulled = drag.from.y - height();
    EXPECT_GT(pulled, 10);
    EXPECT_LT(pulled, 200) << "resistance grows with the distance";
    client.finger.Release();
    client.Step(40);
    EXPECT_NEAR(height(), drag.from.y, 1);

    client.finger.Press(client.Part("PveMapSeason/node_5"));
    // This drag goes the other way, into the map, and its release would let the view glide.
    // Opening the map again has to end that movement, so the view may hardly change in the 40
    // steps after it.
    for (int i = 0; i < 5; ++i) client.finger.Move({0, -40});
    client.finger.Release();
    PveMapHelper::OpenPveMap(mapType).Forget();  // shows the hero again
    client.Step();
    const float shown = height();
    client.Step(40);
    EXPECT_NEAR(height(), shown, 1) << "the map doesn't glide on";

    const float wide = eye.Get<Engine::Camera>()->fieldOfView, range = drag.to.y - drag.from.y;
    client.input.Roll({0, 5});
    client.Step(2);
    EXPECT_LT(eye.Get<Engine::Camera>()->fieldOfView, wide);
    // The limits are read again through the reference, so this compares the range after zooming
    // with the one saved before.
    EXPECT_GT(drag.to.y - drag.from.y, range) << "a closer view can be moved farther";

    const float close = eye.Get<Engine::Camera>()->fieldOfView;
    client.Click("UIPveMapMain/buffBtn");
    ASSERT_TRUE(client.Shows("UIPveMapBuff"));
    client.input.Roll({0, -5});
    client.Step(2);
    // Compared exactly, because rolling over a window must not touch the camera at all.
    EXPECT_EQ(eye.Get<Engine::Camera>()->fieldOfView, close) << "a window is in front of it";
}

TEST_F(PveMap, LinksWorkWhileAMapIsOpen) {
    OpenSeason();
    // The first round opens the map while it is already in front, the second while another window
    // covers it. Both must end with the map visible.
    for (const bool isCovered : {false, true}) {
        if (isCovered) {
            UIComponent::Instance().Show("UITowerMain");
            ASSERT_TRUE(client.Shows("UITowerMain"));
        }
        PveMapHelper::OpenPveMap(mapType).Forget();
        EXPECT_TRUE(client.Hides("UITowerMain") && client.Shows("PveMapSeason/node_5"));
    }
    PveMapHelper::OpenPveMap(PveMapDefine::MAP_TYPE_GROUP).Forget();
    EXPECT_TRUE(client.Shows("PveMapGroup/node_5")) << "each type has its own template";
    EXPECT_FALSE(client.Sees("PveMapSeason/node_5"));
}

TEST_F(PveMap, CanBeClosedWhileItLoads) {
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/3/itemBtn");
    // OpenSeason can't be used here, because it waits for the finished map. This waits only until
    // the window exists, and the visible UILoading shows that loading still goes on.
    ASSERT_TRUE(client.Until([] { return UIComponent::Instance().Get("UIPveMapMain") != nullptr; }));
    EXPECT_TRUE(client.Sees("UILoading"));
    // Hiding the window must also remove UILoading, or it would stay in front of the list.
    UIComponent::Instance().Hide("UIPveMapMain");
    EXPECT_TRUE(client.Shows("UILevelGroup"));
    EXPECT_FALSE(client.Sees("UILoading"));
}

TEST_F(PveMap, ClosesWhenTheSeasonEndsAndOpensTheNext) {
    OpenSeason();
    TakeBuff(5, 1002);
    const std::int64_t now = TimeHelper::ServerNowSeconds(), week = 7 * 86400;
    // Seasons change at multiples of a week in server time, and this stops one second before the
    // next. With now = 1000000 the remainder is 395200, so the clock moves by 209599 to 1209599,
    // and the change comes at 1209600.
    client.world.Game().MoveClock(std::chrono::seconds(week - now % week - 1));
    ASSERT_TRUE(client.Hides("UIPveMapMain"));
    // Ask for the new season immediately, even during the last second of the old one.
    for (int i = 0; i < 40; ++i) {
        // Clicks only while the window is away, about every three steps for up to 120 steps, so
        // that some requests fall before the change and some after it.
        if (!client.Sees("UIPveMapMain")) client.finger.Click(client.Part("UILevelGroup/LoopList/3/itemBtn"));
        client.Step(3);
    }
    ASSERT_TRUE(client.Shows("UIPveMapMain"));
    // Slightly less than seven days are left, so the countdown has to begin with six.
    EXPECT_TRUE(client.Text("UIPveMapMain/resetCountDownText").starts_with("6 d "));
    // Node 1002 was passed in the old season, so a 0 here shows that its progress is gone.
    EXPECT_EQ(PveMapComponent::Instance().GetMapData(mapType)->LastNodeId, 0)
        << "a new season starts at the beginning";
}

TEST_F(PveMap, OtherPlayersProgressAndBoxesAreShared) {
    mapType = PveMapDefine::MAP_TYPE_GROUP;
    client.LogIn();
    client.Click("UILobbyTop/dailyTaskBtn");
    client.Swipe("UIDailyMission/LoopList/3", {0, 900});
    client.Step(40);
    client.Click("UIDailyMission/LoopList/8/gotoButton");
    ASSERT_TRUE(client.Shows("UIPveMapMain") && client.Shows("PveMapGroup/node_5"));
    constexpr int ticket = 1040007;
    const std::int64_t tickets = client.Owns(ticket);
    client.world.Game().Change([](Practice::Player& player) { player.Give({{ticket, 5}}, nullptr); });
    EXPECT_TRUE(client.Until([&] { return client.Owns(ticket) != tickets; }));
    EXPECT_EQ(client.Text("UIPveMapMain/ticketParent"), std::to_string(tickets + 5));

    // The node must be open at first. This client doesn't fight for it, so only the 30 seconds
    // that pass next can change it.
    EXPECT_FALSE(IsPassed(101002));
    client.world.Game().MoveClock(30s);
    ASSERT_TRUE(Passes(101002)) << "another player has beaten the first boss";
    const std::int64_t gold = client.Gold();
    client.Click("UIPveMapMain/boxGrid/0/boxBtn");
    ASSERT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Gold(), gold + 2000);

    // Everybody can use the nodes that the other player has unlocked.
    client.Click("PveMapGroup/node_4/button");
    // TakeBuff doesn't fit here, because Touch looks for its nodes under PveMapSeason.
    client.Click("UIPveMapBuffReward/claimBtn");
    ASSERT_TRUE(Passes(101003));
    // The light below the boss on the path turns by 60 degrees a second, whatever the server reports meanwhile.
    const auto angle = [&] {
        return client.Part("PveMapGroup/UI_effect_pve_boss_yellow/rays").transform.LocalEulerAngles().z;
    };
    const float before = angle();
    client.Step(75);
    // 75 steps are 2.5 seconds, which makes 150 degrees. Adding 360 before the remainder handles a
    // turn past zero: from 300 to 90 gives 90 - 300 + 360 = 150.
    EXPECT_NEAR(std::fmod(angle() - before + 360, 360.0f), 150, 5);
    client.Click("PveMapGroup/node_8/button");
    EXPECT_TRUE(client.Shows("UIPveBossInfo6v6"));
    EXPECT_FALSE(client.Sees("UIPveBossInfo6v6/rewardText")) << "the rewards are in the boxes";
    client.Click("UIPveBossInfo6v6/entertBtn");
    Enlist(client);
    ComeBack(client, "UIPveMapMain");
    EXPECT_TRUE(client.Shows("PveMapGroup/node_8")) << "the map of the battle";
    EXPECT_TRUE(IsPassed(101005));
    client.world.Game().MoveClock(24h);
    EXPECT_TRUE(client.Hides("UIPveMapMain")) << "the group's map is reset every day";
}
