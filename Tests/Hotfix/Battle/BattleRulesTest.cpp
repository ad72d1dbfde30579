/*
 * Checks the rules of battle on small fields: a test names units with a few numbers, queues
 * commands, plays them and reads health, action time, buffs or parts. Table rows passed to the
 * field let a rule be tested by itself. Play can be called again after more commands and goes on
 * from the state reached, while Decide makes the commands itself. Unless a number or a row changes
 * it, a blow takes 100 health, and many expected values rest on that.
 */
#include "Hotfix/Battle/BossBreakComponent.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Tests/Support/BattleField.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;

TEST(BattleRandom, EqualsTheServersGenerator) {
    const auto draws = [](int n) {
        MyRandom random(1);
        std::vector<int> all;
        for (int i = 0; i < 6; ++i) all.push_back(random.Next(n));
        return all;
    };
    EXPECT_EQ(draws(1000), (std::vector{321, 76, 847, 945, 238, 672}));
    EXPECT_EQ(draws(3), (std::vector{0, 0, 2, 1, 0, 2}));
    EXPECT_EQ(draws(65536), std::vector(6, 0)) << "a draw has 15 bits";
    EXPECT_EQ(draws(1048576)[0], 13);
    EXPECT_THROW(MyRandom(1).Next(5, 5), std::out_of_range);
}

TEST(BattleTurns, EndWhenOneSideIsDead) {
    for (const bool heroesWin : {true, false}) {
        BattleField field;
        // With 150 health a unit dies at the second blow of 100. If b has it, the turns are a, b,
        // a and the battle ends after 3; if a has it, b's second blow is the 4th turn.
        field.Hero("a", {.Hp = heroesWin ? 1000 : 150});
        field.Enemy("b", {.Hp = heroesWin ? 150 : 1000});
        for (int turn = 0; turn < 5; ++turn) {
            field.Use("a", BattleField::Blow, {"b"});
            field.Use("b", BattleField::Blow, {"a"});
        }
        field.Play();
        EXPECT_EQ(field.Battle->Logic.WinFaction(), heroesWin ? 0 : 1);
        EXPECT_EQ(field.Battle->Logic.TurnCount(), heroesWin ? 3 : 4) << "the remaining commands are skipped";
    }
}

TEST(BattleTurns, PassesAndCounterattacksHaveTheirOwnCosts) {
    BattleField field;
    field.Hero("a");
    field.Enemy("b");
    field.Use("a", BattleField::Blow, {"b"});
    field.Counter("b", {"a"});
    field.Pass("b");
    field.Play();
    EXPECT_EQ(field["b"].Round->RoundNum(), 1) << "a counterattack isn't a turn";
    // a starts with 1000 and pays 700; b advances from 950 to 1000 and pays 300 for the pass.
    EXPECT_EQ(field.Get("a", AttrKeyDefine::CT), 350);
    // b is left with 1000 - 300 = 700. a has the 300 left after its blow plus the 50 that it
    // gained while b advanced to 1000.
    EXPECT_EQ(field.Get("b", AttrKeyDefine::CT), 700);
    EXPECT_EQ(field.Get("a", AttrKeyDefine::ANGER), 200 + 50) << "for the skill and for being hit";
    EXPECT_EQ(field.Get("b", AttrKeyDefine::ANGER), 50 + 50) << "for being hit and for the pass";
}

TEST(BattleTurns, FastUnitsPayLessAndBigRoundsEndAt15) {
    BattleField field;
    // The average speed is (300 + 100) / 2 = 200 and a has 1.5 times that, so its blow costs 700 /
    // 1.5 = 466.7, rounded to 467.
    field.Hero("a", {.Speed = 300});
    field.Enemy("b", {.Speed = 100});
    field.Use("a", BattleField::Blow, {"b"});
    field.Play();
    EXPECT_EQ(field.Get("a", AttrKeyDefine::CT), 1000 - 467) << "700 / 1.5: a is 50% faster than the average";

    for (int turn = 0; turn < 20; ++turn) {
        field.Pass("b");
        field.Pass("a");
    }
    field.Play();
    EXPECT_EQ(field.Battle->BigRounds.RoundNum(), 15);
    EXPECT_EQ(field["b"].Round->RoundNum(), 20);
}

