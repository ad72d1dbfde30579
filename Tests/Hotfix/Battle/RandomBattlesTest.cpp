/*
 * Computes 200 numbered random battles a second time and expects the same outcome. One test
 * replays decided battles frame by frame and compares the winner, each unit's health and its
 * statistics. The other folds the traces of shuffled battles into a single number, which changes
 * if one letter of one trace does.
 */
#include "Tests/Support/RandomBattles.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Practice/Replay/Trace.h"

using namespace Hotfix;

TEST(RandomBattles, ReplaysReproduceTheServersResults) {
    RandomBattles battles;
    Stage stage;
    BattleWatcher watcher;
    int won = 0;
    for (int number = 1; number <= 200; ++number) {
        const battle_result decided = battles.Decided(number);
        Battle replay(battles.tables, decided, stage, watcher);
        replay.Start();
        while (!replay.IsOver()) replay.Frame();
        SCOPED_TRACE("battle " + std::to_string(number));
        ASSERT_EQ(replay.Logic.IsAnyAlive(1), decided.win_faction() == 1);
        // The three lists of counts have the same order as the units, so one index serves them
        // all. The replayed unit is found by its sid instead.
        for (int i = 0; i < decided.units_size(); ++i) {
            const Creature& unit = *replay.Logic.GetCreature(decided.units(i).sid());
            ASSERT_EQ(unit.Data.GetByKey(AttrKeyDefine::HP), decided.units(i).unit_hp());
            ASSERT_EQ(unit.Count.Dealt, decided.dpscount(i).num());
            ASSERT_EQ(unit.Count.Cured, decided.curecount(i).num());
            ASSERT_EQ(unit.Count.Suffered, decided.suffercount(i).num());
        }
        won += decided.win_faction() == 0;
    }
    // If one side won nearly every battle, comparing the winners would prove little.
    EXPECT_TRUE(won > 20 && won < 180) << won;
}

// Servers, clients and builds must agree on every random number. Changing this value means changing the game
// for all of them.
TEST(RandomBattles, AllBuildsGiveTheSameResults) {
    RandomBattles battles;
    std::uint64_t fingerprint = 0xCBF29CE484222325u;
    for (int number = 1; number <= 200; ++number) {
        // Each letter is mixed in as in 64-bit FNV-1a, with unsigned overflow wrapping around. The
        // cast matters because char is signed on some platforms, where a negative letter would
        // also flip the upper bits.
        for (const char letter : Practice::Trace(battles.tables, battles.Shuffled(number)))
            fingerprint = (fingerprint ^ static_cast<unsigned char>(letter)) * 0x100000001B3u;
    }
    EXPECT_EQ(fingerprint, 11811836606293108680u);
}
