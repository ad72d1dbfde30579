/*
 * Plays the gear windows through taps against a practice server, and compares what the client
 * shows and stores with the server's data. Every test builds its own GearView, which logs in,
 * fills the bag and leaves a hero's equipment tab open. Changes made through Change go to the
 * server's player and reach the client later, so a test waits with Until before it reads the
 * client's data. Next prepares the answer to a coming request, so it has to stand before the tap
 * that sends it. List entries in the paths are numbered from 0.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

using Kind = GearPiece::Kind;

const std::string tab = "UIRoleView/UIRoleviewEquip/";

// Opens the gear of the player's best hero, with pieces of each kind in the bag.
struct GearView {
    GearView() {
        client.LogIn();
        client.world.Game().Change([](Practice::Player& player) {
            // A number listed twice gives two separate pieces with their own sid. The tests count
            // on these amounts: three pieces for slot 0 (two helmets and a hood), two artifacts
            // and three companions. Fewer would leave some lists empty.
            for (const int piece :
                 {helmet, helmet, hood, armour, artifact, artifact, companion, companion, companion})
                player.possessions.AddItem(piece, 1);
            player.possessions.AddItem(stone, 500);
            player.possessions.AddItem(potion, 2);
            player.possessions.AddItem(CurrencyDefine::Gold, 50000);
        });
        // The potions are added after the pieces in the same Change, so their arrival serves as
        // the sign that the client has received the delivery.
        client.Until([&] { return client.Owns(potion) > 0; });
        client.Click("UIQuickBar/btnGrid/3");
        client.Click("UIRoleMain/LoopList/0");
        client.Until([&] { return client.Sees("UIRoleView/UIRoleviewDetail/btnGrade"); });
        client.Step(30);  // touches are blocked until the model is loaded
        client.Click("UIRoleView/UIRoleviewTabGroup/node/1");
        // The hero tapped above as entry 0 has to be the first of this list too, because the tests
        // compare sid's data with what the open window does.
        sid = RoleComponent::Instance().GetRoleListDefault().front()->Sid;
    }
    std::int64_t Power() const { return PowerOf(sid); }
    // Takes the hero as an argument because the swap test also needs the power of a hero other
    // than sid.
    static std::int64_t PowerOf(const std::string& hero) {
        return RoleComponent::Instance().GetCreatureData(hero)->GetByKey(AttrKeyDefine::FIGHT_POWER);
    }
    // Compares all attributes with the server's, and with those that the client computes itself.
    void ExpectAttributesOfServer(Client::Where where = Client::Where::current()) {
        const testing::ScopedTrace trace(where.file_name(), static_cast<int>(where.line()), "");
        role_info sent;
        client.world.Game().Change(
            [&](Practice::Player& player) { sent = *player.possessions.FindHero(sid); });
        CreatureData& hero = *RoleComponent::Instance().GetCreatureData(sid);
        // A scratch creature receives the simulated attributes, so the real hero stays as the
        // server's messages have left it. It is disposed at the end, as a test may call this
        // method several times with the same name.
        CreatureData& computed = RoleHelper::CreateRoleData("computed");
        RoleHelper::SimulateCalculateRoleAttr(computed, hero, hero.Level);
        for (const props& each : sent.props()) {
            EXPECT_EQ(hero.GetByKey(each.k()), each.v()) << each.k();
            // Attributes that the simulation doesn't produce are compared only between client and
            // server.
            if (computed.GetAllAttrs().ContainsKey(each.k())) {
                EXPECT_EQ(computed.GetByKey(each.k()), each.v()) << each.k();
            }
        }
        EXPECT_EQ(computed.GetByKey(AttrKeyDefine::FIGHT_POWER), Power());
        computed.Dispose();
    }

    static constexpr int helmet = 4001012, hood = 4001011, armour = 4001021, artifact = 8000101,
                         companion = 7000101, stone = 1050103, potion = 1050101;
    Client client;
    std::string sid;
};

}  // namespace

TEST(GearView, AllGearCanBePutOnAndTakenOffAtOnce) {
    GearView view;
    const std::int64_t bare = view.Power();
    EXPECT_TRUE(view.client.IsDotted(tab + "autoEquipBtn"));
    // With late pushes, the answer to the request can't be taken as proof that the hero has
    // changed. The test therefore waits for the power itself to rise.
    view.client.world.Game().Next<role_up_all_c2s>({.pushesComeLate = true});
    view.client.Click(tab + "autoEquipBtn");
    ASSERT_TRUE(view.client.Until([&] { return view.Power() > bare; }));
    view.client.Step(5);
    EXPECT_FALSE(view.client.IsDotted(tab + "autoEquipBtn"));
    view.ExpectAttributesOfServer();
    // The detail tab shows the power as text, which must match the stored value. The test then
    // goes back to tab 1, where the buttons used next are.
    view.client.Click("UIRoleView/UIRoleviewTabGroup/node/0");
    EXPECT_EQ(view.client.Text("UIRoleView/UIRoleviewDetail/fightText"), std::to_string(view.Power()));
    view.client.Click("UIRoleView/UIRoleviewTabGroup/node/1");

    view.client.Click(tab + "autoUnequipBtn");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() == bare; }));
    view.ExpectAttributesOfServer();

    // A tap on an empty slot opens the selection, and a tap on a filled one opens the piece's info
    // window. That is why the same path leads to two different windows here.
    view.client.Click(tab + "slots/0");  // one by one
    view.client.Click("UIEquipSelect/loopListObj/0");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() > bare; }));
    view.client.Click(tab + "slots/0");
    view.client.Click("UIEquipInfo/unequipBtn");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() == bare; }));
}

TEST(GearView, HeroesCanSwapGear) {
    GearView view;
    Client& client = view.client;
    // Gives the tid of the worn piece, or 0 if the slot is empty, so that the waits below can also
    // check for a bare slot.
    const auto wornBy = [](const std::string& hero) {
        const auto piece =
            GearPiece::OfHero(*RoleComponent::Instance().GetCreatureData(hero), Kind::Equip, 1);
        return piece ? piece->tid : 0;
    };
    const std::string first = view.sid, second = RoleComponent::Instance().GetRoleListDefault()[1]->Sid;
    const std::int64_t bare = GearView::PowerOf(second);

    client.Click(tab + "slots/0");
    EXPECT_EQ(client.Text("UIEquipSelect/loopListObj/0/attributes/0"), "Health 144");
    client.Click("UIEquipSelect/loopListObj/0");
    client.Until([&] { return wornBy(first) == GearView::helmet; });

    // The worn piece is at the top. Each other piece shows the difference to it.
    client.Click(tab + "slots/0");
    client.Click("UIEquipInfo/replaceBtn");
    EXPECT_EQ(client.Text("UIEquipSelect/worn/attributes/0"), "Health 144");
    EXPECT_EQ(client.Count("UIEquipSelect/loopListObj"), 2);
    // One helmet is worn, so the list holds the other helmet at 0 and the hood at 1. The hood
    // gives 90 health and the worn helmet 144, and 90 - 144 = -54 is shown in red.
    EXPECT_EQ(client.Text("UIEquipSelect/loopListObj/1/attributes/0"),
              "Health 90<color=#FF0000>  -54</color>");
    client.Click("UIEquipSelect/loopListObj/1");
    client.Until([&] { return wornBy(first) == GearView::hood; });
    view.ExpectAttributesOfServer();

    client.Click("UIRoleView/btnRightArrow");
    client.Step(30);
    client.Click(tab + "slots/0");
    // The first hero wears the hood now, so both helmets are free and entry 0 is a helmet.
    client.Click("UIEquipSelect/loopListObj/0");
    client.Until([&] { return wornBy(second) == GearView::helmet; });
    client.Click(tab + "slots/0");
    client.Click("UIEquipInfo/unequipBtn");
    client.Until([&] { return wornBy(second) == 0; });
    // Taking the piece off must restore the exact power from the start, with nothing left over
    // from the helmet.
    EXPECT_EQ(GearView::PowerOf(second), bare);

    client.Click("UIRoleView/btnLeftArrow");
    client.Step(30);
    client.Click(tab + "slots/0");
    client.Click("UIEquipInfo/replaceBtn");
    // The first hero changes the hood for a helmet. This frees the hood, which is then entry 1 for
    // the second hero, behind the remaining helmet.
    client.Click("UIEquipSelect/loopListObj/0");
    client.Until([&] { return wornBy(first) == GearView::helmet; });
    client.Click("UIRoleView/btnRightArrow");
    client.Step(30);
    client.Click(tab + "slots/0");
    client.Click("UIEquipSelect/loopListObj/1");
    EXPECT_TRUE(client.Until([&] { return wornBy(second) == GearView::hood; }));
    EXPECT_GT(GearView::PowerOf(second), bare);
    view.ExpectAttributesOfServer();
}

TEST(GearView, EquipmentCanBeUpgradedAndEnchanted) {
    GearView view;
    view.client.Click(tab + "autoEquipBtn");
    const std::string levels = "UIEquipView/upgrade_container/", spells = "UIEquipView/enchant_container/";
    view.client.Click(tab + "slots/0");
    view.client.Click("UIEquipInfo/upgradeBtn");

    const std::int64_t before = view.Power();
    // Holding the button repeats the upgrade: one hold of 1500 brings the piece to level 3. The
    // next request is answered with code 400, and the level must then stay at 3 instead of running
    // ahead of the server.
    view.client.Hold(levels + "upgradeBtn", 1500);
    ASSERT_TRUE(view.client.Until([&] { return view.Power() > before; }));
    EXPECT_EQ(view.client.Text(levels + "curAttrs/0"), "Level 3/20");
    view.client.world.Game().Next<upgrade_equip_c2s>({.code = 400});
    view.client.Click(levels + "upgradeBtn");
    view.client.Step(10);
    EXPECT_EQ(view.client.Text(levels + "curAttrs/0"), "Level 3/20");

    view.client.Click("UIEquipView/tab_enchant");
    view.client.Click(spells + "cost_item");
    view.client.Click("UIItemSelect/loopListObj/0");
    view.client.Click(spells + "enchantBtn");
    view.client.Click(spells + "cancelBtn");  // discard this one, keep the next one
    view.client.Click(spells + "enchantBtn");
    // Read after the enchantment but before it is saved, since an enchantment adds power only once
    // it is saved. Both potions are gone at the end, so the discarded enchantment has cost one as
    // well.
    const std::int64_t plain = view.Power();
    view.client.Click(spells + "saveBtn");
    view.client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() > plain; }));
    EXPECT_EQ(view.client.Owns(GearView::potion), 0);
    view.ExpectAttributesOfServer();

    // The hero's window shows all these gains at once when it becomes visible, and doesn't repeat them.
    const auto told = [&] { return view.client.Text("UIRoleView/UIFightChangeTipItem/fightText"); };
    view.client.finger.Click({375, 1250});  // outside the window
    // The gain counts from before the first upgrade, so it covers the new levels and the saved
    // enchantment together.
    EXPECT_TRUE(view.client.Until([&] { return told() == "+" + std::to_string(view.Power() - before); }));
    const std::int64_t dressed = view.Power();
    view.client.Click(tab + "slots/0");
    view.client.Click("UIEquipInfo/unequipBtn");
    // A loss needs no sign in front, because to_string already writes the minus. Only the
    // difference to dressed may appear here, not the earlier gain.
    EXPECT_TRUE(view.client.Until([&] { return told() == std::to_string(view.Power() - dressed); }));
    view.client.Click(tab + "autoEquipBtn");
    view.client.Until([&] { return view.Power() == dressed; });

    // At the level cap, the window for the next star opens automatically.
    view.client.Click(tab + "slots/0");
    view.client.Click("UIEquipInfo/upgradeBtn");
    view.client.world.Game().Next<upgrade_equip_c2s>({.pushesComeLate = true});
    view.client.Hold(levels + "upgradeBtn", 6000);
    ASSERT_TRUE(view.client.Shows("UIEquipStar"));
    view.client.finger.Click({375, 1250});  // outside the window: back to the upgrade
    ASSERT_TRUE(view.client.Shows("UIEquipView"));
    view.client.Click(levels + "starBtn");
    view.client.Click("UIEquipStar/starBtn");
    ASSERT_TRUE(view.client.Shows("UIEquipView"));
    // The star raises the cap from 20 to 30 and leaves the level at 20.
    EXPECT_EQ(view.client.Text(levels + "curAttrs/0"), "Level 20/30");
    view.ExpectAttributesOfServer();

    // Closing all windows doesn't open the previous one again.
    UIComponent::Instance().Show("UIEquipStar", GearPiece::Free(Kind::Equip, 1).front().sid, "");
    UIComponent::Instance().HideAll();
    // Closing the star window by a tap outside led back to UIEquipView above. These frames give
    // that window time to appear if HideAll caused the same return.
    view.client.Step(5);
    EXPECT_FALSE(view.client.Sees("UIEquipView"));
}

TEST(GearView, UnsavedEnchantmentsNeedAConfirmation) {
    GearView view;
    Client& client = view.client;
    const std::string levels = "UIEquipView/upgrade_container/", spells = "UIEquipView/enchant_container/";
    client.Click(tab + "autoEquipBtn");
    client.Click(tab + "slots/0");
    client.Click("UIEquipInfo/upgradeBtn");
    client.Click("UIEquipView/tab_enchant");
    client.Click(spells + "cost_item");
    client.Click("UIItemSelect/loopListObj/0");
    client.Click(spells + "enchantBtn");
    client.Click("UIEquipView/tab_upgrade");
    client.Hold(levels + "upgradeBtn", 6000);  // up to the level cap, where the next star opens
    // Reaching the cap would open the star window, but the unsaved enchantment brings up the
    // question first. No keeps the enchantment, so the save button is still there. Yes, further
    // down, goes on to the star window.
    client.Click("UIConfirm/noBtn");
    client.Click("UIEquipView/tab_enchant");
    EXPECT_TRUE(client.Shows(spells + "saveBtn"));
    client.Click("UIEquipView/tab_upgrade");
    client.Click(levels + "starBtn");
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(client.Shows("UIEquipStar"));
}

// The cancel button appears where the player has tapped.
TEST(GearView, TapsWhileWaitingForAnEnchantmentDontCancelIt) {
    GearView view;
    Client& client = view.client;
    const std::string spells = "UIEquipView/enchant_container/";
    UIComponent::Instance().Show("UIEquipView", GearPiece::Free(Kind::Equip, 1).front().sid, "");
    client.Click("UIEquipView/tab_enchant");
    client.Click(spells + "cost_item");
    client.Click("UIItemSelect/loopListObj/0");
    ASSERT_TRUE(client.Shows(spells + "enchantBtn"));
    client.Step(10);
    client.world.Game().Next<wash_equip_attr_c2s>({.delay = 500ms});
    // The point lies 130 beside the middle of the enchant button, so the first tap still hits that
    // button and the second one lands where the cancel button has appeared. The delayed answer
    // keeps the enchantment pending for a while after the first tap.
    const Engine::Vector2 place =
        Finger::Middle(client.Part(spells + "enchantBtn")) - Engine::Vector2{130, 0};
    client.finger.Click(place);
    ASSERT_TRUE(client.Until([&] { return client.Sees(spells + "cancelBtn"); }));
    client.finger.Click(place);
    client.Step(10);
    EXPECT_TRUE(client.Sees(spells + "saveBtn"));
}

TEST(GearView, UpgradesAreUpToDateAfterAVisitElsewhere) {
    GearView view;
    Client& client = view.client;
    const std::string helmet = GearPiece::Free(Kind::Equip, 1).front().sid;
    UIComponent::Instance().Show("UIEquipView", helmet, "");
    ASSERT_TRUE(client.Shows("UIEquipView"));
    UIComponent::Instance().Show("UISummonerCompound");
    ASSERT_TRUE(client.Shows("UISummonerCompound"));
    // Counted before the bag covers the window, as the companion added below must show up as
    // exactly one more entry.
    const int companions = client.Count("UISummonerCompound/loopListObj");
    UIComponent::Instance().Show("UIBag");  // covers them
    client.world.Game().Change([&](Practice::Player& player) {
        player.possessions.AddItem(GearView::companion, 1);
        item_info& item = player.Item(helmet);
        item.set_lv(7);
        // Setting the level alters only the server's item, and Changed is what reports it to the
        // client. The wait below depends on it.
        player.possessions.Changed(item);
    });
    client.Until([&] { return GearPiece::Find(Kind::Equip, helmet)->level == 7; });
    UIComponent::Instance().Hide("UIBag");
    EXPECT_EQ(client.Text("UIEquipView/upgrade_container/curAttrs/0"), "Level 7/20");
    EXPECT_EQ(client.Count("UISummonerCompound/loopListObj"), companions + 1);
}

// The player can follow a link from an upgrade to the bag, and upgrade another piece there.
TEST(GearView, UnsavedEnchantmentsAreNotOfferedForOtherPieces) {
    GearView view;
    Client& client = view.client;
    const auto helmets = GearPiece::Free(Kind::Equip, 1);
    const std::string spells = "UIEquipView/enchant_container/";
    UIComponent::Instance().Show("UIEquipView", helmets[0].sid, "");
    client.Click("UIEquipView/tab_enchant");
    client.Click(spells + "cost_item");
    client.Click("UIItemSelect/loopListObj/0");
    client.Click(spells + "enchantBtn");
    ASSERT_TRUE(client.Shows(spells + "saveBtn"));
    UIComponent::Instance().Show("UIBag");
    // The same window opens again for another piece while the first one's enchantment is unsaved.
    // A save button here would offer that enchantment for the wrong piece.
    UIComponent::Instance().Show("UIEquipView", helmets[1].sid, "");
    client.Click("UIEquipView/tab_enchant");
    EXPECT_FALSE(client.Sees(spells + "saveBtn"));
}

TEST(GearView, RemovedGearClosesOnlyItsOwnWindow) {
    GearView view;
    struct Case {
        const char* window;
        Kind kind;
        std::string list;  // of windows that stay open, with one entry less
    };
    // Each case uses up one piece of its kind: three Equip, two Artifact and three Summoner. The
    // bag of GearView must hold at least that many, or front() below has nothing to return. Cases
    // without a list expect their window to close.
    const Case cases[] = {{"UIEquipInfo", Kind::Equip},
                          {"UIEquipView", Kind::Equip},
                          {"UIEquipStar", Kind::Equip},
                          {"UIArtifactInfo", Kind::Artifact},
                          {"UIArtifactView", Kind::Artifact},
                          {"UISummonerInfo", Kind::Summoner},
                          {"UISummonerSelect", Kind::Summoner, "UISummonerSelect/loopListObj"},
                          {"UISummonerCompound", Kind::Summoner, "UISummonerCompound/loopListObj"}};
    for (const auto& [window, kind, list] : cases) {
        SCOPED_TRACE(window);
        const auto pieces = GearPiece::Free(kind, 1);
        const GearPiece piece = pieces.front();
        // The info and selection windows have their own Open functions, which take whole pieces.
        // The others are shown by name with the sid of the piece.
        if (std::string_view(window).ends_with("Info")) {
            UIGearInfoComponent::Open(piece, "");
        } else if (std::string_view(window).ends_with("Select")) {
            UIGearSelectComponent::Open(kind, pieces, nullptr);
        } else {
            UIComponent::Instance().Show(window, piece.sid, "");
        }
        ASSERT_TRUE(view.client.Shows(window));
        const int before = list.empty() ? 0 : view.client.Count(list);
        view.client.world.Game().Change(
            [&piece](Practice::Player& player) { player.possessions.RemoveItem(piece.sid); });
        view.client.Until([&] { return !GearPiece::Find(kind, piece.sid); });
        // The client's data is up to date at this point, and two more frames let the windows react
        // to it.
        view.client.Step(2);
        EXPECT_EQ(view.client.Sees(window), !list.empty());
        if (!list.empty()) {
            EXPECT_EQ(view.client.Count(list), before - 1);
            UIComponent::Instance().Hide(window);
        }
        EXPECT_TRUE(view.client.Sees("UIRoleView"));
        // Closing the star window normally leads back to UIEquipView, which would have no piece to
        // show here.
        EXPECT_FALSE(view.client.Sees("UIEquipView"));
    }
}

TEST(GearView, ArtifactsAndCompanionsCanBeUpgraded) {
    GearView view;
    Client& client = view.client;
    for (const char* const place : {"slots/5", "slots/6"}) {
        const std::int64_t before = view.Power();
        client.Click(tab + place);
        // The comparison goes through string_view because two const char pointers would be
        // compared by address.
        client.Click(place == std::string_view("slots/5") ? "UIArtifactSelect/loopListObj/0"
                                                          : "UISummonerSelect/loopListObj/0");
        ASSERT_TRUE(client.Until([&] { return view.Power() > before; }));
        view.ExpectAttributesOfServer();
    }

    // Items in the bag are upgraded from the bag window.
    client.Click("UIRoleView/UIBottomBackBar/backBtn");
    client.Click("UIQuickBar/btnGrid/4");
    const auto openFirst = [&](int bagTab) {
        client.Click("UIBag/tabBarObject/" + std::to_string(bagTab) + "/ground");
        client.Step(4);
        client.Click("UIBag/listObject/0/itemParnet");
    };
    const auto artifacts = [] { return GearPiece::Free(Kind::Artifact, 0); };
    // Waits until the number of free artifacts has risen, so the bag and the upgrade window
    // already know the new one when the next tap comes.
    const auto give = [&](int tid) {
        const std::size_t before = artifacts().size();
        client.world.Game().Change([tid](Practice::Player& player) { player.possessions.AddItem(tid, 1); });
        client.Until([&] { return artifacts().size() > before; });
    };
    openFirst(3);
    client.Click("UIArtifactInfo/upgradeBtn");
    client.Click("UIArtifactView/upgradeBtn");  // refused: the only other one is worn
    client.Step(10);
    EXPECT_TRUE(client.Sees("UIArtifactView"));
    give(GearView::artifact);  // chosen automatically
    client.Click("UIArtifactView/upgradeBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    // The two free artifacts become one of the next level, 8000101 + 1 = 8000102. The worn one
    // isn't counted among the free ones.
    EXPECT_EQ(artifacts().front().tid, GearView::artifact + 1);

    // Other artifacts consume one of several kinds, also for their last level: the player chooses.
    constexpr int sun = 8000204;
    give(GearView::artifact + 3);
    give(sun);
    // Free are now 8000102, 8000104 and sun, 8000204. The test relies on sun being the first entry
    // of the bag: it becomes 8000205, and one of the others is consumed.
    openFirst(3);
    client.Click("UIArtifactInfo/upgradeBtn");
    client.Click("UIArtifactView/costBtn");
    client.Click("UIArtifactSelect/loopListObj/0");
    client.Click("UIArtifactView/upgradeBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(artifacts().front().tid, sun + 1);

    // The worn one is not consumed as long as there are others.
    client.world.Game().Change(
        [](Practice::Player& player) { player.possessions.AddItem(GearView::companion, 1); });
    client.Until([] { return GearPiece::Free(Kind::Summoner, 0).size() == 3; });
    openFirst(4);
    client.Click("UISummonerInfo/upgradeBtn");
    client.Click("UISummonerCompound/autoBtn");
    client.world.Game().Next<compound_summoner_c2s>({.pushesComeLate = true});
    client.Click("UISummonerCompound/composeBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    // The window lists the worn companion too, so it starts with 3 free + 1 worn = 4 entries.
    // Three free ones turn into one, which leaves 2. The wait is needed because the reward can
    // appear before the late pushes.
    client.Until([&] { return client.Count("UISummonerCompound/loopListObj") == 2; });
    EXPECT_EQ(GearPiece::Free(Kind::Summoner, 0).front().tid, GearView::companion + 1);
    EXPECT_TRUE(GearPiece::OfHero(*RoleComponent::Instance().GetCreatureData(view.sid), Kind::Summoner, 0));

    // These may also be of other kinds.
    client.Click("UIReward/btnCollect");
    client.world.Game().Change([](Practice::Player& player) {
        for (const int tid : {7000201, 7000201, 7000301}) player.possessions.AddItem(tid, 1);
    });
    client.Until([&] { return client.Count("UISummonerCompound/loopListObj") == 5; });
    client.Click("UISummonerCompound/autoBtn");
    client.Click("UISummonerCompound/composeBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    // Of the 5 entries three are consumed and one is added, which makes 3. The hero must still
    // wear his companion.
    client.Until([&] { return client.Count("UISummonerCompound/loopListObj") == 3; });
    EXPECT_TRUE(GearPiece::OfHero(*RoleComponent::Instance().GetCreatureData(view.sid), Kind::Summoner, 0));
}