TEST(BattleTurns, SpeedHalvesTheCostAtMost) {
    BattleField field;
    field.Hero("a", {.Speed = 900});
    field.Enemy("b");
    // Two units can't reach the limit: 900 / ((900 + x) / 2) stays below 2 for a positive x. The
    // third lowers the average, and the cost stops at 700 / 2 = 350.
    field.Enemy("c", {.Pos = 2});
    field.Use("a", BattleField::Blow, {"b"});
    field.Play();
    EXPECT_EQ(field.Get("a", AttrKeyDefine::CT), 1000 - 350);
}

// Dead units pay for a pass in every frame, which holds the action-time bar back.
TEST(BattleTurns, DontDependOnTheOrderOfUnitsInTheMessage) {
    std::vector<std::int64_t> times;
    for (const bool isTurned : {false, true}) {
        BattleField field({{"const_params",
                            "Id  values\n1  2\n2  50\n11  1\n19  0\n20  50\n39  0, 800\n40  -1, "
                            "1000\n41  -1, 500\n60  40\n61  25\n62  50\n"}});
        field.Hero("a", {.Speed = 120});
        field.Enemy("b", {.Hp = 50, .Speed = 110});
        field.Enemy("c", {.Pos = 2});
        // Only the order in the message is turned, while sids and commands stay the same. It has
        // to happen after the last unit is added and before the battle is played.
        if (isTurned) std::ranges::reverse(*field.Result.mutable_units());
        field.Use("a", BattleField::Blow, {"b"});
        field.Pass("c");
        field.Play();
        times.push_back(field.Get("c", AttrKeyDefine::CT));
    }
    EXPECT_EQ(times[0], times[1]);
}

TEST(BattleTurns, HitsLandInTheOrderOfTheirFrames) {
    BattleField field;
    field.Hero("a");
    field.Enemy("b");
    field.Use("a", BattleField::Volley, {"b"});
    field.Play();
    EXPECT_EQ(field.Hp("b"), 1000)
        << "the second hit waits for the first, which is still in flight at the end";
    // The passes give the battle more frames, in which the waiting hits land and take 100 in sum.
    for (int turn = 0; turn < 2; ++turn) field.Pass("b");
    field.Play();
    EXPECT_EQ(field.Hp("b"), 900);
}

TEST(BattleTurns, ProjectilesLandLaterUnlessTheirCasterActsAgain) {
    for (const bool actsAgain : {false, true}) {
        BattleField field;
        field.Hero("a");
        field.Enemy("b");
        field.Use("a", BattleField::Shot, {"b"});
        // a strikes itself, so this command can't touch b's health and only starts the new count
        // of frames that stops the shot.
        if (actsAgain) field.Use("a", BattleField::Blow, {"a"});
        for (int turn = 0; turn < 4; ++turn) field.Pass("b");
        field.Play();
        EXPECT_EQ(field.Hp("b"), actsAgain ? 1000 : 900) << "each command starts a new count of frames";
    }
}

