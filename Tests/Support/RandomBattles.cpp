/*
 * Makes battles from a number, with small tables of its own, so that a failing battle can be
 * repeated by its number. Units draws the two sides, Decided lets the practice referee complete
 * the battle, and Shuffled then disturbs some of the resulting commands. All draws come from Dice
 * in a fixed order. Adding, removing or moving a draw therefore changes the battles behind the
 * numbers.
 */
#include "Tests/Support/RandomBattles.h"

#include "Practice/Servers/Referee.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Each table is a text with a line of column names, then a line for each row, with two spaces
// between columns and commas inside lists. Ids must agree across tables. Skill 1, for example, has
// cast 1 with the key frames 5 and 12, so skill_frame_proto needs the rows 1_5 and 1_12. Its buffs
// 205 and 206 need rows in buff_proto, and their effects 50 and 60 need rows in
// battle_effect_proto. AddUnit relies on these ids too. Neighbouring literals are joined, so a row
// ends only at its line break.
const std::map<std::string, std::string> sources{
    {"const_params",
     "Id  values\n"
     "1  300\n2  50\n11  1\n19  50\n20  60\n39  0, 800\n40  0, 1000\n41  0, 500\n60  40\n61  25\n62  50\n"},
    {"role_model", "Id  model\n1_1  1\n2_1  1\n3_1  1\n"},
    {"role_model_res", "Id  c_model\n1  hero\n"},
    {"role_proto", "Id  role_class\n1  1\n2  2\n3  3\n"},
    {"monster_model_proto", "Id  model\n1  boss\n"},
    {"monster_case", "Id  mould\n1  1\n2  2\n9  9\n"},
    {"monster_res_template",
     "Id  class_id  type  c_model  part_hp  weakness  break_value  break_recovery  break_buff  "
     "recovery_buff\n"
     "1  2  0  1  1:0:0\n2  3  0  1  1:0:0\n"
     "9  6  1  1  1:200:0, 2:100:0, 3:100:0, 4:100:1, 5:100:1, 6:300:0, 7:100:1  1:40, 2:30, 4:30, 7:60  100 "
     " 2  "
     "251, 252  253\n"},
    {"ele_damage_proto",
     "Id  fix_params\n1  2:1200, 4:850\n2  3:1200, 1:850\n3  4:1250, 2:900\n4  1:1150, 3:875\n"},
    {"skill_proto",
     "Id  cast_id  type  init_cd  cd  cost_ct  cost_anger  gain_anger  target_type  target_strategy  "
     "target_count  "
     "dmg_rate_list  buff_list  passive_buffs\n"
     "1  1  1  0  0  700  0  200  0  1  1  400, 650  205, 206\n"
     "2  2  1  0  0  650  0  220  0  5  1  900  210\n"
     "3  3  2  1  2  800  0  250  4  3  3  500, 450  207, 208, 214\n"
     "4  4  2  0  2  750  0  200  5  4  2  0  201, 202, 203, 209, 211, 212\n"
     "5  5  2  1  3  850  0  200  4  6  2  350  218, 219, 222, 217\n"
     "6  6  5  0  0  1000  1000  0  2  2  6  300, 350, 900  213, 215, 220, 223\n"
     "7  7  2  0  1  500  0  150  0  1  1  1100  204, 216, 224\n"
     "8  4  2  2  3  700  0  200  3  1  6  0  225, 226, 210, 204, 221, 201\n"
     "11  0  4  0  0  0  0  0  0  0  0  0  0  220, 223\n"
     "12  0  4  0  0  0  0  0  0  0  0  0  0  213\n"
     "13  0  4  0  0  0  0  0  0  0  0  0  0  211, 215, 204\n"
     "14  0  4  0  0  0  0  0  0  0  0  0  0  224, 203\n"},
    {"skill_cast_proto",
     "Id  need_move  attack_range  action_name  key_frame  total_frame  c_feature\n"
     "1  1  2  attack  5, 12  30  0\n2  0  0  attack  6  25  0\n3  0  0  shots  4, 14  28  0\n"
     "4  0  0  song  0, 8  20  0\n5  0  0  storm  5, 10, 11  26  2\n6  1  2  wrath  0, 10, 20, 30  45  1\n"
     "7  1  1  quick  0  0  0\n"},
    {"skill_frame_proto",
     "Id  type  vitro_type  vitro_id  dmg_rate_index  dmg_eletype  featureList  buff_id\n"
     "1_5  0  0  0  0  0  0  -1\n1_12  0  0  0  1  0  0  0, 1\n2_6  0  1  1  0  0  0  0\n"
     "3_4  0  2  2  0  4  0  0\n3_14  0  0  0  1  0  3  1, 2\n4_0  1  0  0  0  0  0  0, 1, 2\n"
     "4_8  1  0  0  0  0  0  3, 4, 5\n5_5  0  0  0  0  3  0  0\n5_10  0  2  3  0  1  0  1\n5_11  0  0  0  0  "
     "2  4  2, 3\n"
     "6_0  1  0  0  0  0  0  0\n6_10  0  0  0  0  1  2  1\n6_20  0  1  4  1  0  0  2\n6_30  0  0  0  2  4  3 "
     " 3\n"
     "7_0  0  0  0  0  0  0  0, -1, 1, 2\n"},
    {"vitro_proto",
     "Id  type  fly_time  affect_time  affect_interval  affect_times\n"
     "1  1  10  10  0  1\n2  1  25  25  0  1\n3  2  0  4  3  3\n4  1  60  60  2  1\n"},
    {"battle_feature_proto",
     "Id  type  duration  int_paramsList\n1  1  700  1000\n2  2  400  300\n3  3  200  500\n4  2  1500  "
     "500\n"},
    {"skill_target_strategy",
     "Id  type  param\n1  0\n2  1  0:60, 1:40\n3  5  0:30, 1:70\n4  3\n5  4\n6  6  1:10, 3:30, 5:20\n7  7\n"},
    {"buff_proto",
     "Id  reselect_target  target_type  target_strategy  target_count  buff_prob  type  flag_type  duration  "
     "replace_type  effect_con  add_effect\n"
     "201  1  5  1  2  1000  1  0  2  1  0  10\n202  1  6  0  1  1000  1  0  3  0  0  11\n"
     "203  1  1  4  1  1000  1  0  0  4  0  20\n204  1  3  2  6  1000  1  0  2  2  0  30, 70\n"
     "205  0  0  0  0  600  3  3  1  1  0  50\n206  0  0  0  0  700  2  7  2  4  0  60\n"
     "207  0  0  0  0  800  5  3  1  0  1  50, 51\n208  0  0  0  0  700  4  0  1  1  0  90\n"
     "209  1  5  2  2  1000  1  0  2  1  0  80\n210  0  0  0  0  500  2  7  3  3  0  61\n"
     "211  1  1  5  1  1000  1  0  2  1  0  100\n212  1  3  7  3  1000  1  0  3  2  0  120\n"
     "213  1  1  1  1  1000  1  0  2  1  0  130\n214  0  0  0  0  800  4  0  2  0  0  140, 141\n"
     "215  1  5  6  2  1000  1  0  3  1  0  110, 150\n216  0  0  0  0  350  4  3  1  1  1  170\n"
     "217  0  0  0  0  700  4  3  1  1  1  160\n218  0  0  0  0  1000  4  0  2  0  0  190\n"
     "219  0  0  0  0  900  2  0  0  4  0  220\n220  1  6  0  1  1000  1  0  3  1  0  200, 40\n"
     "221  1  1  4  1  1000  1  0  0  4  0  180\n222  1  0  3  1  800  2  0  1  4  0  60\n"
     "223  1  6  0  1  1000  1  0  3  0  0  240\n224  1  6  0  1  1000  1  0  4  0  0  230, 210\n"
     "225  1  5  1  1  600  1  0  1  1  0  131\n226  1  1  1  1  1000  1  0  1  1  0  132\n"
     "251  1  6  0  0  1000  4  9  9  0  0  12\n252  1  2  2  3  1000  1  0  1  1  0  10\n"
     "253  1  6  0  0  1000  1  0  2  1  0  11, 180\n"},
    {"battle_effect_proto",
     "Id  type  values  condition\n"
     "10  1  0, 20, 60, 30\n11  1  1, 20, 15, 5\n12  1  0, 30, 40, -50, 40, 100, -100\n"
     "20  2  300\n30  3  500\n40  4  100  0(500)\n50  5  0\n51  5  0  0(700)\n"
     "60  6  200, 30, 3\n61  6  100, 0, 0  1(0,900)\n70  7  60, 20, 10  6(3)\n80  8  600, 50\n"
     "90  9  0\n100  10  201, 222\n110  11  222  0(600)&1(0,1000)\n120  12  250\n"
     "130  13  0  6(2)\n131  13  0\n132  13  0  0(300)\n140  14  0, 20, 10, 100, 500\n"
     "141  14  1, 5003, 50, 0, 1000  4(7)\n150  15  209  2(0)|0(400)\n160  16  0\n170  17  0\n"
     "180  18  2\n190  19  500\n200  20  206  0(500)\n210  21  201\n220  22  300, 20, 2\n"
     "230  23  222, 210  5(3)|0(500)\n240  24  202  3(220)|0(300)\n"},
};

