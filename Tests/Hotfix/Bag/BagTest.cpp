/*
 * Pushes item lists into the bag and checks the stored counts, the events, the sorting, and the
 * helpers for costs and rewards. The fixture loads small tables in which each item differs in the
 * columns that a test depends on, and it records the bag's events from the start. The first push
 * fills the bag and raises fewer events than later ones, so the order of pushes in a test matters.
 * A simulated bag follows the same pushes but keeps its own changes apart.
 */
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/VirtualItemBagComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Types: 2 item, 4 equipment, 5 currency, 7 summoner, 8 artifact, 10 fragment.
const std::map<std::string, std::string> tables = {
    {"item_proto",
     "Id  type  sub_type  c_quality  c_sort  c_item_name\n"
     "1010001  5  0  2  0  gold\n"
     "1010003  5  0  1  0  exp\n"
     "1010014  5  0  1  0  score\n"
     "11  2  3  2  1  herb\n"
     "12  2  1  3  5  ring\n"
     "13  2  1  3  4  rope\n"
     "14  2  1  3  4  oil\n"
     "6  6  0  0  0  odd\n"
     "21  10  20  2  0  part\n"
     "22  10  22  5  0  part\n"
     "23  10  20  2  0  part\n"
     "41  4\n"
     "71  7\n"
     "81  8\n"},
    {"chips_compose", "Id  chips_count  c_race  c_star\n21  10  1  3\n22  10  1  3\n23  0  1  5\n"},
    {"equip_proto", "Id  equip_strengthen\n41  1\n"},
    {"equip_level", "Id\n1_0\n"},
    {"summoner_proto", "Id\n71\n"},
    {"artifact_proto", "Id\n81\n"},
    {"artifact_compound", "Id\n81\n"},
    {"role_proto", "Id  quality\n1001  5\n1002  4\n"},
    {"language_proto", "Id  c_english\n41  No {0}\n183  All\n"},
    {"language_script_proto", "Id  c_english\nherb  herbs\nring  rings\n"},
};

struct Bag : GameRecords {
    Bag() : GameRecords(TestTables(tables)) {
        // These events carry no arguments when recorded, unlike the currency and added-item events
        // below, which show the item and, for currency, the new amount.
        for (const auto key : {EventIdType::BAG_ITEM_CHANGE, EventIdType::CHIP_DATA_CHANGE,
                               EventIdType::SUMMONER_DATA_CHANGE, EventIdType::EQUIP_DATA_CHANGE,
                               EventIdType::ARTIFACT_DATA_CHANGE, EventIdType::ITEM_DATA_CHANGE}) {
            Record(key);
        }
        Record(EventIdType::CURRENCY_DATA_CHANGE);
        Record(EventIdType::ITEM_DATA_ADD);
    }
    ItemComponent& bag = ItemComponent::Instance();
};

reward_info Reward(int type, int tid, int count) {
    reward_info reward;
    reward.set_type(type);
    reward.set_tid(tid);
    reward.set_count(count);
    return reward;
}

}  // namespace

TEST_F(Bag, OnlyLaterUpdatesRaiseEvents) {
    // The first push reports the added items but no changes to the bags, and an item with a count
    // of 0 is not stored.
    PushItems({Item("g", 1010001, 500), Item("h", 11, 3), Item("h2", 11, 4), Item("gone", 12, 0)});
    EXPECT_EQ(Recorded(), "ItemDataAdd(1010001) ItemDataAdd(11) ItemDataAdd(11) ");
    EXPECT_EQ(bag.GetItemCount(11), 3) << "only the first stack counts";
    EXPECT_EQ(bag.GetItemSidByTid(12), "");

    PushItems({});
    EXPECT_EQ(Recorded(), "ItemDataChange() ");
    // Events for single items come first, in the order pushed, followed by one event for each kind
    // of bag and the general one. Gold appears twice, so its last amount, 450, stays. Removing h
    // leaves h2 as the first stack of 11, hence the count of 4.
    PushItems({Item("a", 81), Item("e", 41), Item("s", 71), Item("f", 21), Item("g", 1010001, 400),
               Item("o", 6), Item("h", 11, 0), Item("g", 1010001, 450)});
    EXPECT_EQ(Recorded(),
              "ItemDataAdd(21) CurrencyDataChange(1010001,400) ItemDataAdd(1010001) "
              "CurrencyDataChange(1010001,450) "
              "bagItemChange() ChipDataChange() Summonerdatachange() EquipDataChange() ArtifactDataChange() "
              "ItemDataChange() ");
    EXPECT_EQ(GameResHelper::GetPlayerCoinNum(), 450);
    EXPECT_EQ(bag.GetItemCount(11), 4);
    EXPECT_EQ(bag.EquipDatas().Count(), 1);
}

