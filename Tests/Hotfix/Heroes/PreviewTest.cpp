/*
 * Compares what the client predicts for level ups, grades, stars and fusions with what the
 * practice server's rules then do. Heroes are added on the server side, and the client learns of
 * them only when Receive() hands over the pending pushes. A test works out its prediction from the
 * client's records, sends the request through Ask(), which also delivers the resulting pushes, and
 * compares the updated records with the prediction. The last test checks that the practice tables
 * are complete.
 */
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Heroes/RoleClassTreeData.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Servers/Rules.h"
#include "Tests/Support/GameRecords.h"

using namespace Hotfix;

namespace {

// Builds the assets once and moves them into the returned reader, which therefore stays valid
// after this function has returned. A name that was not built makes at() throw.
Model::ReadAsset PracticeTables() {
    return [assets = Practice::BuildTables(Practice::ContentFolder() / "Tables")](const std::string& name) {
        return assets.at(name);
    };
}

// The player's heroes in the client and on the practice server, which has its own copy of the tables.
struct Previews : GameRecords {
    Previews() : GameRecords(PracticeTables()) {
        Practice::RegisterAllRules(rules);
        for (const int item : {1010001, 1010002, 1010004, 1050007, 1050008}) player.AddItem(item, 10'000'000);
    }
    // Sends a request that must succeed, with code 200, and then brings the client up to date. A
    // refusal fails the test but does not stop it.
    template <class Request, class Fill>
    void Ask(Request request, const Fill& fill) {
        fill(request);
        EXPECT_EQ(CodeFor(request), 200) << request.ShortDebugString();
        Receive();
    }
    // The request is really carried out: a success changes the owner's possessions, while the
    // client's records stay as they were until Receive().
    int CodeFor(const google::protobuf::Message& request) {
        return Practice::Rulebook::CodeOf(*rules.Answer(request, &owner));
    }
    void Receive() {
        for (const auto& push : player.TakePushes()) Push(push);
    }
    CreatureData& Hero(const std::string& sid) { return *RoleComponent::Instance().GetCreatureData(sid); }
    // Puts the compared values into one string, so that a single comparison covers them all and a
    // failure shows both sides in full.
    static std::string AttributesOf(const CreatureData& hero) {
        std::string all = "power " + std::to_string(hero.GetByKey(AttrKeyDefine::FIGHT_POWER)) + " cap " +
                          std::to_string(hero.GetByKey(AttrKeyDefine::LV_LIMIT));
        for (const int key : RoleDefine::ROLE_FIGHT_ATTR_LIST)
            all += " " + std::to_string(hero.GetByKey(key));
        return all;
    }

    // The order of these members matters: the world is built from the tables, the owner is found
    // in the world, and player refers into the owner.
    Model::ConfigTables tables{PracticeTables()};
    Practice::GameWorld world{tables};
    Practice::Player& owner = world.OfAccount(1);
    Practice::Possessions& player = owner.possessions;
    Practice::Rulebook rules;
};

}  // namespace

TEST_F(Previews, LevelUpsMatchTheServer) {
    const std::string sid = player.AddHero(1005, 3).sid();
    Receive();
    CreatureData& preview = RoleHelper::CreateRoleData("preview");
    for (const int level : {2, 5, 40, 60}) {
        // The preview starts from the real hero in each round, so a wrong prediction for level 5
        // does not spoil the one for level 40. It has to be finished before Ask(), which changes
        // the real hero.
        RoleHelper::CopyRoleData(preview, Hero(sid));
        RoleHelper::SimulateCalculateRoleAttr(preview, Hero(sid), level);
        Ask(upgrade_level_c2s(), [&](auto& request) {
            request.set_id(sid);
            request.set_target_lv(level);
        });
        EXPECT_EQ(AttributesOf(Hero(sid)), AttributesOf(preview)) << level;
    }
    preview.Dispose();
}

