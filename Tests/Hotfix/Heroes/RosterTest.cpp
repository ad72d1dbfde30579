/*
 * Follows hero pushes from the client's records to the events they raise, and then to the lists,
 * fusions and automatic choices built on those records. The fixture pushes hero "a" before it
 * starts recording, so that its arrival is not part of what the tests see. A test pushes changes
 * and compares Recorded(), which must hold just the events since it was last read. Monsters are
 * the exception: they are filled from table rows without a push.
 */
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Heroes/CreatureDataComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Units/NumericWatcherComponent.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// The rows depend on each other. Hero 10021 has quality 5, and with star 5 and grade 2 it finds
// cap 60 in row 5_5_2. The cap leads to row 10021_60 with skill 101, and class 1 adds skill 201.
// Costs in role_star name a hero and a star, as in 10021:5.
const std::map<std::string, std::string> tables = {
    {"role_proto",
     "Id  role_class  ele  quality  star  max_star  c_name\n"
     "10021  1  3  5  5  6  hero\n"
     "10022  1  2  4  3  6  hero\n"
     "10030  2  2  4  3  6  hero\n"},
    {"attr_proto", "Id  init\n10  100\n20  50\n"},
    {"role_lv_limit",
     "Id  max_grade  lv_limit\n"
     "5_5_2  3  60\n"
     "5_5_3  3  70\n"
     "5_6_2  3  100\n"
     "4_3_0  3  20\n"
     "4_0_0  3  20\n"},
    {"role_skill_up",
     "Id  skill_up\n"
     "10021_60  101\n"
     "10021_70  101, 102\n"
     "10021_100  101, 103\n"
     "10022_20\n"
     "10030_20\n"},
    {"class_levelup", "Id  skill_id\n0\n1  201\n11  211\n"},
    {"language_script_proto", "Id  c_english\nhero  Ysolde\nboss  Grimmaw\n"},
    {"role_star",
     "Id  role_main_cost  role_second_cost  role_any_cost\n"
     "10021_6  10021:5  10022:3:1  0:3:1\n"
     "10022_4  10022:3, 10021:3\n"},
    {"role_fuse", "Id  role_id  star  sort_id\nfirst  10021  6  2\nsecond  10022  4  1\n"},
    {"monster_case", "Id  value  mould  value_revise\n3  1  1  10:2, 99:7\n4  1  1  10:6\n"},
    {"monster_attr_template", "Id  delta_attr\n1  10:10000, 20:30\n"},
    {"monster_res_template",
     "Id  c_name  break_value  break_recovery  skill_list  part_hp\n"
     "1  boss  50  2  7  1:250\n"},
};

struct Roster : GameRecords {
    Roster() : GameRecords(TestTables(tables)) {
        PushHeroes({Hero("a", 10021, {{1, 30}, {2, 4800}, {3, 5}, {4, 1}, {6, 2}, {10, 900}})});
        hero = RoleComponent::Instance().GetCreatureData("a");
        Record(EventIdType::NumbericChange);
        Record(EventIdType::UPDATE_ROLE_SKILL);
        Record(EventIdType::UPDATE_ROLE_GRADE);
        Record(EventIdType::UPDATE_ROLE);
        Record(EventIdType::UPDATE_ROLE_LEVEL);
        Record(EventIdType::UPDATE_ROLE_STAR);
    }
    // Turns false once the hero it refers to is removed.
    Ref<CreatureData> hero;
};

}  // namespace

