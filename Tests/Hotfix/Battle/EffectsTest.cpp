/*
 * Checks the effects of buffs in short fights between named units, on tables written as text in
 * the tests. The shared helpers supply a table in which buff 100 carries effect 1000, and the
 * caller chooses the kind and values of that effect; tests that need other columns or rows bring
 * their own. A test builds the field from its tables, places the units, queues their moves if
 * there are any, and calls Play. Health, attack and buffs are read only after that.
 */
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Tests/Support/BattleField.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;

namespace {

// Two spaces separate the columns, while the numbers within a cell are separated by a comma and
// one space. Additional rows in `more` follow row 103 and need the same order of columns. Row 103
// ends before add_effect, so that buff is only something to be dispelled.
std::string Buffs(const std::string& more = "") {
    return "Id  reselect_target  target_type  target_strategy  target_count  buff_prob  type  duration  "
           "replace_type  "
           "add_effect\n"
           "100  0  0  0  0  1000  1  9  4  1000\n"  // the buff under test
           "101  1  6  0  0  1000  1  9  4  1010\n"  // 10 more attack for its caster
           "102  0  0  0  0  1000  1  9  4  1010\n"  // 10 more attack for its target
           "103  0  0  0  0  1000  2  9  4\n" +
           more;
}

// Puts the kind and its values into row 1000, so kind 2 with "500" becomes the row "1000  2  500".
// Row 1010 stays the same for all callers, because buffs 101 and 102 use it to give 10 attack.
BattleField::Rows WithEffect(int kind, const std::string& values) {
    return {{"buff_proto", Buffs()},
            {"battle_effect_proto", "Id  type  values\n1000  " + std::to_string(kind) + "  " + values +
                                        "\n1010  1  0, 20, 10, 10\n"}};
}

}  // namespace

// a casts the buff on b, b attacks a, and a attacks b. Without an effect, a has 900 health left and b 899.
TEST(BattleEffects, EachKindHasItsEffect) {
    // Both units begin with 1000 health and 100 attack. The curse itself costs 1 health and a blow
    // costs the striker's attack, which explains the 900 and 899 of a fight without an effect.
    struct Case {
        int kind;
        std::string values;
        std::int64_t hpOfA, hpOfB, attackOfA, attackOfB;
        std::string why;
    };
    // The values are mostly thousandths followed by fixed amounts. Kind 6 takes 200 thousandths of
    // a's 100 attack plus 30, which is 50, so b falls from 899 to 849. Order matters as well: with
    // kind 7 the curse has raised b's attack to 110 before it strikes, which leaves a with 890,
    // and a's blow then raises it to 120.
    const std::vector<Case> cases{
        {1, "0, 40, 500, 0", 900, 949, 100, 100, "half of the blow is held off"},
        {1, "1, 20, 50, 0", 800, 899, 100, 200, "stronger at once and at its turn"},
        {2, "500", 900, 899, 100, 100, "nothing was to be healed yet"},
        {3, "500", 900, 899, 100, 100, "that was no counter"},
        {4, "250", 900, 873, 100, 100, "1 for the curse, 25 for the blow"},
        {6, "200, 30, 0", 900, 849, 100, 100, "30 and a fifth of a's attack, once"},
        {7, "20, 10, 0", 890, 899, 100, 120, "each wound makes it angrier"},
        {8, "500, 10", 900, 959, 100, 100, "60 of both wounds"},
        {10, "101", 900, 879, 120, 100, "a gains at once and at b's turn"},
        {11, "101", 900, 899, 100, 110, "after its blow"},
        {12, "400", 900, 900, 100, 100, "heals the wound of the curse"},
        {13, "", 900, 1000, 100, 100, "nothing hurts it"},
        {14, "0, 20, 10, 100, 500", 920, 889, 110, 80, "loses 20, of which a gets half"},
        {15, "101", 890, 899, 100, 120, "at once, and after its turn"},
        {16, "", 900, 899, 100, 100, "only bars ultimates"},
        {19, "500", 900, 849, 100, 100, "half a blow more from a"},
        {20, "102", 900, 889, 120, 100, "whoever strikes it grows stronger"},
        {21, "101", 900, 899, 100, 100, "it lives"},
        {22, "200, 30, 0", 900, 849, 100, 100, "at once"},
        {23, "101", 890, 899, 100, 120, "each wound brings a buff that looks for its own target"},
        {24, "101", 890, 899, 100, 120, "each change of health, too"},
    };
    for (const Case& each : cases) {
        BattleField field(WithEffect(each.kind, each.values));
        field.Hero("a");
        field.Enemy("b");
        // The curse goes first, so that the buff is already on b when the two exchange blows.
        field.Use("a", BattleField::Curse, {"b"});
        field.Use("b", BattleField::Blow, {"a"});
        field.Use("a", BattleField::Blow, {"b"});
        field.Play();
        SCOPED_TRACE("kind " + std::to_string(each.kind) + ": " + each.why);
        EXPECT_EQ(field.Hp("a"), each.hpOfA);
        EXPECT_EQ(field.Hp("b"), each.hpOfB);
        EXPECT_EQ(field.Atk("a"), each.attackOfA);
        EXPECT_EQ(field.Atk("b"), each.attackOfB);
    }
}

