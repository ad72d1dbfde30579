/*
 * Checks the attributes and fight power of heroes against fixed numbers, using small tables held
 * in memory. The fixture builds item and hero records and pushes them as game data; RoleComponent
 * then supplies the hero, and RoleHelper calculates its values into a separate preview. Two
 * shorter tests cover the ranges of the fight power and the text form of attributes.
 */
#include "Hotfix/Heroes/RoleAttrHelper.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Rows may end early, as "40" does in attr_proto. The expected values below depend on these
// numbers, many of which are uneven so that rounding shows.
const std::map<std::string, std::string> tables = {
    {"role_proto",
     "Id  role_class  ele  quality  star  max_star  delta_attr  hp_delta_para  atk_delta_para\n"
     "1001  1  1  5  3  6  10:500, 20:40, 30:100, 60:50  1:60:800, 61:200:900  1:200:95\n"
     "1002  1  1  4  2  5  10:333, 20:61  1:20:1234  1:200:77\n"},
    {"attr_proto",
     "Id  init  c_is_rate  power_para\n"
     "10  0  0  0:1000000:10\n"
     "20  0  0  0:1000:200, 1001:1000000:150\n"
     "30  90  0  0:9999:300\n"
     "40\n"
     "50\n"
     "60  25  1  0:1000:33\n"
     "70\n"
     "80\n"
     "90  950  1  0:900:10\n"
     "100  1500  1  0:2000:7\n"
     "110\n"
     "120\n"
     "130\n"
     "140\n"},
    {"role_lv_limit",
     "Id  max_grade  lv_limit\n"
     "5_3_0  1  30\n"
     "5_3_1  1  40\n"
     "5_4_0  1  50\n"
     "5_4_1  1  60\n"
     "4_2_0  0  20\n"},
    {"role_skill_up",
     "Id  skill_up  delta_attr\n"
     "1001_30  1  10:20\n"
     "1001_40  1, 2  10:55, 20:7\n"
     "1001_50  1, 2\n"
     "1001_60  1, 2  10:90, 20:11, 30:4\n"
     "1002_20  1\n"},
    {"class_levelup", "Id  skill_id  rate_attr\n1\n11  3  10:100, 10:23, 60:15\n"},
    // Type 4 is a passive skill.
    {"skill_proto",
     "Id  type  skillpower  passive_attr_add\n"
     "1  1  120\n"
     "2  4  80  20:33, 21:150\n"
     "3  1  50\n"},
    {"item_proto", "Id  type\n4001  4\n4002  4\n4003  4\n8001  8\n7001  7\n"},
    {"equip_proto",
     "Id  delta_attr  equip_suit  equip_strengthen\n"
     "4001  10:300, 60:12  7  1\n"
     "4002  20:30  7  1\n"
     "4003  30:8  0  1\n"},
    {"equip_level", "Id  groth_value\n1_0\n1_5  10:45, 60:3\n"},
    {"equip_suit", "Id  property_id1  property_id2\n7  10:10  11:100\n"},
    {"artifact_proto", "Id  delta_attr\n8001  20:15, 31:250\n"},
    {"artifact_compound", "Id\n8001\n"},
    {"summoner_proto", "Id  delta_attr\n7001  10:77, 30:9\n"},
    {"const_params", "Id  values\n9  400\n"},
};

struct Attributes : GameRecords {
    Attributes() : GameRecords(TestTables(tables)) {}

    struct Piece {
        int tid, level;
        Values enchantment;
    };
    // Creates the items and enters them in the hero's record. The artifact 8001 and the summoner
    // 7001 have fields of their own; the rest go into the list of equips, with the tid as
    // position. The caller pushes the hero afterwards, so that the items it refers to are already
    // there.
    void Wear(role_info& hero, const std::vector<Piece>& pieces) {
        std::vector<item_info> items;
        for (const auto& [tid, level, enchantment] : pieces) {
            item_info& item = items.emplace_back(Item("worn " + std::to_string(tid), tid));
            item.set_lv(level);
            item.set_is_equiped(1);
            for (const auto& [key, value] : enchantment) {
                item.add_props()->set_k(key);
                // The entry that add_props() has just appended.
                item.mutable_props()->rbegin()->set_v(value);
            }
            if (tid == 8001) hero.set_artifact_sid(item.sid());
            if (tid == 7001) hero.set_summoner_sid(item.sid());
            if (tid > 7000) continue;
            hero.add_equips()->set_equip_sid(item.sid());
            hero.mutable_equips()->rbegin()->set_pos(tid);
        }
        PushItems(items);
    }
};

}  // namespace