TEST_F(Bag, ItemsAreSorted) {
    PushItems({Item("herb", 11), Item("ring", 12), Item("oil", 14), Item("rope", 13), Item("part1", 21, 9),
               Item("part2", 22, 9), Item("part3", 23, 9)});
    // Quality decides first, with 3 before 2. Next comes the lower c_sort, 4 before 5, and then
    // the lower tid, which puts rope (13) before oil (14) although oil was pushed first.
    EXPECT_EQ(bag.GetBagItems(), (std::vector<std::string>{"rope", "oil", "ring", "herb"}));
    EXPECT_EQ(bag.GetBagChips(), (std::vector<std::string>{"part2", "part3", "part1"}));
    ASSERT_EQ(bag.GetEnchantItems().size(), 1u);
    EXPECT_EQ(bag.GetEnchantItems()[0]->Sid, "herb");
    // Only full sets count: 29 / 10 = 2. Fragment 23 needs 0 pieces in the table, which must give
    // 0 and not a division by zero.
    EXPECT_EQ(ItemHelper::GetChipComposeMaxCount(21, 29), 2);
    EXPECT_EQ(ItemHelper::GetChipComposeMaxCount(23, 29), 0);
    EXPECT_EQ(ItemHelper::GetQualityName(0), "All");
}

TEST_F(Bag, MissingItemsOfACostAreNamed) {
    PushItems({Item("g", 1010001, 500)});
    EXPECT_TRUE(GameResHelper::CheckItemCost(RowList{}));
    // Owning exactly the required amount is enough, and an empty cost is always met.
    EXPECT_TRUE(GameResHelper::CheckItemCost(RowList{{1010001, 500}}));
    EXPECT_FALSE(GameResHelper::CheckItemCost(RowList{{1010001, 500}, {11, 1}}));
    // Only what is missing is named, in the order of the cost, so the gold in the middle is left
    // out.
    EXPECT_EQ(GameResHelper::GetItemsNotEnoughMsg({{11, 1}, {1010001, 500}, {12, 2}}), "No herbs,No rings");
    const ExpectedLog wrongType{"Resource Type Error! resType:3"};
    EXPECT_EQ(GameResHelper::GetResNum(3, 1001), 0);
}

TEST_F(Bag, RewardsAreFilteredAndSorted) {
    google::protobuf::RepeatedPtrField<reward_info> sent;
    for (const reward_info& reward :
         {Reward(1, 0, 5), Reward(1, 0, 0), Reward(4, 0, 7), Reward(2, 0, 1), Reward(2, 11, 1),
          Reward(3, 1001, 1), Reward(2, 12, 2), Reward(3, 1002, 1), Reward(2, 13, 0)}) {
        *sent.Add() = reward;
    }
    std::string shown;
    for (const auto& reward : GameResHelper::FilterNullRewardList(sent, GameResHelper::Order::Sorted)) {
        shown += std::to_string(reward.type()) + ":" + std::to_string(reward.tid()) + " ";
    }
    // Entries with a count of 0 and the item without a tid are dropped, leaving six of nine. Types
    // 1 and 4 become currency items of type 2. Heroes come first, the higher tid leading; items
    // follow by falling quality, and the two currencies of quality 1 again put the higher tid
    // first.
    EXPECT_EQ(shown, "3:1002 3:1001 2:12 2:11 2:1010014 2:1010003 ");
}

TEST_F(Bag, SimulatedBagsFollowTheRealOne) {
    PushItems({Item("g", 1010001, 500)});
    auto& simulated = ComponentFactory::Create<VirtualItemBagComponent>();
    simulated.ChangeItemNum(1010001, simulated.GetItemNum(1010001) - 200);
    EXPECT_EQ(simulated.GetItemNum(1010001), 300);
    EXPECT_EQ(GameResHelper::GetPlayerCoinNum(), 500);
    // A real update replaces the simulated amount: 300 becomes 450, not 250.
    PushItems({Item("g", 1010001, 450)});
    EXPECT_EQ(simulated.GetItemNum(1010001), 450);
    simulated.Dispose();
    // Another update after Dispose() shows that the bag can still be changed once the simulated
    // one is gone.
    PushItems({});
}