// With seed 1, the server draws 321, 76, 847, 945, 238, 672 out of 1000.
TEST(BattleHits, MissesAndCriticalHitsUseTheServersRandomNumbers) {
    // left is b's health after two blows, of which a plain one takes 100 and a critical one 150.
    struct Case {
        int evasion, critical;
        std::int64_t left;
        std::string why;
    };
    const std::vector<Case> cases{{0, 0, 800, "neither"},
                                  {322, 0, 1000, "both miss: after a miss there is no second draw"},
                                  {321, 0, 800, "one less isn't enough"},
                                  {0, 77, 750, "the first is critical"},
                                  {0, 76, 800, "one less isn't enough"}};
    // A blow draws first for evasion and then for a critical hit, and either happens if the draw
    // is below the number. Evasion 322 beats 321, and as a miss skips the second draw, the next
    // blow draws 76 and misses too. Critical 77 beats the second draw, 76, while the fourth, 945,
    // makes the other blow plain: 1000 - 150 - 100 = 750.
    for (const Case& each : cases) {
        BattleField field;
        field.Hero("a", {.Numbers = {{AttrKeyDefine::CR, each.critical}}});
        field.Enemy("b", {.Numbers = {{AttrKeyDefine::EV, each.evasion}}});
        for (int blow = 0; blow < 2; ++blow) field.Use("a", BattleField::Blow, {"b"});
        field.Play();
        EXPECT_EQ(field.Hp("b"), each.left) << each.why;
    }
}

TEST(BattleHits, DamageDependsOnDefenceAndElements) {
    const BattleField::Rows elements{{"skill_frame_proto", "Id  dmg_eletype  buff_id\n1_5  3  -1\n"},
                                     {"ele_damage_proto", "Id  fix_params\n3  4:1200\n"}};
    BattleField field(elements);
    field.Hero("a", {.Hp = 500, .Numbers = {{AttrKeyDefine::AB, 50}, {AttrKeyDefine::HP_SUCK_RATE, 100}}});
    // Armour 300 less the 50 of a leaves 250, which is 25%. The fire damage is then 75 * 0.5 * 1.2
    // = 45, and a ends with 500 + 4 - 11 = 493.
    field.Enemy("b", {.Numbers = {{AttrKeyDefine::AC, 300},
                                  {AttrKeyDefine::ELE, 4},
                                  {230, 500},
                                  {AttrKeyDefine::REF_DMG_RATE, 250}}});
    field.Use("a", BattleField::Blow, {"b"});
    field.Play();
    // 100 damage, minus 25% for the remaining armour: 75. Half of the fire damage, plus 20% against ice: 45.
    EXPECT_EQ(field.Hp("b"), 955);
    // 10% of that heals: 4.5, rounded to even. 25% is reflected: 11.25.
    EXPECT_EQ(field.Hp("a"), 500 + 4 - 11);
    EXPECT_EQ(field["b"].Count.Suffered, 100) << "before armour and elements";
    EXPECT_EQ(field["a"].Count.Dealt, 45);
    EXPECT_EQ(field["a"].Count.Cured, 4);
}

TEST(BattleBoss, LostPartsBreakItAndItRecovers) {
    BattleField field(
        {{"buff_proto",
          "Id  reselect_target  target_type  buff_prob  type  duration  effect_con  add_effect\n"
          "100  0  0  1000  5  9  1  1000\n"
          "401  1  6  1000  1  9  0\n"
          "402  1  6  1000  1  9  0\n"},
         {"battle_effect_proto", "Id  type\n1000  5\n"}});
    field.Hero("a", {.Atk = 300});
    field.Boss("b", {.Hp = 5000, .MaxHp = 5000});
    // One blow on two parts takes 300 from each and 600 from the boss: 5000 - 600 = 4400.
    field.Use("a", BattleField::Blow, {{"b", {1, 2}}});
    field.Play();
    EXPECT_EQ(field.Hp("b"), 4400) << "each part takes the full damage, and the boss the sum";
    EXPECT_EQ(field["b"].Data.GetPartHp(1), 0);
    EXPECT_EQ(field.Get("b", AttrKeyDefine::BREAK), 40) << "only part 1 is weak";

    field.Use("a", BattleField::Curse, {"b"});  // the stun takes 40
    field.Play();
    EXPECT_TRUE(field["b"].Break->IsInBreak() && field.HasBuff("b", 401));
    field.Pass("b");
    // A second stun during the break neither lengthens it nor lowers the value that is refilled
    // afterwards: after the second pass the break is over and the value is 100.
    field.Use("a", BattleField::Curse, {"b"});
    field.Play();
    EXPECT_TRUE(field["b"].Break->IsInBreak()) << "for two of its turns";
    field.Pass("b");
    field.Play();
    EXPECT_FALSE(field["b"].Break->IsInBreak());
    EXPECT_TRUE(field.HasBuff("b", 402));
    EXPECT_EQ(field.Get("b", AttrKeyDefine::BREAK), 100);
}

