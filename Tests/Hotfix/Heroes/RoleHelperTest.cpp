/*
 * Checks the client's rules for level caps, skills, costs, gains and classes against small tables
 * written for this purpose. The fixture loads the tables and stocks one item, and With() replaces
 * the single hero by one with the wanted level, star, grade and class. The tests then query the
 * helpers, which combine that record with the rows. Rows of role_lv_limit are keyed by quality,
 * star and grade, and the cap found there is part of the key into role_skill_up.
 */
#include "Hotfix/Heroes/RoleHelper.h"

#include "Hotfix/Bag/VirtualItemBagComponent.h"
#include "Hotfix/Heroes/RoleClassComponent.h"
#include "Hotfix/Heroes/RoleClassTreeData.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Hotfix/Heroes/RoleUpgradeComponent.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Base class 1 has two branches: 11, 12, 13 and 21, 22. The second one has a cycle: 22 leads back to 21.
const std::map<std::string, std::string> tables = {
    {"role_proto",
     "Id  role_class  quality  star  max_star  atk_delta_para  c_name\n"
     "1001  1  5  3  5  1:100:1000  hero\n"},
    {"language_script_proto", "Id\nhero\n"},
    {"attr_proto", "Id  init\n20  5\n"},
    {"role_lv_limit",
     "Id  max_grade  lv_limit\n"
     "5_3_0  2  20\n"
     "5_3_1  2  30\n"
     "5_3_2  2  40\n"
     "5_4_0  1  40\n"
     "5_4_1  1  50\n"
     "5_5_0  0  60\n"},
    {"role_skill_up",
     "Id  skill_up  delta_attr\n"
     "1001_20  1  20:1\n"
     "1001_30  1, 2  20:4\n"
     "1001_40  1, 3, 2  20:9\n"
     "1001_50  1, 3, 2, 4\n"
     "1001_60  1, 3, 2, 4\n"},
    {"role_star", "Id  mix_way\n1001_4  1\n1001_5  2\n"},
    {"role_level", "Id  level_cost\n19  1010001:100\n20  1010001:300\n"},
    {"role_grade", "Id  grade_item_cost\n1  1010001:150\n2  1010001:250\n"},
    {"class_levelup",
     "Id  lv_limit  quality_limit  next_job_id  item_cost\n"
     "1  0  0  11, 21\n"
     "11  10  0  12  1010001:50\n"
     "12  30  0  13\n"
     "13  40  6\n"
     "21  10  0  22\n"
     "22  10  0  21\n"},
    {"item_proto", "Id  type\n1010001  5\n"},
    {"const_params", "Id  values\n9  400\n"},
};

struct HeroRules : GameRecords {
    // A stock of 200 pays for level 19 (100) and grade 1 (150), but not for level 20 (300) or
    // grade 2 (250).
    HeroRules() : GameRecords(TestTables(tables)) { PushItems({Item("g", 1010001, 200)}); }
    // The entry with id 0 removes the former hero, so none of its values carry over to the new
    // one. A reference from an earlier call must not be used after the next call.
    const CreatureData& With(int level, int star, std::int64_t grade, int classId = 1) {
        PushHeroes({Hero("a", 0), Hero("a", 1001, {{1, level}, {3, star}, {4, classId}, {6, grade}})});
        return *RoleComponent::Instance().GetCreatureData("a");
    }
};

}  // namespace