// A random number generator with the same results on every platform.
class Dice {
public:
    // Unsigned arithmetic wraps around, so negative seeds work too. The + 1 gives seed 0 the state
    // 1; a state of 0 would stay 0 in the shifts of Below.
    explicit Dice(int seed) : state(static_cast<std::uint64_t>(seed) * 0x9E3779B97F4A7C15u + 1) {}
    // Returns 0 to n - 1, for a positive n. Each call moves the state on, even if the caller
    // ignores the result.
    int Below(int n) {
        state ^= state << 13;
        state ^= state >> 7;
        state ^= state << 17;
        return static_cast<int>(state % static_cast<std::uint64_t>(n));
    }
    // Includes both ends: Between(2, 6) is 2 + Below(5), which gives 2 to 6.
    int Between(int from, int to) { return from + Below(to - from + 1); }

private:
    std::uint64_t state;
};

// Adds one unit with random values. Its ids for heroes, monsters, skills and buffs must have rows
// in the tables above.
void AddUnit(battle_result& battle, Dice& dice, int faction, int pos, bool isBoss) {
    battle_unit_info& unit = *battle.add_units();
    // Unique within a battle, as positions count up from 1 on each side: "a1", "a2", "b1".
    unit.set_sid((faction == 0 ? "a" : "b") + std::to_string(pos));
    // Heroes are rows 1 to 3 of role_proto, monsters rows 1 and 2 of monster_case, and the boss is
    // its row 9.
    unit.set_tid(isBoss ? 9 : faction == 0 ? dice.Between(1, 3) : dice.Between(1, 2));
    unit.set_faction(faction);
    unit.set_type(isBoss ? 1 : 0);
    unit.set_pos(pos);
    const auto add = [&](int key, std::int64_t value) {
        auto& entry = *unit.add_props();
        entry.set_k(key);
        entry.set_v(value);
    };
    const int health = dice.Between(900, 2500) * (isBoss ? 5 : 1);
    unit.set_unit_max_hp(health);
    // Takes off nothing, one fifth or two fifths: a maximum of 1000 starts with 1000, 800 or 600.
    // The multiplication comes first, as Below(3) / 5 would be 0 in whole numbers.
    unit.set_unit_init_hp(health - dice.Below(3) * health / 5);
    for (const int key : {12, 22, 32, 110, 120, 150, 210, 220, 230, 240, 250, 260}) add(key, 1000);
    add(3, 1);
    add(10, health);
    add(20, dice.Between(80, 300));
    add(30, dice.Between(80, 160));
    for (const int key : {40, 50, 60, 70, 80, 90}) add(key, dice.Between(0, 250));
    add(100, 1500);
    // About a third of the units get this value, a quarter the next one and half the one after it.
    add(130, dice.Below(3) == 0 ? 120 : 0);
    add(140, dice.Below(4) == 0 ? 90 : 0);
    add(170, dice.Below(2) * 600);
    add(300, dice.Between(1, 4));
    // Every unit gets skill 1 or 2, whose rows have no cooldown; the others are optional.
    unit.add_skills(dice.Between(1, 2));
    for (const int skill : {3, 4, 5, 6, 7, 8}) {
        if (dice.Below(2) == 0) unit.add_skills(skill);
    }
    for (const int skill : {11, 12, 13, 14}) {
        // The rows of these skills have cast_id 0. Each is added for about one unit in five.
        if (dice.Below(5) == 0) unit.add_skills(skill);
    }
    // Up to two buffs, possibly the same one twice. Buffs 251 to 253 are left out, as they belong
    // to the boss's row.
    for (int left = dice.Below(3); left > 0; --left) unit.add_buffs(dice.Between(201, 226));
    // Seven parts, to match the seven entries of part_hp in row 9 of monster_res_template.
    for (int part = 1; isBoss && part <= 7; ++part) {
        boss_part_hp& each = *unit.add_boss_part_hps();
        each.set_part(part);
        each.set_max_hp(health / 8);
        // Parts start full even if the boss itself starts with less.
        each.set_init_hp(health / 8);
    }
}

}  // namespace