TEST(BattleBuffs, FollowTheirReplacementRule) {
    struct Case {
        int rule, duration, turnsOfB;
        std::size_t buffs;
        int left;  // of the first buff
    };
    // b gets the buff twice, the second time one turn later.
    for (const Case each :
         {Case{0, 3, 1, 1, 2}, {1, 3, 1, 1, 3}, {2, 3, 1, 1, 2}, {3, 3, 1, 1, 5}, {4, 3, 1, 2, 2}}) {
        BattleField field(
            {{"buff_proto", "Id  buff_prob  type  duration  replace_type\n100  1000  1  " +
                                std::to_string(each.duration) + "  " + std::to_string(each.rule) + "\n"}});
        field.Hero("a");
        field.Enemy("b");
        field.Use("a", BattleField::Curse, {"b"});
        field.Pass("b");
        field.Use("a", BattleField::Curse, {"b"});
        field.Play();
        const auto& buffs = field["b"].Buffs->GetBuffList();
        ASSERT_EQ(buffs.size(), each.buffs) << "rule " << each.rule;
        // The sum is the last of b's rounds that the first buff covers. It is added in round 0 for
        // 3 turns, so unchanged it gives 0 + 3 - 1 = 2, the value under rules 0, 2 and 4. Rule 1
        // starts again in round 1 and gives 3, rule 3 adds another 3 turns and gives 5, and rule 4
        // keeps a second buff beside the first.
        EXPECT_EQ(buffs[0]->AddRoundNum + buffs[0]->Duration - 1, each.left) << "rule " << each.rule;
    }
}

TEST(BattleBuffs, LastForTurnsOfTheirHolder) {
    for (const int duration : {0, 1, 3}) {
        BattleField field({{"buff_proto", "Id  buff_prob  type  duration\n100  1000  1  " +
                                              std::to_string(duration) + "\n"}});
        field.Hero("a");
        field.Enemy("b");
        field.Use("a", BattleField::Curse, {"b"});
        // The pass queued at the end of a step is played in the next one, so b has finished
        // exactly turn turns of its own when the buff is read.
        for (int turn = 0; turn <= duration; ++turn) {
            field.Counter("b", {"a"});  // not a turn of its own
            field.Pass("a");
            field.Play();
            ASSERT_TRUE(field.HasBuff("b", 100)) << "in turn " << turn << " of " << duration;
            const int left = field["b"].Buffs->GetBuffList()[0]->TurnsLeft(turn);
            // For a duration of 3 the turns left are 3, 3, 2 and 1, and the fourth pass removes
            // the buff; with 0, the first pass does.
            EXPECT_EQ(left, turn == 0 ? duration : duration - turn + 1);
            field.Pass("b");
        }
        field.Play();
        EXPECT_FALSE(field.HasBuff("b", 100)) << "after " << duration;
    }
}

TEST(BattleBuffs, SomeUnitsRefuseSomeTypes) {
    // The types from 1 to 5 that each unit accepts.
    const std::map<std::string, std::string> kept{{"hero", "1234"}, {"boss", "1245"}, {"immune", "1"}};
    for (const auto& [who, types] : kept) {
        std::string found;
        for (int type = 1; type <= 5; ++type) {
            BattleField field({{"buff_proto", "Id  buff_prob  type  duration  add_effect\n100  1000  " +
                                                  std::to_string(type) + "  9\n101  1000  1  9  1000\n"},
                               {"battle_effect_proto", "Id  type\n1000  13\n"}});
            field.Hero("a");
            if (who == "boss") field.Boss("b");
            if (who == "hero") field.Enemy("b");
            // Buff 101 brings effect 1000 of type 13, which makes the unit refuse the types from 2
            // to 5.
            if (who == "immune") field.Enemy("b", {.Buffs = {101}});
            field.Use("a", BattleField::Curse, {"b"});
            field.Play();
            if (field.HasBuff("b", 100)) found += std::to_string(type);
        }
        EXPECT_EQ(found, types) << who;
    }
}

