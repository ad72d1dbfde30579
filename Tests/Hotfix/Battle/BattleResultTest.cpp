/*
 * Feeds finished battles to the result record through the game's events and checks the statistics,
 * the broken boss parts and the window that follows. One builder makes the message, in which a and
 * b fight for faction 0 and a boss for faction 1, so that only the winner differs between the
 * calls. The event that handles a result is run before the one that shows it.
 */
#include "Hotfix/Adventure/BattleResultComponent.h"

#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;

namespace {

std::shared_ptr<battle_result> BossBattle(int winner) {
    auto result = std::make_shared<battle_result>();
    result->set_level_id(2001);
    result->set_level_type(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE);
    result->set_win_faction(winner);
    for (const char* sid : {"a", "b", "boss"}) {
        battle_unit_info& unit = *result->add_units();
        unit.set_sid(sid);
        const auto count = [&](battle_data_count& entry, std::int64_t number) {
            entry.set_sid(sid);
            entry.set_num(number);
        };
        const bool isBoss = unit.sid() == "boss";
        unit.set_faction(isBoss ? 1 : 0);
        unit.set_type(isBoss ? 1 : 0);
        unit.set_tid(isBoss ? 1 : 1001);
        // Two heroes with 300 each make the 600 checked below, and their equal values test how a
        // tie is decided.
        count(*result->add_dpscount(), isBoss ? 900 : 300);
        count(*result->add_curecount(), 0);
        count(*result->add_suffercount(), unit.sid() == "b" ? 50 : 20);
    }
    // Health of zero or less means broken, so parts 3 and 5 count and part 2 doesn't. Index 2 is
    // the boss, the last of the three units added above.
    for (const auto& [part, hp] : {std::pair{2, 10}, {3, 0}, {5, -5}}) {
        boss_part_hp& each = *result->mutable_units(2)->add_boss_part_hps();
        each.set_part(part);
        each.set_hp(hp);
    }
    return result;
}

void Tell(std::shared_ptr<const battle_result> result) {
    Game::EventSystem().Run(EventIdType::BATTLE_RESULT_HANDLE, result);
}

}  // namespace

TEST(BattleResult, KeepsStatisticsUntilItIsCleared) {
    Client client;
    client.LogIn();
    auto& record = BattleResultComponent::Instance();
    const auto& challenge = BossChallengeComponent::Instance();

    Tell(BossBattle(BattleResultDefine::FAIL_RESULT));
    EXPECT_FALSE(challenge.IsPassLevel(2001)) << "a defeat breaks nothing";
    // The enemy's result mirrors the player's: the player lost, so faction 1 has won.
    EXPECT_EQ(record.EnemyFactionData().result, BattleResultDefine::WIN_RESULT);
    record.CleanResult();
    EXPECT_EQ(record.ResultType(), BattleResultDefine::NO_RESULT);

    Tell(BossBattle(BattleResultDefine::WIN_RESULT));
    EXPECT_TRUE(challenge.IsBossPartBroken(2001, 1, 3) && challenge.IsBossPartBroken(2001, 1, 5));
    EXPECT_EQ(challenge.GetBrokenPartCount(2001, 1), 2);
    EXPECT_EQ(record.PlayerFactionData().TotalDps, 600);
    EXPECT_EQ(record.EnemyFactionData().TotalDps, 900);
    EXPECT_TRUE(record.IsDpsChampion("a")) << "the first of two with the same value, and never a boss";
    EXPECT_TRUE(record.IsTpsChampion("b"));
    EXPECT_FALSE(record.IsHpsChampion("a") || record.IsHpsChampion("b")) << "nobody healed";
}

TEST(BattleResult, ThePlayerReturnsIfItCantBeShown) {
    Client client;
    client.LogIn();
    // The bundle is removed before the result arrives, and the messages are expected before the
    // events that lead to them.
    std::filesystem::remove(client.world.ContentFolder() / "uibattlevictory.bundle");
    const ExpectedLog missing{"uibattlevictory.bundle can't be loaded"}, window{"UIBattleVictory"};
    Tell(BossBattle(BattleResultDefine::WIN_RESULT));
    Game::EventSystem().Run(EventIdType::BATTLE_RESULT_SHOW);
    EXPECT_TRUE(client.Shows("UIBossChallenge"));
}
