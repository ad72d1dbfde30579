#include "Hotfix/Gear/GearPiece.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

const std::string tab = "UIRoleView/UIRoleviewEquip/";

// The player's best hero, and pieces of each kind in the bag.
struct GearView {
    GearView() {
        client.LogIn();
        client.world.Game().Change([](Practice::Player& player) {
            for (const int piece :
                 {helmet, helmet, armour, artifact, artifact, companion, companion, companion})
                player.possessions.AddItem(piece, 1);
            player.possessions.AddItem(stone, 500);
            player.possessions.AddItem(potion, 2);
        });
        client.Until([&] { return client.Owns(potion) > 0; });
        client.Click("UIQuickBar/btnGrid/3");
        client.Click("UIRoleMain/LoopList/0");
        client.Until([&] { return client.Sees("UIRoleView/UIRoleviewDetail/btnGrade"); });
        client.Step(30);  // until the hero stands there, which takes no touches meanwhile
        client.Click("UIRoleView/UIRoleviewTabGroup/node/1");
        sid = RoleComponent::Instance().GetRoleListDefault().front()->Sid;
    }
    std::int64_t Power() const {
        return RoleComponent::Instance().GetCreatureData(sid)->GetByKey(AttrKeyDefine::FIGHT_POWER);
    }

    static constexpr int helmet = 4001012, armour = 4001021, artifact = 8000101, companion = 7000101,
                         stone = 1050103, potion = 1050101;
    Client client;
    std::string sid;
};

}  // namespace

TEST(GearView, OneTouchDressesAHeroAndAnotherUndressesIt) {
    GearView view;
    const std::int64_t bare = view.Power();
    EXPECT_TRUE(view.client.IsDotted(tab + "autoEquipBtn"));
    view.client.world.Game().Next<role_up_all_c2s>({.pushesComeLate = true});
    view.client.Click(tab + "autoEquipBtn");
    ASSERT_TRUE(view.client.Until([&] { return view.Power() > bare; }));
    view.client.Step(5);
    EXPECT_FALSE(view.client.IsDotted(tab + "autoEquipBtn"));

    view.client.Click(tab + "autoUnequipBtn");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() == bare; }));

    view.client.Click(tab + "slots/0");  // one by one
    view.client.Click("UIEquipSelect/loopListObj/0");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() > bare; }));
    view.client.Click(tab + "slots/0");
    view.client.Click("UIEquipInfo/unequipBtn");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() == bare; }));
}

TEST(GearView, APieceIsRaisedEnchantedAndGivenAStar) {
    GearView view;
    view.client.Click(tab + "autoEquipBtn");
    const std::string levels = "UIEquipView/upgrade_container/", spells = "UIEquipView/enchant_container/";
    view.client.Click(tab + "slots/0");
    view.client.Click("UIEquipInfo/upgradeBtn");

    const std::int64_t before = view.Power();
    view.client.Hold(levels + "upgradeBtn", 1500);
    ASSERT_TRUE(view.client.Until([&] { return view.Power() > before; }));
    EXPECT_EQ(view.client.Text(levels + "curAttrs/0"), "Level 3/20");
    view.client.world.Game().Next<upgrade_equip_c2s>({.code = 400});
    view.client.Click(levels + "upgradeBtn");
    view.client.Step(10);
    EXPECT_EQ(view.client.Text(levels + "curAttrs/0"), "Level 3/20");

    view.client.Click("UIEquipView/tab_enchant");
    view.client.Click(spells + "materials/0");
    view.client.Click(spells + "enchantBtn");
    const std::int64_t plain = view.Power();
    view.client.Click(spells + "saveBtn");
    view.client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(view.client.Until([&] { return view.Power() > plain; }));
    EXPECT_EQ(view.client.Owns(GearView::potion), 1);

    // At the cap the window of the next star opens by itself.
    view.client.Click("UIEquipView/tab_upgrade");
    view.client.Hold(levels + "upgradeBtn", 6000);
    view.client.Click("UIEquipStar/starBtn");
    ASSERT_TRUE(view.client.Shows("UIEquipView"));
    EXPECT_EQ(view.client.Text(levels + "curAttrs/0"), "Level 20/30");
}

TEST(GearView, ArtifactsAndCompanionsBecomeBetterOnes) {
    GearView view;
    view.client.Click(tab + "slots/5");
    view.client.Click("UIArtifactSelect/loopListObj/0");
    const auto artifacts = [] { return GearPiece::Free(GearPiece::Kind::Artifact, 0); };
    ASSERT_TRUE(view.client.Until([&] { return artifacts().size() == 1; }));
    UIComponent::Instance().Show("UIArtifactView", artifacts().front().sid, "");
    view.client.Click("UIArtifactView/upgradeBtn");  // the only other one is worn
    view.client.Step(10);
    EXPECT_TRUE(view.client.Sees("UIArtifactView"));
    view.client.world.Game().Change(
        [](Practice::Player& player) { player.possessions.AddItem(GearView::artifact, 1); });
    view.client.Until([&] { return artifacts().size() == 2; });
    view.client.Click("UIArtifactView/costBtn");
    view.client.Click("UIArtifactSelect/loopListObj/0");
    view.client.Click("UIArtifactView/upgradeBtn");
    ASSERT_TRUE(view.client.Shows("UIReward"));
    view.client.Click("UIReward/btnCollect");
    EXPECT_EQ(artifacts().front().tid, GearView::artifact + 1);

    UIComponent::Instance().Show("UISummonerCompound");
    view.client.Click("UISummonerCompound/autoBtn");
    view.client.Click("UISummonerCompound/composeBtn");
    ASSERT_TRUE(view.client.Shows("UIReward"));
    EXPECT_EQ(GearPiece::Free(GearPiece::Kind::Summoner, 0).front().tid, GearView::companion + 1);
}