TEST_F(Roster, NewHeroesAreCompleteWhenEventsAreRaised) {
    EXPECT_EQ(hero->GetByKey(AttrKeyDefine::LV_LIMIT), 60);
    // The pushed 900 replaces the initial 100 of the table. Attack was not pushed and keeps its
    // initial 50.
    EXPECT_EQ(hero->GetByKey(AttrKeyDefine::HP), 900);
    EXPECT_EQ(hero->GetByKey(AttrKeyDefine::ATK), 50);
    EXPECT_EQ(hero->GetStringValue(AttrKeyDefine::NAME), "Ysolde");
    EXPECT_EQ(hero->SkillList(), (std::vector{101, 201}));

    // Hero "a" is pushed with the value that it already has, so it adds no event.
    PushHeroes({Hero("b", 10021, {{1, 100}, {3, 6}, {4, 1}, {6, 2}}), Hero("a", 10021, {{2, 4800}})});
    EXPECT_EQ(Recorded(), "UpdateRoleSkill(b) UpdateRole() ") << "no events for single values of new heroes";
    // The weight exceeds 32 bits and has to be kept and compared as a 64-bit number.
    EXPECT_EQ(RoleComponent::Instance().GetCreatureData("b")->SortWeight, 23'111'762'922);
}

TEST_F(Roster, ChangesRaiseEventsInOrder) {
    // The last number in NumbericChange is the value before the change: 5000 arrives and 4800 is
    // reported. A repeated 5000 changes 20002 instead, and a repeated level or star raises
    // nothing. A new grade or star also moves the level cap, attribute 5150, from 60 to 70 and
    // then to 100. The skills are updated before the cap is reported.
    const struct {
        Values values;
        const char* events;
    } pushes[] = {
        {{{2, 5000}}, "NumbericChange(2,a,2,4800) "},
        {{{2, 5000}}, "NumbericChange(2,a,20002,4800) "},
        {{{1, 31}}, "NumbericChange(2,a,1,30) UpdateRoleLevel() "},
        {{{1, 31}, {3, 5}}, ""},
        {{{6, 3}},
         "NumbericChange(2,a,6,2) UpdateRoleSkill(a) NumbericChange(2,a,5150,60) UpdateRoleGrade(a) "},
        {{{3, 6}, {6, 2}},
         "NumbericChange(2,a,3,5) NumbericChange(2,a,6,3) UpdateRoleSkill(a) NumbericChange(2,a,5150,70) "
         "UpdateRoleGrade(a) UpdateRoleStar() "},
        {{{4, 11}}, "NumbericChange(2,a,4,1) UpdateRoleSkill(a) "},
    };
    // The pushes go to the same hero one after the other, so each row relies on the state that the
    // rows above it left behind.
    for (const auto& push : pushes) {
        PushHeroes({Hero("a", 10021, push.values)});
        EXPECT_EQ(Recorded(), push.events);
    }
    // Star 6 with grade 2 has cap 100, which gives 101 and 103. Class 11 gives 211 in place of
    // 201.
    EXPECT_EQ(hero->SkillList(), (std::vector{101, 103, 211}));
    EXPECT_EQ(hero->Level, 31);
}

TEST_F(Roster, RemovedHeroesInvalidateReferences) {
    ASSERT_TRUE(hero);
    // An id of 0 removes a hero. Removing one that does not exist is ignored, and the whole push
    // raises one event.
    PushHeroes({Hero("a", 0), Hero("never there", 0)});
    EXPECT_EQ(Recorded(), "UpdateRole() ");
    EXPECT_FALSE(hero);
    EXPECT_EQ(RoleComponent::Instance().GetCreatureData("a"), nullptr);
    PushHeroes({Hero("c", 10022, {{3, 3}})});
    EXPECT_FALSE(hero) << "the record is reused for another hero";
}

TEST_F(Roster, HeroesWithoutARowDontStopTheOthers) {
    const ExpectedLog unknown{"The tables have no row role_proto 999"};
    // Without its row, hero "x" counts as quality 0. With star 1 and grade 0 that asks for 0_1_0,
    // and the missing cap then leads to 0_0.
    const ExpectedLog limits{"role_lv_limit 0_1_0"}, skills{"role_skill_up 0_0"};
    PushHeroes({Hero("x", 999, {{3, 1}}), Hero("c", 10022, {{3, 3}})});
    // The unknown hero is still kept, next to "a" and "c".
    EXPECT_EQ(RoleComponent::Instance().GetRoleCount(), 3);
}

TEST_F(Roster, ListsAreFilteredAndSorted) {
    PushHeroes({Hero("b", 10022, {{1, 5}, {3, 3}}), Hero("c", 10030, {{1, 9}, {3, 3}}),
                Hero("d", 10022, {{1, 9}, {3, 3}}), Hero("e", 10022, {{1, 1}, {3, 3}, {5140, 1}})});
    const auto& roster = RoleComponent::Instance();
    const auto sids = [](const RoleComponent::Roles& roles) {
        std::string all;
        for (const CreatureData* role : roles) all += role->Sid;
        return all;
    };
    EXPECT_EQ(sids(roster.GetRoleList()), "abcde");
    // The levels are 30, 9, 9, 5 and 1. Of the two heroes with level 9, the one with the higher
    // hero number comes first.
    EXPECT_EQ(sids(roster.GetRoleListDefault()), "acdbe");
    // Quality 4 leaves out "a", and a place in a team leaves out "e". The rest is sorted by kind
    // and then by rising level.
    EXPECT_EQ(sids(roster.GetRoleListInComposeView({4}, 0)), "bdc") << "heroes in teams are left out";
    EXPECT_EQ(sids(roster.GetRolesByTidAndStar(10022, 3)), "bde");
    // The race is the column ele, which is 2 for both 10022 and 10030. Race 0 in the next check
    // accepts any.
    EXPECT_EQ(sids(roster.GetRolesByRaceAndStar(2, 3)), "bcde");
    EXPECT_EQ(sids(roster.GetRolesByRaceAndStar(0, 5)), "a");
    EXPECT_EQ(sids(roster.GetRolesByBaseClassAndStar(2, 3)), "c");
    // The ids passed here are the ones to leave out.
    EXPECT_EQ(sids(roster.GetRolesByFilter({"a", "d"})), "bce");
    EXPECT_EQ(sids(RoleComponent::FiltRoleListByRace(roster.GetRoleList(), 3)), "a");
}

TEST_F(Roster, FusionsAssignHeroesInRosterOrder) {
    ASSERT_EQ(RoleFuseHelper::GetRoleFuses(0).size(), 2u);
    EXPECT_EQ(RoleFuseHelper::GetRoleFuses(0)[0]->Id, "second") << "sorted by sort_id";
    // The argument is the race of the hero that the fusion creates: 10021 has 3. With 0 all
    // recipes are returned.
    ASSERT_EQ(RoleFuseHelper::GetRoleFuses(3).size(), 1u);
    EXPECT_EQ(RoleFuseHelper::GetRoleFuses(3)[0]->Id, "first");

    // The hero and the star lead to the costs in row 10021_6: a 10021 with 5 stars, a 10022 with 3
    // and any hero with 3. Hero "a" can be the first of these, so two more are needed.
    role_fuse recipe;
    recipe.role_id = 10021;
    recipe.star = 6;
    const auto& roster = RoleComponent::Instance();
    EXPECT_FALSE(roster.CanFuse(recipe));
    // The first one fills the slot for its own kind, the second one the slot for any hero.
    PushHeroes({Hero("b", 10022, {{3, 3}})});
    EXPECT_FALSE(roster.CanFuse(recipe));
    PushHeroes({Hero("c", 10022, {{3, 3}})});
    EXPECT_TRUE(roster.CanFuse(recipe));
    recipe.star = 5;
    EXPECT_FALSE(roster.CanFuse(recipe)) << "a recipe without costs is unavailable";

    std::vector<StarRiseSlotData> slots;
    recipe.star = 6;
    RoleFuseHelper::FillSlotDatas(recipe, slots);
    ASSERT_EQ(slots.size(), 3u);
    EXPECT_EQ(slots[2].SlotIndex, 2);
    EXPECT_EQ(slots[2].Type, StarRiseSlotData::TYPE_RACE);
    StarRiseSlotData copy = slots[0];
    copy.Sids->push_back("a");
    EXPECT_EQ(slots[0].SelectCount(), 1) << "copies share the list of chosen heroes";

    // A fusion upgrades one hero. The cost of a star may name a second one, which is consumed.
    RoleFuseHelper::FillSlotDatas(*RoleFuseHelper::GetRoleFuses(0)[0], slots);
    // One slot after the former three shows that the list is replaced and not extended.
    EXPECT_EQ(slots.size(), 1u);
    // Row 10022_4 names two heroes as main cost. As a star upgrade it fills two slots, while the
    // fusion above used just the first.
    RoleFuseHelper::FillSlotDatas(*RoleHelper::GetRoleStarInfo(10022, 4), slots);
    ASSERT_EQ(slots.size(), 2u);
    EXPECT_TRUE(slots[0].IsMain && !slots[1].IsMain);
}

TEST_F(Roster, AutomaticSelectionSkipsChosenHeroesAndTeams) {
    PushHeroes({Hero("strong", 10022, {{1, 9}, {3, 3}}), Hero("weak", 10022, {{1, 5}, {3, 3}}),
                Hero("fights", 10022, {{1, 1}, {3, 3}, {AttrKeyDefine::POS, 1}})});
    using Sids = std::vector<std::string>;
    std::vector<StarRiseSlotData> slots(3);
    // Three slots ask for the same kind and star, but only two suitable heroes are free.
    for (int i = 0; i < 3; ++i) slots[static_cast<std::size_t>(i)].SetByRole(i, 10022, 3, 1);
    RoleFuseHelper::AutoFill(slots);
    // The hero with the lower level is spent first, and none is chosen twice. "fights" has the
    // lowest level but belongs to a team, so the third slot stays empty.
    EXPECT_EQ(*slots[0].Sids, Sids{"weak"});
    EXPECT_EQ(*slots[1].Sids, Sids{"strong"});
    EXPECT_EQ(*slots[2].Sids, Sids{});
}

TEST_F(Roster, MonstersGetTheAttributesOfTheirRows) {
    // Creates the monster, checks the values that both have in common and returns the hit points
    // of part 1, read before the monster is disposed of.
    const auto partHp = [](int monster) {
        auto& boss = ComponentFactory::CreateData<CreatureData>(std::to_string(monster),
                                                                int{CreatureData::CREATURE_TYPE_BOSS});
        boss.DataComponent().InitByMonsterTid(monster);
        EXPECT_EQ(boss.GetStringValue(AttrKeyDefine::NAME), "Grimmaw");
        EXPECT_EQ(boss.GetByKey(AttrKeyDefine::INIT_BREAK), 50);
        const std::int64_t hp = boss.GetPartHp(1);
        // A part starts with all of its hit points.
        EXPECT_EQ(boss.GetPartMaxHp(1), hp);
        boss.Dispose();
        return hp;
    };
    // The template gives 10000 hit points, the row adds 2, and the part gets 250 of 1000: 10002 *
    // 0.25 is 2500.5. The next monster adds 6, which makes 2501.5. Rounding half up would give
    // 2501 here, so the pair tells the two ways apart.
    EXPECT_EQ(partHp(3), 2500) << "2500.5 is rounded to even";
    EXPECT_EQ(partHp(4), 2502) << "2501.5 is rounded to even";
}
