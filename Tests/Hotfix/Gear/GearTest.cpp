/*
 * Checks the rules for equipment, artifacts and summoners: attributes, upgrade limits and costs,
 * the order in the bag, and the choice of the best piece for a hero. Small made-up tables replace
 * the game's, so each expected number can be worked out from the rows below. A test pushes items
 * as the server would, dresses a hero if it needs one, and then asks the components and helpers.
 * Pushing a known sid again changes the piece that is already there, which the tests use to raise
 * or put on a piece.
 */
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipDefine.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Gear/GearSort.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Equipment: 41 to 43 are a helmet with one to three stars, 44 are boots. 8x are artifacts, 7x summoners.
const std::map<std::string, std::string> tables = {
    {"item_proto",
     "Id  type  sub_type  c_quality\n"
     "41  4  1  2\n"
     "42  4  1  2\n"
     "43  4  1  2\n"
     "44  4  4  2\n"
     "81  8  2  3\n"
     "82  8  1  3\n"
     "83  8  1  4\n"
     "71  7  0  3\n"
     "72  7  0  4\n"
     "1010001  5\n"},
    {"equip_proto",
     "Id  equip_strengthen  equip_star  strengthen_level_max  equip_suit  delta_attr\n"
     "41  1  1  10  7  10:100, 20:5\n"
     "42  1  2  20  7  10:200\n"
     "43  1  3  30  0  10:300\n"
     "44  1  2  20  7  30:9\n"},
    {"equip_level",
     "Id  item_cost  groth_value\n"
     "1_0  1010001:10\n"
     "1_10  1010001:10  10:45\n"
     "1_20  1010001:10\n"},
    {"equip_suit", "Id\n7\n"},
    {"equip_star", "Id  next_id  equip_star_cost\n41  42  1010001:10\n42  43\n43  0\n44  44\n"},
    {"enchantment_star_value", "Id  enchantment_cost\n2  5:6:1, 7:6:3\n"},
    {"artifact_proto",
     "Id  level  c_one_sort  delta_attr\n"
     "81  2  1  10:7, 10:1\n"
     "82  1  500\n"
     "83  2  3\n"},
    {"artifact_compound", "Id  next_level\n81  83\n82  81\n83  0\n"},
    {"summoner_proto", "Id  star\n71  5\n72  2\n"},
    {"const_params", "Id  values\n34  5\n1025  2\n"},
    {"role_proto", "Id\n1001\n"},
    {"role_lv_limit", "Id\n0_0_0\n"},
    {"role_skill_up", "Id\n1001_0\n"},
    {"class_levelup", "Id\n0\n"},
};

// Starts with the small tables and records the event about changed equipment, so that tests can
// compare which pieces it was sent for.
struct GearInBag : GameRecords {
    GearInBag() : GameRecords(TestTables(tables)) { Record(EventIdType::UPDATE_ROLE_ATTR_BY_EQUIP); }

    static item_info Piece(const std::string& sid, int tid, int level, bool worn = false) {
        item_info item = Item(sid, tid);
        item.set_lv(level);
        item.set_is_equiped(worn);
        return item;
    }
    // Pushes hero a with a single piece at the given part, and returns the client's own data of
    // it. The hero refers to its gear by sid only, so the tests push the items first.
    CreatureData& Wearing(int part, const std::string& equip, const std::string& artifact = "",
                          const std::string& summoner = "") {
        role_info hero = Hero("a", 1001);
        hero.add_equips()->set_pos(part);
        hero.mutable_equips(0)->set_equip_sid(equip);
        hero.set_artifact_sid(artifact);
        hero.set_summoner_sid(summoner);
        PushHeroes({hero});
        return *RoleComponent::Instance().GetCreatureData("a");
    }
};

}  // namespace

