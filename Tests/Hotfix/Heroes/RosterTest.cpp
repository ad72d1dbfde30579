#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

const std::map<std::string, std::string> tables = {
    {"role_proto",
     "Id    role_class  ele  quality  star  max_star  c_name\n"
     "10021  1  3  5  3  6  hero\n"},
    {"attr_proto", "Id  init\n10  100\n20  50\n"},
    {"role_lv_limit", "Id  max_grade  lv_limit\n5_5_2  2  60\n5_6_2  2  100\n"},
    {"role_skill_up", "Id  skill_up\n10021_60  101\n10021_100  101, 102\n"},
    {"class_levelup", "Id  skill_id\n1  201\n"},
    {"language_script_proto", "Id  c_english\nhero  Ysolde\n"},
};

struct Roster : GameRecords {
    Roster() : GameRecords(TestTables(tables)) {
        Hear<std::string>(EventIdType::UPDATE_ROLE_SKILL);
        Hear<std::string>(EventIdType::UPDATE_ROLE_GRADE);
        Hear<int, std::string, int, std::int64_t>(EventIdType::NumbericChange);
        HearWindows<>(EventIdType::UPDATE_ROLE);
        HearWindows<>(EventIdType::UPDATE_ROLE_LEVEL);
        HearWindows<>(EventIdType::UPDATE_ROLE_STAR);
    }

    static role_info Hero(const std::string& sid, int tid, const std::map<int, std::int64_t>& values) {
        role_info info;
        info.set_sid(sid);
        info.set_tid(tid);
        for (const auto& [key, value] : values) {
            props& each = *info.add_props();
            each.set_k(key);
            each.set_v(value);
        }
        return info;
    }
    void PushHeroes(const std::vector<role_info>& heroes) {
        update_role_s2c push;
        push.mutable_roles()->Add(heroes.begin(), heroes.end());
        Push(push);
    }
};

}  // namespace

TEST_F(Roster, HeroesComeChangeAndGo) {
    PushHeroes({Hero("a", 10021, {{1, 30}, {2, 4800}, {3, 5}, {4, 1}, {6, 2}})});
    EXPECT_EQ(Heard(), "UpdateRoleSkill(a) UpdateRole() ");
    const Ref<CreatureData> hero = RoleComponent::Instance().GetCreatureData("a");
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->GetByKey(AttrKeyDefine::LV_LIMIT), 60);
    EXPECT_EQ(hero->GetByKey(AttrKeyDefine::HP), 100);
    EXPECT_EQ(hero->GetStringValue(AttrKeyDefine::NAME), "Ysolde");
    EXPECT_EQ(hero->SkillList(), (std::vector{101, 201}));

    PushHeroes({Hero("a", 0, {}), Hero("never there", 0, {})});
    EXPECT_EQ(Heard(), "UpdateRole() ");
    EXPECT_FALSE(hero);
}