TEST(BattleEffects, ControlBlocksActions) {
    // True means that the effect forbids the action. Kind 16 forbids only ultimates, kind 5 normal
    // skills as well, and kind 17 also keeps passives from triggering.
    struct Case {
        int kind;
        bool normal, ultimate, passives;
    };
    for (const Case each :
         {Case{5, true, true, false}, Case{16, false, true, false}, Case{17, true, true, true}}) {
        BattleField field(WithEffect(each.kind, ""));
        field.Hero("a");
        // The buff is there from the start, so nobody has to act before the limits can be asked
        // for.
        field.Enemy("b", {.Buffs = {100}});
        field.Play();
        const auto& effects = *field["b"].Effects;
        EXPECT_EQ(effects.HasActionLimtiEffect(BattleActionDefine::USE_NORMAL_SKILL), each.normal)
            << each.kind;
        EXPECT_EQ(effects.HasActionLimtiEffect(BattleActionDefine::USE_ULTI_SKILL), each.ultimate)
            << each.kind;
        EXPECT_EQ(effects.HasActionLimtiEffect(BattleActionDefine::PASSIVE_TRIGGER_EFFECT), each.passives)
            << each.kind;
    }
}

TEST(BattleEffects, CounterattacksAreScaled) {
    BattleField field(WithEffect(3, "500"));
    field.Hero("a");
    field.Enemy("b", {.Buffs = {100}});
    field.Use("a", BattleField::Blow, {"b"});
    field.Counter("b", {"a"});
    field.Use("b", BattleField::Blow, {"a"});
    field.Play();
    // The 500 are thousandths and apply to the counter only: it takes 50 of b's 100 attack, while
    // the blow in b's own turn takes the full 100.
    EXPECT_EQ(field.Hp("a"), 1000 - 50 - 100);
}

TEST(BattleEffects, DispelRemovesAllBuffsOfAType) {
    BattleField field(WithEffect(18, "2"));
    field.Hero("a");
    // Type 2 is dispelled, which is that of buff 103. It is there twice with a buff of type 1 in
    // between, so the removal has to go on after its first match and past a buff that stays. Buff
    // 100, which brings the dispel, is of type 1 and stays too.
    field.Enemy("b", {.Buffs = {103, 102, 103}});
    field.Use("a", BattleField::Curse, {"b"});
    field.Play();
    EXPECT_FALSE(field.HasBuff("b", 103));
    EXPECT_TRUE(field.HasBuff("b", 102) && field.HasBuff("b", 100));
}