TEST_F(HeroRules, LevelCapsUnlockSkills) {
    const CreatureData& hero = With(1, 3, 0);
    // Star 3 gives 20, 30 and 40, star 4 gives 40 and 50, and star 5 gives 60. The 40 that occurs
    // twice is listed once.
    EXPECT_EQ(RoleHelper::GetRoleLvLimits(hero), (std::vector{20, 30, 40, 50, 60}));
    // Skill 2 first appears in row 1001_30, hence 30. Skill 9 is in no row, which gives 0.
    EXPECT_EQ(RoleHelper::GetSkillUnlockLevel(hero, 2), 30);
    EXPECT_EQ(RoleHelper::GetSkillUnlockLevel(hero, 9), 0);
    // The rows for caps 20, 30 and 40 contribute their first, second and third entry: 1 from "1",
    // 2 from "1, 2" and 2 from "1, 3, 2".
    EXPECT_EQ(RoleHelper::GetRoleDisplaySkills(hero), (std::vector{1, 2, 2}))
        << "the skill that each further grade adds, by position";
    // The result is the cap of the star's last grade: row 5_4_1 has 50, while grade 0 has 40.
    EXPECT_EQ(RoleHelper::GetRoleStarLvLimit(5, 4, 0), 50);
    // The row of the next star decides: 1001_4 has mix_way 1 and hides the tab, 1001_5 has 2 and
    // shows it.
    EXPECT_FALSE(RoleHelper::GetStarTabVisible(1001, 3));
    EXPECT_TRUE(RoleHelper::GetStarTabVisible(1001, 4));
    EXPECT_TRUE(RoleHelper::GetStarTabVisible(1001, 5))
        << "without a next star, the current star's row counts";

    // With this limit the walk over the stars has to end at the first missing row, 5_6_0, instead
    // of counting on to two billion.
    const_cast<role_proto*>(RoleHelper::GetRoleProto(1001))->max_star = INT32_MAX;
    ExpectedLog expected{"role_lv_limit 5_6_0"};
    EXPECT_EQ(RoleHelper::GetRoleLvLimits(hero).back(), 60) << "no other table has that many stars";
}

TEST_F(HeroRules, CostsAndGainsOfLevelsGradesAndStars) {
    const auto& stars = RoleStarComponent::Instance();
    const auto& levels = RoleUpgradeComponent::Instance();
    const CreatureData* hero = &With(19, 3, 0);
    EXPECT_TRUE(levels.IsCanUpgrade(*hero));
    EXPECT_FALSE(stars.IsCanGrade(*hero)) << "below the level cap";
    // This overload takes the level as an argument, so it answers for level 20 although the hero
    // has 19.
    EXPECT_TRUE(stars.IsCanGrade(20, *hero));
    EXPECT_EQ(stars.GetUnlockSkill(*hero, RoleStarComponent::Step::Grade), 2);
    // Star 4 begins at cap 40 with skills 1, 3, 2, and 3 is the first of them that cap 20 lacks.
    EXPECT_EQ(stars.GetUnlockSkill(*hero, RoleStarComponent::Step::Star), 3);
    // Attack is attribute 20. The grade goes from 20:1 to 20:4 and gains 3, the star from 20:1 to
    // 20:9 and gains 8.
    EXPECT_EQ(stars.GetAttrAddValueByGrade(*hero, AttrKeyDefine::ATK, 0, 1), 3);
    EXPECT_EQ(stars.GetAttrAddValue(*hero, AttrKeyDefine::ATK, 3, 4), 8);
    // This level adds 32 attack. 1000 attack count as 400 damage.
    EXPECT_EQ(levels.GetAttrAddValueByLevel(*hero, AttrKeyDefine::ATK, 20), 12);
    // 32 * 400 / 1000 is 12.8 and counts as 12. The way back gives -12 and not -13.
    EXPECT_EQ(levels.GetAttrAddValueByLevelToTarLevel(*hero, AttrKeyDefine::ATK, 20, 19), -12);

    auto& simulated = ComponentFactory::Create<VirtualItemBagComponent>();
    EXPECT_TRUE(RoleHelper::IsEnoughToLevelup(19, simulated));
    // This sets the simulated stock to 99, one less than level 19 costs.
    simulated.ChangeItemNum(1010001, 99);
    EXPECT_FALSE(RoleHelper::IsEnoughToLevelup(19, simulated));
    simulated.Dispose();

    hero = &With(20, 3, 1);
    EXPECT_FALSE(levels.IsCanUpgrade(*hero)) << "costs 300 gold";
    EXPECT_FALSE(stars.CheckItemCostForGrade(*hero)) << "costs 250 gold";
    hero = &With(40, 3, 2);
    EXPECT_TRUE(stars.IsMaxGrade(*hero));
    EXPECT_FALSE(stars.IsCanGrade(*hero));
    EXPECT_EQ(stars.GetUnlockSkill(With(1, 5, 0), RoleStarComponent::Step::Grade), 0)
        << "at the highest star";
}