// The windows show gains of base attributes. This hero has no rates yet that would multiply them.
TEST_F(Previews, GradeAndStarGainsMatchTheServer) {
    const std::string sid = player.AddHero(1003, 1, 20).sid();
    const std::string any = player.AddHero(1004, 1).sid(), ofItsElement = player.AddHero(1003, 1).sid();
    Receive();
    // Expected values are the present ones plus the predicted gain. They must be computed before
    // step() runs, because the request changes the very record that gain() reads.
    const auto gains = [this, &sid](auto&& gain, auto&& step) {
        std::map<int, std::int64_t> expected;
        for (const int key : RoleDefine::BASE_SHOW_ATTR_LIST)
            expected[key] = Hero(sid).GetByKey(key) + gain(key);
        step();
        for (const auto& [key, value] : expected) EXPECT_EQ(Hero(sid).GetByKey(key), value) << key;
    };
    const auto& stars = RoleStarComponent::Instance();
    gains([&](int key) { return stars.GetAttrAddValueByGrade(Hero(sid), key, 0, 1); },
          [&] { Ask(role_upgrade_grade_c2s(), [&](auto& request) { request.set_id(sid); }); });
    EXPECT_EQ(Hero(sid).GetByKey(AttrKeyDefine::LV_LIMIT), 25);
    // A hero offered as payment for its own star must be refused. CodeFor() is used because Ask()
    // would demand success, and the hero has to survive for the proper request below.
    upgrade_star_c2s byItself;
    byItself.set_id(sid);
    for (const std::string& payer : {sid, any}) byItself.add_role_any_ids(payer);
    EXPECT_NE(CodeFor(byItself), 200);
    gains([&](int key) { return stars.GetAttrAddValue(Hero(sid), key, 1, 2); },
          [&] {
              Ask(upgrade_star_c2s(), [&](auto& request) {
                  request.set_id(sid);
                  request.add_role_any_ids(ofItsElement);
                  request.add_role_any_ids(any);
              });
          });
    EXPECT_EQ(RoleComponent::Instance().GetRoleCount(), 1) << "the others were consumed";
}

TEST_F(Previews, FusionsMatchTheServer) {
    const std::string main = player.AddHero(1003, 3).sid();
    const std::string any = player.AddHero(1004, 1).sid(), ofItsElement = player.AddHero(1003, 1).sid();
    Receive();
    const role_fuse& recipe = *RoleHelper::GetRoleFuse("2");
    EXPECT_TRUE(RoleComponent::Instance().CanFuse(recipe));
    CreatureData& preview = RoleHelper::CreateTempRoleData(recipe.role_id, recipe.star, 1);
    Ask(role_compose_c2s(), [&](auto& request) {
        request.set_tid(recipe.role_id);
        request.set_star(recipe.star);
        request.set_main_role_id(main);
        request.add_role_any_ids(ofItsElement);
        request.add_role_any_ids(any);
    });
    // Three heroes go in and one is left. The preview still exists at this point but does not
    // count as part of the roster. The size is asserted because roster[0] is read next.
    const auto roster = RoleComponent::Instance().GetRoleList();
    ASSERT_EQ(roster.size(), 1u);
    EXPECT_EQ(AttributesOf(*roster[0]), AttributesOf(preview));
    preview.Dispose();
}

// Adds every hero of the practice world with every star and grade. A missing table row would be logged, which
// fails the test.
TEST_F(Previews, AllHeroesHaveTheirTableRows) {
    for (const role_proto* proto : ConfigComponent::GetAll<role_proto>()) {
        for (int star = proto->star; star <= proto->max_star; ++star) {
            player.AddHero(proto->Id, star);
            role_info& hero = player.AddHero(proto->Id, star, 30);
            // This second hero passes through grades 1 and 2 and ends at 3, while the first one
            // keeps the grade it was added with.
            for (const int grade : {1, 2, 3}) player.Set(hero, AttrKeyDefine::GRADE, grade);
        }
    }
    Receive();
    for (const CreatureData* hero : RoleComponent::Instance().GetRoleList()) {
        const std::vector<int> skills = RoleHelper::GetRoleDisplaySkills(*hero);
        EXPECT_EQ(std::set(skills.begin(), skills.end()).size(), skills.size()) << hero->Tid();
        // The result is not needed. The call is made for the table rows that it looks up.
        RoleStarComponent::Instance().GetUnlockSkill(*hero, RoleStarComponent::Step::Star);
        auto& tree = ComponentFactory::CreateData<RoleClassTreeData>("", RoleHelper::HeroOf(*hero).classId);
        EXPECT_EQ(tree.GetAllClassId().size(), 5u);
        tree.Dispose();
    }
}