// b, a monster of class 2 with half of its health, gets a buff whose effect has a condition. b already has
// buff 101, and another unit of its side has died.
TEST(BattleBuffs, AreAddedIfTheirConditionHolds) {
    // With 500 health, 1(0,500) holds and 1(501,1000) doesn't, so the upper limit is included.
    // 4(7) matches the flag_type of buff 101, and a list such as 5(2,9) needs only one match.
    const std::vector<std::pair<std::string, bool>> conditions{
        {"0(962)", false},      {"0(963)", true},      {"1(0,500)", true},
        {"1(501,1000)", false}, {"2(0)", true},        {"2(1)", false},
        {"3(101)", true},       {"3(102)", false},     {"4(7)", true},
        {"4(8)", false},        {"5(2)", true},        {"5(1)", false},
        {"6(1)", true},         {"6(0)", false},       {"7(1)", false},
        {"3(101)&4(8)", false}, {"3(102)|4(7)", true}, {"3(102)&0(1000)", false},
        {"1(0, 500)", true},    {"5(2,9)", true},      {"3(101)&3(101)|5(2)", false}};
    for (const auto& [condition, holds] : conditions) {
        std::optional<ExpectedLog> isMixed;
        // An & before a | mixes both operators, which is logged and counts as false even though
        // each part holds by itself. The message is expected only then, and has to be announced
        // before the battle is played.
        if (condition.find('&') < condition.find('|') && condition.find('|') != condition.npos)
            isMixed.emplace("can't be read");
        BattleField field({{"buff_proto",
                            "Id  buff_prob  type  flag_type  duration  effect_con  add_effect\n"
                            "100  1000  1  0  9  1  1000\n101  1000  1  7  9  0\n"},
                           {"battle_effect_proto", "Id  type  condition\n1000  16  " + condition + "\n"}});
        field.Hero("a");
        field.Enemy("b", {.Hp = 500, .Buffs = {101}});
        field.Enemy("c", {.Hp = 1, .Pos = 2});
        // c dies first, so b's side has already lost a unit when the curse tests the condition.
        field.Use("a", BattleField::Blow, {"c"});
        field.Use("a", BattleField::Curse, {"b"});
        field.Play();
        EXPECT_EQ(field.HasBuff("b", 100), holds) << condition;
    }
}

// Three enemies: b1 and b2 in front, b3 behind. b2 has the least health, b3 the lowest percentage.
TEST(BattleTargets, EachStrategySelectsItsTargets) {
    struct Case {
        std::string strategy;
        int count;
        std::string found, why;
    };
    const std::vector<Case> cases{
        {"0", 3, "b1 b2 b3", "all, in any order"},
        {"1  1:10", 1, "b3", "the back row first"},
        {"2", 2, "b1 b2", "as they stand"},
        {"3", 1, "b2", "the least health"},
        {"4", 1, "b3", "the lowest percentage"},
        {"5  0:10", 3, "b1 b2", "the front row only"},
        {"5  1:10", 3, "b2 b3", "the element after a removed one stays"},
        {"6  1:1, 2:3, 3:2", 2, "b2 b3", "the positions with the highest weights"},
        {"7", 0, "", "a count of 0"},
    };
    for (const Case& each : cases) {
        // The strategy goes into row 1 and the count into buff 200. Bless is cast on a itself, but
        // the buff selects its own targets among the enemies, so the choice shows in who has the
        // buff.
        BattleField field(
            {{"skill_target_strategy", "Id  type  param\n1  " + each.strategy + "\n"},
             {"buff_proto",
              "Id  reselect_target  target_type  target_strategy  target_count  buff_prob  type  "
              "duration\n200  1  4  1  " +
                  std::to_string(each.count) + "  1000  1  9\n"}});
        field.Hero("a");
        field.Enemy("b1", {.Pos = 1});
        // b2 has 400 of 500, which is 80%. b3 has more health but a lower share of its maximum, so
        // strategies 3 and 4 can't be confused.
        field.Enemy("b2", {.Hp = 400, .MaxHp = 500, .Pos = 2});
        field.Enemy("b3", {.Hp = 450, .Pos = 3});
        field.Use("a", BattleField::Bless, {"a"});
        field.Play();
        std::string found;
        for (const char* sid : {"b1", "b2", "b3"}) {
            if (field.HasBuff(sid, 200)) found += (found.empty() ? "" : " ") + std::string(sid);
        }
        EXPECT_EQ(found, each.found) << "strategy " << each.strategy << ": " << each.why;
    }
}