TEST_F(GearInBag, AttributesGrowWithLevelAndStar) {
    item_info helmet = Piece("h", 41, 10, true);
    helmet.add_props()->set_k(20);
    helmet.mutable_props(0)->set_v(3);
    helmet.add_props()->set_k(30);
    helmet.mutable_props(1)->set_v(-3);
    PushItems({helmet});
    EquipData& equip = *EquipComponent::Instance().Get("h");
    // The base of 100 from row 41 plus 45 from the growth row 1_10, which is made of
    // equip_strengthen and the level.
    EXPECT_EQ(equip.GetFinalAttrValue(10), 145);
    // The base of 5 plus the enchantment of 3.
    EXPECT_EQ(equip.GetFinalAttrValue(20), 8);
    EXPECT_EQ(equip.GetFinalAttrValue(30), 0) << "negative enchantments are ignored";
    // Follows the stars from 41 over 42 to 43, whose limit is 30, although the piece itself stops
    // at 10.
    EXPECT_EQ(equip.MaxLevelAtMaxStar(), 30);
    EXPECT_EQ(Recorded(), "") << "no event when a piece is put on";

    // The same sid with the next star's row. The reference from above stays valid, as the piece is
    // updated and not replaced.
    PushItems({Piece("h", 42, 20, true)});
    EXPECT_EQ(Recorded(), "UpdateRoleAttrByEquip(h) ");
    EXPECT_EQ(equip.Star, 2);
    // The base of row 42 alone: growth row 1_20 adds nothing, and the new push carries no
    // enchantments.
    EXPECT_EQ(equip.GetFinalAttrValue(10), 200);
    // Row 44 names itself as the next star. The search has to notice this and give 0 instead of
    // running forever.
    EXPECT_EQ(EquipHelper::GetMaxLevelAtMaxStar(44), 0) << "the chain of stars has a cycle";
}

TEST_F(GearInBag, UpgradesCheckLimitsAndCosts) {
    PushItems({Piece("low", 41, 0), Piece("full", 41, 10), Piece("best", 43, 0)});
    const auto& bag = EquipComponent::Instance();
    EXPECT_FALSE(EquipHelper::IsCanUpgrade(*bag.Get("low"))) << "no gold";
    // Exactly the price of one level, so having just enough must do.
    PushItems({Item("g", 1010001, 10)});
    EXPECT_TRUE(EquipHelper::IsCanUpgrade(*bag.Get("low")));
    // Level 10 is the limit of row 41. The same limit opens the next star, which is why the two
    // pieces swap their answers below.
    EXPECT_FALSE(EquipHelper::IsCanUpgrade(*bag.Get("full")));
    EXPECT_FALSE(EquipHelper::IsCanUpgradeStar(*bag.Get("low")));
    EXPECT_TRUE(EquipHelper::IsCanUpgradeStar(*bag.Get("full")));
    // Row 43 has 0 as its next star.
    EXPECT_TRUE(EquipHelper::IsMaxStar(*bag.Get("best")));
    EXPECT_FALSE(EquipHelper::CanEnchant(*bag.Get("low")));
    EXPECT_TRUE(EquipHelper::CanEnchant(*bag.Get("best")));
    // The second number picks the entry by its item: 7:6:3 and not 5:6:1.
    EXPECT_EQ(*EquipHelper::GetEnchantCost(2, 7), (std::vector{7, 6, 3}));
    // The table has no row for three stars, which is logged and gives no cost.
    const ExpectedLog noPrice{"附魔消耗配置有误, Star:3 消耗道具:7"};
    EXPECT_EQ(EquipHelper::GetEnchantCost(3, 7), nullptr);
}

TEST_F(GearInBag, BetterEquipmentIsFound) {
    const auto& bag = EquipComponent::Instance();
    // The piece called other has the most stars but is worn already, so it must never be offered.
    PushItems({Piece("worn", 42, 10, true), Piece("lower", 41, 10), Piece("boots", 44, 20),
               Piece("other", 43, 0, true)});
    CreatureData& hero = Wearing(EquipDefine::PART_HEAD, "worn");
    // The only free helmet has the same level and one star less than the worn one.
    EXPECT_FALSE(bag.HasBetterEquip(hero, EquipDefine::PART_HEAD));
    EXPECT_TRUE(bag.HasBetterEquip(hero, EquipDefine::PART_BOOTS)) << "anything is better than nothing";
    EXPECT_EQ(bag.GetBestEquip(hero, EquipDefine::PART_BOOTS)->Sid, "boots");
    EXPECT_EQ(bag.GetBestEquip(hero, EquipDefine::PART_CHEST), nullptr);
    PushItems({Piece("higher", 42, 20), Piece("same", 42, 20)});
    // Both new helmets have two stars like the worn one, but level 20 instead of 10.
    EXPECT_TRUE(bag.HasBetterEquip(hero, EquipDefine::PART_HEAD));
    // The two are equal, and the first one is kept.
    EXPECT_EQ(bag.GetBestEquip(hero, EquipDefine::PART_HEAD)->Sid, "higher");
    EXPECT_EQ(bag.GetBagEquips(), (std::vector<std::string>{"higher", "same", "boots", "lower"}));
    const auto helmets = bag.GetEquipsByPart(EquipDefine::PART_HEAD, EquipComponent::Worn::Without);
    EXPECT_EQ(helmets.size(), 3u) << "lower, higher and same";
    EXPECT_EQ(helmets.back()->Sid, "lower");
    // Only the worn helmet belongs to suit 7. Pieces in the bag don't count.
    EXPECT_EQ(bag.GetSuitCount(&hero, 7), 1);
    CreatureData& scratch = RoleHelper::CreateRoleData("scratch");
    EXPECT_EQ(bag.GetSuitCount(&scratch, 7), 0) << "it has no gear component";
    // A hero without gear can still be offered the best helmet.
    EXPECT_EQ(bag.GetBestEquip(scratch, EquipDefine::PART_HEAD)->Sid, "higher");
    scratch.Dispose();
    // Equal in star and level: only automatic equipping also compares the rows' ids.
    EXPECT_EQ(
        EquipComponent::CompareEquip(bag.Get("boots"), bag.Get("same"), EquipComponent::Template::Ignored),
        0);
    // Row 44 is greater than row 42, which settles the tie.
    EXPECT_EQ(
        EquipComponent::CompareEquip(bag.Get("boots"), bag.Get("same"), EquipComponent::Template::Counts), 1);
}