// b is taunted by a1, which is the second in its row. b's buff then damages one enemy.
TEST(BattleEffects, TauntedUnitsAttackTheTaunter) {
    // If the taunt isn't the last effect, effect 1020 of kind 16 follows it in the same buff. The
    // taunt is then still on b but no longer decides, and the 30 damage goes to a2.
    for (const bool isLast : {true, false}) {
        BattleField field(
            {{"buff_proto",
              "Id  reselect_target  target_type  target_strategy  target_count  buff_prob  type  "
              "duration  add_effect\n"
              "100  0  0  0  0  1000  1  9  " +
                  std::string(isLast ? "1000" : "1000, 1020") +
                  "\n"
                  "200  1  0  1  1  1000  1  0  1010\n"},
             {"battle_effect_proto", "Id  type  values\n1000  9\n1010  22  0, 30, 0\n1020  16\n"}});
        // The taunter stands second, because an ordinary choice of one enemy falls on a2. Damage
        // to a1 can therefore only come from the taunt.
        field.Hero("a1", {.Pos = 2});
        field.Hero("a2", {.Pos = 1});
        field.Enemy("b");
        field.Use("a1", BattleField::Curse, {"b"});
        field.Use("b", BattleField::Bless, {"b"});
        field.Play();
        EXPECT_EQ(field.Hp("a1"), isLast ? 970 : 1000) << "only the last effect on the unit decides";
        EXPECT_EQ(field.Hp("a2"), isLast ? 1000 : 970);
    }
}

// An immune unit creates a record that passes through its effects again; here there are two immunities.
TEST(BattleEffects, ImmunitiesDontTriggerEachOtherForever) {
    struct Case {
        std::string condition;
        std::int64_t hp;
        std::string why;
    };
    // With "6(2)" each immunity works twice, and the two use each other up during the curse, so 1
    // + 100 + 100 health is lost and 799 are left. With "1(0,900)" the unit has to be at 900
    // thousandths of its health or less: the curse and the first blow bring it to 899, and the
    // second blow does nothing.
    const std::vector<Case> cases{{"", 1000, "always"},
                                  {"0(1000)", 1000, "always, though by chance"},
                                  {"6(2)", 799, "both times are spent before the curse wounds"},
                                  {"1(0,900)", 899, "from the second blow on"}};
    for (const Case& each : cases) {
        // Naming effect 1000 twice gives the unit two equal immunities from one buff.
        BattleField field(
            {{"buff_proto", "Id  buff_prob  type  duration  add_effect\n100  1000  1  9  1000, 1000\n"},
             {"battle_effect_proto", "Id  type  condition\n1000  13  " + each.condition + "\n"}});
        field.Hero("a");
        field.Enemy("b");
        field.Use("a", BattleField::Curse, {"b"});
        field.Use("a", BattleField::Blow, {"b"});
        field.Use("a", BattleField::Blow, {"b"});
        field.Play();
        EXPECT_EQ(field.Hp("b"), each.hp) << each.condition << ": " << each.why;
    }
}

// Due to an error in the table, buff 100 adds itself again and again. Immunities only accumulate, and each
// one reports the others' records.
TEST(BattleEffects, BuffsThatAddEachOtherAreLimited) {
    // Except for 13, the immunity, these are kinds whose value is a buff to add. Here that is buff
    // 100 itself.
    for (const int kind : {10, 11, 13, 15, 20, 23, 24}) {
        std::optional<ExpectedLog> expected;
        // Immunities add no buffs, so for kind 13 no message is expected.
        if (kind != 13) expected.emplace("too many");
        BattleField field({{"buff_proto",
                            "Id  target_type  buff_prob  type  duration  replace_type  add_effect\n"
                            "100  6  1000  1  99  4  1000\n"},
                           {"battle_effect_proto", "Id  type  values\n1000  " + std::to_string(kind) +
                                                       (kind == 13 ? "\n" : "  100\n")}});
        field.Hero("a");
        field.Enemy("b");
        // The curses put the buff on a, and the blows set off the kinds that wait until their
        // holder is struck or wounded. The duration of 99 outlasts all fifteen turns, so the buffs
        // pile up.
        for (int turn = 0; turn < 15; ++turn) {
            field.Use("a", BattleField::Curse, {"a"});
            field.Use("b", BattleField::Blow, {"a"});
        }
        field.Play();
        // The curses alone bring no more than 15 buffs. The bound leaves room for those added
        // before the limit takes hold, but not for endless growth.
        EXPECT_LT(field["a"].Buffs->GetBuffList().size(), 300u) << "kind " << kind;
        if (expected)
            EXPECT_LE(expected->Count(), 2) << "once for the loop, once for the unit; kind " << kind;
    }
}