TEST_F(HeroRules, AcceptExtremeGrades) {
    // The rows are looked up with 32-bit grades. After 2147483647 the next grade wraps to
    // -2147483648. The grade 2147483648 itself becomes that number, so its next one is
    // -2147483647. The shortened text for role_grade matches both.
    const ExpectedLog limits{"role_lv_limit 5_3_"}, skills{"role_skill_up 1001_0"},
        cost{"role_grade -214748364"};
    for (const std::int64_t grade : {INT64_C(2147483647), INT64_C(2147483648)}) {
        const CreatureData& hero = With(1, 3, grade);
        EXPECT_TRUE(RoleHelper::GetRoleDisplaySkills(hero).empty());
        EXPECT_EQ(RoleStarComponent::Instance().GetUnlockSkill(hero, RoleStarComponent::Step::Grade), 0);
        EXPECT_TRUE(RoleStarComponent::Instance().CheckItemCostForGrade(hero));
    }
}

TEST_F(HeroRules, ClassesFormBranches) {
    auto& tree = ComponentFactory::CreateData<RoleClassTreeData>("1", 1);
    // The base class comes first, then one branch after the other. The cycle from 22 back to 21
    // ends the walk, so no class is listed twice.
    EXPECT_EQ(tree.GetAllClassId(), (std::vector{1, 11, 12, 13, 21, 22}));
    EXPECT_EQ(tree.GetBranchId(22), 2);
    EXPECT_EQ(tree.GetIndexInBranch(13), 3);
    // Class 13 demands quality 6. For quality 5 the branch therefore ends at 12.
    EXPECT_TRUE(tree.IsFinalClass(12, 5));
    EXPECT_FALSE(tree.IsFinalClass(12, 6));
    EXPECT_TRUE(tree.IsFinalClass(13, 7));
    {
        const ExpectedLog invalid{"ClassId 99 is Invalid!"};
        EXPECT_EQ(tree.GetBranchId(99), -1);
    }

    // Returns one digit per class in the order 1, 11, 12, 13, 21, 22: 2 for the current class and
    // those before it, 1 for a following class whose level is reached, 0 for the others.
    const auto states = [&](int level, int current) {
        tree.CurrentId = current;
        const CreatureData& hero = With(level, 3, 0, current);
        std::string all;
        for (const int id : tree.GetAllClassId()) {
            all += std::to_string(RoleHelper::GetClassUnlockState(hero, tree, id));
        }
        return all;
    };
    EXPECT_EQ(states(9, 1), "200000");
    // Level 10 opens the first class of both branches, 11 and 21.
    EXPECT_EQ(states(10, 1), "210010");
    // The current class 12 closes the other branch, and 13 still needs level 40.
    EXPECT_EQ(states(35, 12), "222000");
    EXPECT_EQ(states(40, 12), "222100");
    tree.Dispose();

    const auto& classes = RoleClassComponent::Instance();
    EXPECT_TRUE(classes.CanResetClass(With(40, 3, 0, 12)));
    EXPECT_FALSE(classes.CanResetClass(With(40, 3, 0, 1)));
    EXPECT_TRUE(classes.CheckChangeCost(11));
    // Branches count from 0 here, so 1 is the one with 21 and 22 and 2 does not exist.
    // GetBranchId() above counts from 1.
    EXPECT_TRUE(classes.GetBranchClasses(1, 2).empty());
    const ExpectedLog loop{"endless loop! 21"};
    EXPECT_EQ(classes.GetBranchClasses(1, 1).size(), 2u);
}