TEST_F(GearInBag, ExtremeLevelsAreSortedFirst) {
    // Such a level has no growth row, so the missing key, again equip_strengthen and level, is
    // logged.
    const ExpectedLog noRow{"equip_level 1_2147483647"};
    // One star at the greatest int against three stars at level 20. The level decides, and
    // comparing must not overflow at this limit.
    PushItems({Piece("star", 43, 20), Piece("level", 41, INT32_MAX)});
    EXPECT_EQ(EquipComponent::Instance().GetBagEquips(), (std::vector<std::string>{"level", "star"}));
}

TEST_F(GearInBag, BetterArtifactsAndSummonersAreFound) {
    PushItems({Piece("a2", 81, 0), Piece("a1", 82, 0), Piece("s5", 71, 0), Piece("s2", 72, 0),
               Piece("s2b", 72, 0)});
    const auto& artifacts = ArtifactComponent::Instance();
    const auto& summoners = SummonerComponent::Instance();
    EXPECT_EQ(artifacts.GetBagArtifacts(), (std::vector<std::string>{"a2", "a1"}))
        << "level before sort number";
    // Row 72 goes before row 71 in spite of its fewer stars, and of the two equal ones the later
    // push comes first.
    EXPECT_EQ(summoners.GetSummonersInBag(), (std::vector<std::string>{"s2b", "s2", "s5"})) << "newest first";
    EXPECT_EQ(summoners.GetCompoundDatas().size(), 2u);
    // The row names attribute 10 twice, and both values are added: 7 + 1.
    EXPECT_EQ(artifacts.Get("a2")->GetFinalAttrValue(10), 8);
    // Both the sub type and the level must fit. Artifact a2 has sub type 2 and level 2. At level 1
    // there is only a1, whose sub type 1 isn't asked for.
    EXPECT_EQ(artifacts.GetArtifactsBySubTypes({2, 5}, 2, ArtifactComponent::Worn::Without).size(), 1u);
    EXPECT_TRUE(artifacts.GetArtifactsBySubTypes({2, 5}, 1, ArtifactComponent::Worn::Without).empty());

    CreatureData& bare = Wearing(EquipDefine::PART_HEAD, "");
    // The best choice weighs differently from the bag's order: with a level worth 100, a1 has 100
    // + 500 and a2 only 200 + 1.
    EXPECT_EQ(artifacts.GetBestArtifact(bare)->Sid, "a1") << "sort numbers above 100 outweigh a level";
    // The bag lists s2b before s2, but the search for the best keeps the earlier push.
    EXPECT_EQ(summoners.GetBestSummoner(bare)->Sid, "s2") << "the first of equal ones";

    // The same pieces are pushed again as worn before the hero refers to them.
    PushItems({Piece("a1", 82, 0, true), Piece("s2", 72, 0, true)});
    CreatureData& hero = Wearing(EquipDefine::PART_HEAD, "", "a1", "s2");
    EXPECT_FALSE(artifacts.HasBetterArtifact(hero));
    // The free s2b has the same row as the worn s2.
    EXPECT_FALSE(summoners.HasBatterSummoner(hero)) << "equal ones aren't better";
    // Moves a2 on to row 83, the next level of row 81.
    PushItems({Piece("a2", 83, 0)});
    EXPECT_EQ(artifacts.GetBestArtifact(hero)->Sid, "a2");
    // Row 83 has 0 as its next level, which marks the end.
    EXPECT_TRUE(artifacts.Get("a2")->IsMaxLevel());
}
