#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Practice/Pack/Content.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Servers/GameWorld.h"
#include "Practice/Servers/Rules/BattleRules.h"
#include "Practice/Servers/Rules/ExploreRules.h"

using namespace Practice;

TEST(Fight, StrongTeamsWinAndWeakOnesLose) {
    const auto assets = BuildTables(ContentFolder() / "Tables");
    Model::ConfigTables tables([&](const std::string& name) { return assets.at(name); });
    GameWorld world(tables);
    Player& player = world.OfAccount(1001);
    const auto wins = [&](int level, int heroLevel) {
        std::size_t place = 0;
        for (std::string& sid : player.Of<Teams>().heroes[1]) {
            const auto& hero = *tables.GetAll<Hotfix::role_proto>()[place++];
            sid = player.possessions.AddHero(hero.Id, hero.star, heroLevel).sid();
        }
        Player::Rewards rewards;
        const bool won = Fight(player, player.Find<Hotfix::base_level_proto>(level),
                               Hotfix::LevelDefine::LEVEL_TYPE_MAIN, 1, &rewards);
        EXPECT_EQ(won, !rewards.empty());
        return won;
    };
    EXPECT_TRUE(wins(1001, 1)) << "the first one is for everybody";
    EXPECT_FALSE(wins(1006, 1));
    EXPECT_TRUE(wins(1006, 60));
}
