/*
 * Drives the bag and its item windows as a player would: selling, combining fragments, using gifts
 * and finding sources. Each test calls Begin() first, which logs in, gives the goods and opens the
 * bag, and Touch() then opens the window of one item. Changes made in the practice world reach the
 * client some frames later, so tests wait or step before checking amounts. Some changes arrive
 * while a window is open, to see that it adapts.
 */
#include <gtest/gtest.h>

#include "Engine/Ui/Canvas.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// The checks below depend on the table values for these: dust sells for 50 gold each, a hero takes
// 20 shards and a grade stone 10.
constexpr int dust = 1050101, gift = 1050201, heroShards = 1061003, stoneShards = 1063001,
              gradeStone = 1050007;

struct ItemWindows : testing::Test {
    // The goods may not be empty, because the last entry tells when the gift has arrived. A failed
    // ASSERT in here leaves only this helper, not the test that called it.
    void Begin(const RowList& goods) {
        client.LogIn();
        client.world.Game().Change([&](Practice::Player& player) { player.Give(goods, nullptr); });
        const int last = goods.back().front();
        ASSERT_TRUE(client.Until([&] { return client.Owns(last) > 0; }));
        client.Click("UIQuickBar/btnGrid/4");
        ASSERT_TRUE(client.Shows("UIBag"));
    }
    void OpenTab(int index) {
        // The steps let the list of the new tab build up before anything in it is touched.
        client.Click("UIBag/tabBarObject/" + std::to_string(index) + "/ground");
        client.Step(4);
    }
    // Touches an item in the open tab.
    void Touch(int tid) {
        const auto& bag = ItemComponent::Instance();
        // An item's index in the sorted bag list is also its index in the window's list, so the
        // tab that holds it must already be open. If neither list contains the item, nothing is
        // clicked. The stack is the one GetItemSidByTid() returns for the tid.
        for (const auto& sids : {bag.GetBagItems(), bag.GetBagChips()}) {
            const auto found = std::ranges::find(sids, bag.GetItemSidByTid(tid));
            if (found == sids.end()) continue;
            client.Step(4);
            client.Click("UIBag/listObject/" + std::to_string(found - sids.begin()) + "/itemParnet");
        }
    }
    Client client;
};

}  // namespace

