/*
 * Fights the levels of the main road with the server's own battle rules and real tables to check
 * their balance. One test uses the heroes a new player gets, the other builds teams of a given
 * fight power and counts how many of them win. No client or connection is involved: both work
 * directly on a player in a GameWorld.
 */
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Pack/Content.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Servers/GameWorld.h"
#include "Practice/Servers/Rules/BattleRules.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Practice/Servers/Rules/Neighbours.h"

using namespace Practice;

namespace {

class Road : public testing::Test {
protected:
    // Must be declared before the tables, whose loader reads from it. A table that is absent from
    // the map throws.
    const std::map<std::string, std::string> assets = BuildTables(ContentFolder() / "Tables");
    Model::ConfigTables tables{[this](const std::string& name) { return assets.at(name); }};

    static bool Wins(Player& player, const Hotfix::LevelRow& level) {
        return Fight(player, level, Hotfix::LevelDefine::LEVEL_TYPE_MAIN, 1, nullptr);
    }

    // Returns true if five good heroes win. They have the same level, and this fight power in total.
    bool Wins(const Hotfix::LevelRow& level, std::size_t firstHero, std::int64_t power) {
        using Key = Hotfix::AttrKeyDefine;
        // A fresh world for every fight keeps the heroes of earlier ones out.
        GameWorld world(tables);
        Player& player = world.OfAccount(1001);
        const auto good = GoodHeroes();
        auto& team = player.Of<Teams>().heroes[1];
        for (std::size_t i = 0; i < team.size(); ++i) {
            // Takes neighbours in the list and wraps around at its end: of 12 heroes, starting at
            // 10 picks 10, 11, 0, 1 and 2.
            const auto& hero = *good[(firstHero + i) % good.size()];
            team[i] = player.possessions.AddHero(hero.Id, hero.star).sid();
        }
        std::int64_t reached = 0;
        // Raises all heroes together, one level at a time, and adds up their power anew each time.
        // The team may end slightly above the requested power, but not below it.
        for (int heroLevel = 1; reached < power; ++heroLevel) {
            reached = 0;
            for (const std::string& sid : team) {
                auto& hero = player.Hero(sid);
                // One grade for every ten levels, up to 3: level 25 has grade 2, level 45 has
                // grade 3.
                player.possessions.Set(hero, Key::GRADE, std::min(heroLevel / 10, 3));
                player.possessions.Set(hero, Key::LEVEL, heroLevel);
                reached += Possessions::Get(hero, Key::FIGHT_POWER);
            }
        }
        return Wins(player, level);
    }
    // The pointers lead into the tables and are valid no longer than those.
    std::vector<const Hotfix::role_proto*> GoodHeroes() {
        std::vector<const Hotfix::role_proto*> good;
        for (const auto* hero : tables.GetAll<Hotfix::role_proto>())
            if (hero->quality >= 4) good.push_back(hero);
        return good;
    }
};

}  // namespace

TEST_F(Road, OnlyItsFirstLevelsCanBeWonWithoutUpgrades) {
    GameWorld world(tables);
    Player& player = world.OfAccount(1001);
    Welcome(player, "");
    for (const int level : {1001, 1002, 1003})
        EXPECT_TRUE(Wins(player, player.Find<Hotfix::base_level_proto>(level))) << level;
    // The same player tries again after the three wins, and must lose all five times.
    for (int tries = 0; tries < 5; ++tries)
        EXPECT_FALSE(Wins(player, player.Find<Hotfix::base_level_proto>(1004)));
}

TEST_F(Road, LevelsNeedTheFightPowerThatTheyDisplay) {
    for (const auto* level : tables.GetAll<Hotfix::base_level_proto>()) {
        // The first three levels are covered by the test above.
        if (level->Id <= 1003 || level->Id > 1100) continue;
        int strong = 0, weak = 0;
        const auto teams = static_cast<int>(GoodHeroes().size());
        // Each good hero comes first in one team, so there are as many teams as good heroes.
        for (int first = 0; first < teams; ++first) {
            strong += Wins(*level, static_cast<std::size_t>(first), level->c_power * 110 / 100);
            weak += Wins(*level, static_cast<std::size_t>(first), level->c_power * 70 / 100);
        }
        // Not every team has to fit the displayed power. Of 12 teams, at least 8 must win with 110
        // percent of it, and at most 4 with 70 percent.
        EXPECT_GE(strong, teams * 2 / 3) << level->Id;
        EXPECT_LE(weak, teams / 3) << level->Id;
    }
}