RandomBattles::RandomBattles() : tables(TestTables(sources)) {}

// Returns a battle before any decision: two sides and a seed, but no commands yet.
battle_result RandomBattles::Units(int number) const {
    Dice dice(number);
    battle_result battle;
    battle.set_id(number);
    // The upper end still fits into 32 bits with a sign, also as the count that Between passes on.
    battle.set_rd_seed(dice.Between(1, 2'000'000'000));
    for (int pos = 1, last = dice.Between(2, 6); pos <= last; ++pos) AddUnit(battle, dice, 0, pos, false);
    // About a third of the battles have a single boss on the other side; the rest have one to six
    // monsters.
    const bool isBoss = dice.Below(3) == 0;
    battle.set_battle_type(isBoss ? 1 : 2);
    for (int pos = 1, last = isBoss ? 1 : dice.Between(1, 6); pos <= last; ++pos)
        AddUnit(battle, dice, 1, pos, isBoss);
    return battle;
}

battle_result RandomBattles::Decided(int number) {
    battle_result battle = Units(number);
    Practice::Decide(tables, battle);
    return battle;
}

// Starts from a decided battle and changes about three in eight of its commands, each in one way
// at most. The units and the seed stay as they were.
battle_result RandomBattles::Shuffled(int number) {
    battle_result battle = Decided(number);
    // The negative seed gives other draws than those that made the units, except for number 0.
    Dice dice(-number);
    const int count = battle.skill_commands_size();
    for (skill_command& command : *battle.mutable_skill_commands()) {
        const int what = dice.Below(8);
        if (what == 0) command.set_is_add(1);
        if (what == 1) command.set_skill_id(0);
        // Drawn for every command, needed or not, so each command uses two draws. The chosen
        // command may be one already changed, or this one, whose targets then stay the same.
        const auto& others = battle.skill_commands(dice.Below(count)).targets();
        if (what == 2 && !others.empty()) *command.mutable_targets() = others;
    }
    return battle;
}