TEST_F(ItemWindows, ItemsCanBeSold) {
    Begin({{dust, 4}});
    const std::int64_t gold = client.Gold();
    Touch(dust);
    ASSERT_TRUE(client.Shows("UIItemInfo"));
    EXPECT_FALSE(client.Sees("UIItemInfo/notsaleText"));
    client.Click("UIItemInfo/sellBtn");
    ASSERT_TRUE(client.Shows("UIItemSell"));
    EXPECT_EQ(client.Text("UIItemSell/returnItemText"), "200");
    client.Click("UIItemSell/numGroup/minBtn");
    // The window starts with the whole stack, 4 * 50 = 200, and the button takes one off.
    EXPECT_EQ(client.Text("UIItemSell/returnItemText"), "150");
    const auto take = [&](int count) {
        client.world.Game().Change([count](Practice::Player& player) { player.Pay({{dust, count}}); });
        client.Step(5);
    };
    // Three were selected and two remain, so the amount is cut to two and the price to 100.
    take(2);
    EXPECT_EQ(client.Text("UIItemSell/returnItemText"), "100") << "two are left";
    take(2);
    EXPECT_TRUE(client.Hides("UIItemSell")) << "nothing is left to sell";
    client.world.Game().Change([](Practice::Player& player) { player.Give({{dust, 4}}, nullptr); });
    // Waits for all four, since the stack had dropped to zero and the next touch needs it back in
    // the list.
    ASSERT_TRUE(client.Until([&] { return client.Owns(dust) == 4; }));
    Touch(dust);
    client.Click("UIItemInfo/sellBtn");

    // Set before the click, as it decides the answer to the next sale request only; the later sale
    // goes through.
    client.world.Game().Next<item_sale_c2s>({.code = Practice::Refusal::NotEnough});
    client.Click("UIItemSell/sellBtn");
    ASSERT_TRUE(client.Shows("UISystemTips"));
    EXPECT_EQ(client.Owns(dust), 4);
    EXPECT_FALSE(client.Sees("UIReward"));

    Touch(dust);
    client.Click("UIItemInfo/sellBtn");
    // Three of four are sold for 150 gold, which leaves the single piece needed for the last part.
    client.Click("UIItemSell/numGroup/minBtn");
    client.Click("UIItemSell/sellBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Owns(dust), 1);
    EXPECT_EQ(client.Gold(), gold + 150);

    // A single item is sold without asking for the amount.
    Touch(dust);
    client.Click("UIItemInfo/sellBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_FALSE(client.Sees("UIItemSell"));
    EXPECT_EQ(client.Owns(dust), 0);
}

// Some servers keep several stacks of an item.
TEST_F(ItemWindows, UpdatesDontCutTheAmountToThatOfAnotherStack) {
    Begin({{dust, 2}});
    update_item_s2c update;
    auto& stack = *update.add_items();
    stack.set_sid("second");
    stack.set_tid(dust);
    stack.set_count(5);
    client.world.Game().Push(update);
    ASSERT_TRUE(client.Until([] { return ItemComponent::Instance().GetByItemSid("second") != nullptr; }));
    // Opened by sid, because Touch() looks an item up by tid and could not choose the second
    // stack.
    UIComponent::Instance().Show("UIItemInfo", dust, "second");
    client.Click("UIItemInfo/sellBtn");
    ASSERT_TRUE(client.Shows("UIItemSell"));
    client.world.Game().Push(update);
    client.Step(5);
    // The repeated push must leave the amount at 5, so the price is 5 * 50 = 250. Limiting it to
    // the first stack's 2 would give 100.
    EXPECT_EQ(client.Text("UIItemSell/returnItemText"), "250");
}

TEST_F(ItemWindows, FragmentsCanBeCombined) {
    Begin({{heroShards, 25}, {stoneShards, 31}});
    ASSERT_TRUE(client.Until([&] { return client.IsDotted("UIBag/tabBarObject/2"); }));
    const std::int64_t stones = client.Owns(gradeStone);
    OpenTab(2);
    EXPECT_EQ(client.Text("UIBag/titleText"), "Shards");
    ASSERT_EQ(client.Count("UIBag/listObject"), 2);
    EXPECT_EQ(client.Text("UIBag/listObject/0/numText"), "31/10");
    Touch(stoneShards);
    client.Click("UIItemInfo/summonBtn");
    ASSERT_TRUE(client.Shows("UIItemUse"));
    // Of 31 shards only full sets of 10 can be used, so the window offers 30 for three stones, and
    // one step down means 20 for two.
    EXPECT_EQ(client.Text("UIItemUse/numText"), "30/10");
    client.Click("UIItemUse/numGroup/minBtn");
    EXPECT_EQ(client.Text("UIItemUse/numText"), "20/10");

    client.world.Game().Next<compose_chip_c2s>({.code = Practice::Refusal::NotEnough});
    client.Click("UIItemUse/summonBtn");
    ASSERT_TRUE(client.Shows("UISystemTips"));
    EXPECT_EQ(client.Owns(gradeStone), stones);

    // The window is opened anew after the refusal and starts at the maximum again, which is why
    // three stones are gained and not two.
    Touch(stoneShards);
    client.Click("UIItemInfo/summonBtn");
    client.Click("UIItemUse/summonBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Text("UIReward/titleText"), "Summon");
    EXPECT_EQ(client.Owns(gradeStone), stones + 3);
    client.Click("UIReward/btnCollect");

    // Enough for one hero: the amount isn't asked for.
    Touch(heroShards);
    client.Click("UIItemInfo/summonBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_FALSE(client.Sees("UIItemUse"));
    // 25 shards make one hero for 20 and leave 5.
    EXPECT_EQ(client.Owns(heroShards), 5);
}

TEST_F(ItemWindows, TheBagKeepsItsFrameWhenItIsShownAgain) {
    Begin({{dust, 1}});
    client.Click("UIQuickBar/btnGrid/3");
    ASSERT_TRUE(client.Shows("UIRoleMain"));
    client.Click("UIQuickBar/btnGrid/4");
    ASSERT_TRUE(client.Shows("UIBag"));
    // A second child here would mean that showing the bag again had added another frame.
    EXPECT_EQ(client.Part("UIBag/windowBg").ChildCount(), 1);

    const Engine::Vector2 screen = Engine::Screen::Size();
    // The screen grows while the bag is open, and the frame has to follow its background's new
    // height after the layout has had two steps.
    Engine::Screen::SetSize({screen.x, screen.y + 290});
    client.Step(2);
    EXPECT_EQ(client.Part("UIBag/windowBg/window").transform.Size().y,
              client.Part("UIBag/windowBg").transform.Size().y);
}

TEST_F(ItemWindows, GiftsHaveAButtonToUseThem) {
    Begin({{gift, 2}});
    Touch(gift);
    ASSERT_TRUE(client.Shows("UIItemInfo/useBtn"));
    EXPECT_FALSE(client.Sees("UIItemInfo/notsaleText"));
    EXPECT_FALSE(client.Sees("UIItemInfo/sellBtn"));
    client.Click("UIItemInfo/useBtn");
    ASSERT_TRUE(client.Shows("UIItemUse"));
    EXPECT_EQ(client.Text("UIItemUse/summonBtn"), "Use");
    client.Click("UIItemUse/summonBtn");
    EXPECT_TRUE(client.Shows("UISystemTips"));
    EXPECT_FALSE(client.Sees("UIItemInfo"));
    // Pressing the button brings a tip and closes the item window, but both gifts remain.
    EXPECT_EQ(client.Owns(gift), 2);
}

TEST_F(ItemWindows, ItemsLeadToTheirSources) {
    Begin({{dust, 1}});
    // Without a sid the window describes the item in general, so there is no stack to sell even
    // though one is owned.
    UIComponent::Instance().Show("UIItemInfo", dust);
    ASSERT_TRUE(client.Shows("UIItemInfo"));
    EXPECT_FALSE(client.Sees("UIItemInfo/sellBtn")) << "opened without a stack";
    client.Click("UIItemInfo/obtainWayButton");
    ASSERT_TRUE(client.Shows("UIItemObtainWay"));
    client.Click("UIItemObtainWay/grid/1");  // the turntable, which is still locked
    EXPECT_TRUE(client.Shows("UISystemTips"));
    EXPECT_FALSE(client.Sees("UIItemObtainWay"));
    // The locked source closed the window as well, so it must be shown again before the other
    // source can be tried.
    UIComponent::Instance().Show("UIItemObtainWay", dust);
    client.Click("UIItemObtainWay/grid/0");
    EXPECT_TRUE(client.Shows("UILevelChoose"));
}

// The stack may be removed while its window is open.
TEST_F(ItemWindows, RemovedItemsOfferNoActions) {
    Begin({{dust, 3}});
    Touch(dust);
    ASSERT_TRUE(client.Shows("UIItemInfo/sellBtn"));
    client.world.Game().Change([](Practice::Player& player) { player.Pay({{dust, 3}}); });
    ASSERT_TRUE(client.Until([&] { return client.Owns(dust) == 0; }));
    // Neither the sell button nor the "not for sale" text may remain, since both describe a stack
    // that no longer exists.
    EXPECT_FALSE(client.Sees("UIItemInfo/sellBtn"));
    EXPECT_FALSE(client.Sees("UIItemInfo/notsaleText"));
}