// The expected values were computed independently, each step rounded to single precision.
TEST_F(Attributes, EqualTheServersCalculation) {
    // Speed and critical can be followed by hand. Hero 1001 has its own speed of 100, while 1002
    // has none and gets the init value 90. With all kinds of gear, 4003 adds 8 and 7001 adds 9,
    // and the 250 thousandths of key 31 raise 117 to 146.25, so 146. In a suit, critical is 50 +
    // 15 from the class + 12 from the item + 3 from its level + 7 from the enchantment = 87.
    const struct {
        const char* what;
        // Quality, star and grade select the level limit, and the limit selects the row of
        // role_skill_up. A hero of level 57 with star 4 and grade 1 has the limit 60, so it
        // already gets the 4 speed of 1001_60: (100 + 4 + 9) * 1.25 = 141.25.
        int tid, level, star, grade, classId;
        std::vector<Piece> worn;
        std::int64_t hp, attack, speed, critical, power;
    } heroes[] = {
        {"new", 1001, 1, 3, 0, 1, {}, 528, 40, 100, 50, 674},
        {"grown", 1001, 30, 3, 0, 1, {}, 1160, 116, 100, 50, 889},
        {"with a passive skill", 1001, 33, 3, 1, 1, {}, 1296, 193, 100, 50, 1137},
        {"in a higher class", 1001, 60, 4, 1, 11, {}, 2557, 348, 104, 65, 1640},
        {"growing faster from 61 on", 1001, 61, 4, 1, 11, {}, 2841, 354, 104, 65, 1680},
        {"with what every unit has", 1002, 20, 2, 0, 1, {}, 863, 94, 90, 25, 777},
        {"above the level that it grows to", 1002, 21, 2, 0, 1, {}, 333, 96, 90, 25, 728},
        {"in a suit",
         1001,
         33,
         3,
         1,
         11,
         {{4001, 5, {{60, 7}, {20, -4}}}, {4002, 0, {}}},
         1951,
         227,
         100,
         87,
         1332},
        {"with all kinds of gear",
         1001,
         33,
         3,
         1,
         11,
         {{4001, 0, {}}, {4003, 0, {}}, {8001, 0, {}}, {7001, 0, {}}},
         1806,
         210,
         146,
         77,
         1419},
        {"in full gear",
         1001,
         57,
         4,
         1,
         11,
         {{4001, 5, {}}, {4002, 5, {{10, 1000}}}, {8001, 0, {}}, {7001, 0, {}}},
         4235,
         380,
         141,
         80,
         1987},
    };
    // One preview serves all heroes in turn, so the copy must replace what the previous hero left
    // in it.
    CreatureData& preview = RoleHelper::CreateRoleData("preview");
    for (const auto& each : heroes) {
        role_info info =
            Hero(each.what, each.tid, {{1, each.level}, {3, each.star}, {4, each.classId}, {6, each.grade}});
        Wear(info, each.worn);
        PushHeroes({info});
        const CreatureData& hero = *RoleComponent::Instance().GetCreatureData(each.what);
        RoleHelper::CopyRoleData(preview, hero);
        // Simulating the level that the hero already has must give its present values.
        RoleHelper::SimulateCalculateRoleAttr(preview, hero, each.level);
        EXPECT_EQ(preview.GetByKey(AttrKeyDefine::MAX_HP), each.hp) << each.what;
        EXPECT_EQ(preview.GetByKey(AttrKeyDefine::ATK), each.attack) << each.what;
        EXPECT_EQ(preview.GetByKey(AttrKeyDefine::SPEED), each.speed) << each.what;
        EXPECT_EQ(preview.GetByKey(AttrKeyDefine::CR), each.critical) << each.what;
        EXPECT_EQ(preview.GetByKey(AttrKeyDefine::FIGHT_POWER), each.power) << each.what;

        // A further level that adds nothing shows no gain.
        RoleHelper::SimulateCalculateRoleAttr(preview, hero, each.level);
        // The value from before the calculation is kept under the shifted key. The first run had
        // already reached this power, so old and new are equal.
        EXPECT_EQ(preview.GetByKey(AttrKeyDefine::LAST_VALUE_KEY_START + AttrKeyDefine::FIGHT_POWER),
                  each.power);
    }
    preview.Dispose();
}

TEST_F(Attributes, FightPowerWrapsAsTheServersDoes) {
    // The factors are percentages for inclusive ranges: 1000 * 200 / 100 = 2000, but 1001 falls
    // into the next range and gives 1001 * 150 / 100 = 1501.5. The last value is reduced to 32
    // bits first, which leaves 1000; otherwise it would be above all ranges and give 0.
    const RoleRules rules = RoleHelper::Rules();
    EXPECT_EQ(rules.FightCap(AttrKeyDefine::ATK, 1000), 2000.0f);
    EXPECT_EQ(rules.FightCap(AttrKeyDefine::ATK, 1001), 1501.5f);
    EXPECT_EQ(rules.FightCap(AttrKeyDefine::ATK, 1000001), 0.0f) << "above all ranges";
    EXPECT_EQ(rules.FightCap(AttrKeyDefine::ATK, (std::int64_t{1} << 32) + 1000), 2000.0f);
}

TEST_F(Attributes, AreFormattedAsNumbersAndRates) {
    EXPECT_EQ(AttrHelper::GetStringValue(AttrKeyDefine::ATK, 3), "3");
    // Rates are stored in thousandths, so 125 is 12.5%. A decimal place that would be zero is left
    // out, as in "10%".
    const std::pair<int, const char*> rates[] = {
        {3, "0.3%"}, {100, "10%"}, {125, "12.5%"}, {-5, "-0.5%"}, {0, "0%"}};
    for (const auto& [value, text] : rates)
        EXPECT_EQ(AttrHelper::GetStringValue(AttrKeyDefine::CR, value), text);
}