TEST(BattleMistakes, UnknownIdsAreLoggedAndSkipped) {
    BattleField field({{"buff_proto", "Id  buff_prob  type  duration  add_effect\n100  1000  1  9  77\n"}});
    field.Hero("a", {.Buffs = {12345, 100}, .Passive = {99}});
    field.Enemy("b");
    field.Boss("c", {.Pos = 2});
    field.Hero("nobody");
    // The index follows the order of the calls above: a, b, c, nobody.
    field.Result.mutable_units(3)->set_tid(777);
    field.Use("ghost", BattleField::Blow, {"b"});
    field.Use("a", 55, {"b"});
    field.Use("a", BattleField::Blow, {"ghost"});
    field.Use("a", BattleField::Blow, {"ghost", "b"});
    field.Use("a", BattleField::Blow, {});
    field.Use("a", BattleField::Blow, {{"c", {9, -1, 2}}});
    // The numbers in the messages count the calls of Use from 0. Command 3 drops its unknown
    // target and still hits b; command 5 drops parts 9 and -1 and still hits part 2. The messages
    // have to be expected before Play, which logs them.
    const ExpectedLog expected[]{ExpectedLog("the tables lack unit nobody, tid 777, star 1"),
                                 ExpectedLog("Buff ID not exsit :12345"),
                                 ExpectedLog("BattleEffectID or BattleEffectType not exist!!! 77"),
                                 ExpectedLog("a has skill 99, which doesn't exist"),
                                 ExpectedLog("command 0: there is no unit ghost"),
                                 ExpectedLog("command 1: a can't use skill 55"),
                                 ExpectedLog("there is no target ghost"),
                                 ExpectedLog("command 2: no targets"),
                                 ExpectedLog("command 4: no targets"),
                                 ExpectedLog("command 5: a boss has parts 1 to 7")};
    field.Play();
    // Of the six commands only the one of the unknown unit isn't a turn; the others count, even
    // those without effect.
    EXPECT_EQ(field.Battle->Logic.TurnCount(), 5);
    EXPECT_EQ(field.Hp("b"), 900);
    EXPECT_EQ(field.Hp("c"), 900) << "part 2 is left";
}

TEST(BattleMistakes, ABattleWithoutUnitsEnds) {
    BattleField field;
    // There is nobody to act, so deciding has to end with an empty list.
    field.Decide();
    EXPECT_EQ(field.Result.skill_commands_size(), 0);
}

TEST(BattleMistakes, SkillsWithoutCostDontLoopForever) {
    std::string skills = "Id  cast_id  type  cost_ct  target_type\n";
    // cost_ct is 0, so acting uses up no action time and the battle could go on without end.
    // Deciding stops at 2000 commands and gives the victory to faction 1, the enemies' side.
    for (int id = 1; id <= 5; ++id) skills += std::to_string(id) + "  3  1  0  6\n";
    BattleField field({{"skill_proto", skills}});
    field.Hero("a");
    field.Enemy("b");
    field.Decide();
    EXPECT_EQ(field.Result.skill_commands_size(), 2000);
    EXPECT_EQ(field.Result.win_faction(), 1);
}
