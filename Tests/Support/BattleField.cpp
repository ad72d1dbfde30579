/*
 * Composes the message that a server would send for a battle, and plays it with the real battle
 * code. The constructor prepares the tables; units and turns are then appended to `Result`, either
 * turn by turn or by the practice server. `Play` builds the battle from all this and runs it to
 * its end. The readers look into that finished battle, so they need `Play` first, and units and
 * turns must be added before it.
 */
#include "Tests/Support/BattleField.h"

#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Practice/Servers/Referee.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// A frame's Id joins the cast_id and the key frame: skill 5 has key frames 5 and 8, hence 5_5 and
// 5_8. The vitro rows give the flight. Shot starts at frame 5 and flies for 20, so it hits at 25,
// long after its total of 10. Volley's first half starts at 5 and lands at 15, after the second
// half, which hits at 8. Change these numbers only together with the descriptions of the skills in
// the header.
const BattleField::Rows common{
    {"const_params",
     "Id  values\n"
     "1  300\n2  50\n11  1\n19  0\n20  50\n39  0, 800\n40  -1, 1000\n41  -1, 500\n60  40\n61  25\n62  50\n"},
    {"skill_proto",
     "Id  cast_id  type  cost_ct  gain_anger  target_type  dmg_rate_list  buff_list  passive_buffs\n"
     "1  1  1  700  200  0  1000  100  0\n"
     "2  2  2  700  200  0  0  100  0\n"
     "3  3  2  700  200  0  0  200  0\n"
     "4  4  2  700  200  0  1000  100  0\n"
     "5  5  2  700  200  0  500  100  0\n"
     "6  0  4  0  0  0  0  0  300\n"},
    {"skill_cast_proto",
     "Id  action_name  key_frame  total_frame\n"
     "1  attack  5  10\n2  attack  5  10\n3  attack  5  10\n4  attack  5  10\n5  attack  5, 8  10\n"},
    {"skill_frame_proto",
     "Id  type  vitro_type  vitro_id  buff_id\n"
     "1_5  0  0  0  -1\n2_5  0  0  0  0\n3_5  1  0  0  0\n4_5  0  1  1  -1\n5_5  0  1  2  -1\n5_8  0  0  0  "
     "-1\n"},
    {"vitro_proto", "Id  type  affect_time  affect_times\n1  1  20  1\n2  1  10  1\n"},
    {"skill_target_strategy", "Id  type  param\n1  2\n"},
    {"role_model", "Id  model\n1_1  1\n"},
    {"role_model_res", "Id  c_model\n1  hero\n"},
    {"role_proto", "Id  role_class\n1  1\n"},
    {"monster_model_proto", "Id  model\n1  boss\n"},
    {"monster_case", "Id  mould\n8  8\n9  9\n"},
    {"monster_res_template",
     "Id  class_id  type  c_model  part_hp  weakness  break_value  break_recovery  break_buff  "
     "recovery_buff\n"
     "8  2  0  1  1:0:0\n"
     "9  6  1  1  1:300:0, 2:300:0, 4:300:1  1:60  100  2  401  402\n"},
};

}  // namespace

BattleField::BattleField(const Rows& rows)
    : tables(TestTables([&] {
          Rows all = common;
          // This replaces the whole text of a table, it doesn't merge rows. A test that passes its
          // own "skill_proto" must repeat the common skills that it still uses.
          for (const auto& [table, text] : rows) all[table] = text;
          return all;
      }())) {
    // The seed is fixed, so that a test which does want randomness starts from the same one in
    // each run.
    Result.set_rd_seed(1);
    Result.set_win_faction(1);
}

BattleField::~BattleField() = default;

// Adds what heroes and enemies have in common. The result refers to the entry within `Result`, so
// the callers complete it in place with the table id and the faction.
battle_unit_info& BattleField::Add(const std::string& sid, const Unit& unit) {
    battle_unit_info& info = *Result.add_units();
    info.set_sid(sid);
    info.set_pos(unit.Pos);
    info.set_unit_init_hp(unit.Hp);
    std::map<int, std::int64_t> numbers{{AttrKeyDefine::STAR, 1},
                                        {AttrKeyDefine::MAX_HP, unit.MaxHp},
                                        {AttrKeyDefine::ATK, unit.Atk},
                                        {AttrKeyDefine::SPEED, unit.Speed},
                                        {12, 1000},
                                        {22, 1000},
                                        {32, 1000},
                                        {AttrKeyDefine::CD, 1},
                                        {AttrKeyDefine::HIT, 1},
                                        {AttrKeyDefine::CRT_DMG_RATE, 1500},
                                        {AttrKeyDefine::HEAL_RATE, 1000},
                                        {AttrKeyDefine::BE_HEAL_RATE, 1000},
                                        {AttrKeyDefine::ANGER_MAX, 1000}};
    // The test's numbers come last and win over the defaults: {CRT_DMG_RATE, 2000} replaces the
    // 1500 above. As this is a map, each key is sent once.
    for (const auto& [key, value] : unit.Numbers) numbers[key] = value;
    for (const auto& [key, value] : numbers) {
        auto& entry = *info.add_props();
        entry.set_k(key);
        entry.set_v(value);
    }
    // Blessing isn't among these. A unit has it only if the test lists it in `Passive`.
    for (const int skill : {Blow, Curse, Bless, Shot, Volley}) info.add_skills(skill);
    for (const int skill : unit.Passive) info.add_skills(skill);
    for (const int buff : unit.Buffs) info.add_buffs(buff);
    return info;
}

void BattleField::Hero(const std::string& sid, const Unit& unit) { Add(sid, unit).set_tid(1); }

void BattleField::Enemy(const std::string& sid, const Unit& unit) {
    battle_unit_info& info = Add(sid, unit);
    info.set_tid(8);
    info.set_faction(1);
}

// The parts and their 300 health repeat the part_hp column of row 9 in monster_res_template; keep
// both the same. The health of the boss itself still comes from `unit`.
void BattleField::Boss(const std::string& sid, const Unit& unit) {
    battle_unit_info& info = Add(sid, unit);
    info.set_tid(9);
    info.set_faction(1);
    info.set_type(1);
    for (const int part : {1, 2, 4}) {
        boss_part_hp& each = *info.add_boss_part_hps();
        each.set_part(part);
        each.set_max_hp(300);
        each.set_init_hp(300);
    }
}

void BattleField::Use(const std::string& caster, int skill, const std::vector<Target>& targets) {
    skill_command& command = *Result.add_skill_commands();
    command.set_caster_sid(caster);
    command.set_skill_id(skill);
    command.set_skill_level(1);
    for (const Target& target : targets) {
        skill_target& hit = *command.add_targets();
        hit.set_sid(target.Sid);
        hit.mutable_parts()->Assign(target.Parts.begin(), target.Parts.end());
    }
}

// `Use` appends its command at the end, so the last one is the blow that gets marked here.
void BattleField::Counter(const std::string& caster, const std::vector<Target>& targets) {
    Use(caster, Blow, targets);
    Result.mutable_skill_commands(Result.skill_commands_size() - 1)->set_is_add(1);
}

// The command names a caster but no skill and no targets; the skill id keeps its default, 0.
void BattleField::Pass(const std::string& caster) { Result.add_skill_commands()->set_caster_sid(caster); }

void BattleField::Decide() { Practice::Decide(tables, Result); }

void BattleField::Play() {
    Battle = std::make_unique<Hotfix::Battle>(tables, Result, stage, watcher);
    // The commander is handed over before `Start`, so a test must set the field before it calls
    // `Play`.
    Battle->Logic.Commander = Commander;
    Battle->Start();
    while (!Battle->IsOver()) Battle->Frame();
}

const Creature& BattleField::operator[](const std::string& sid) const {
    const Creature* unit = Battle->Logic.GetCreature(sid);
    // Throwing ends the test with the name of the unit, where a null pointer would crash it. The
    // other readers come through here too.
    if (!unit) throw std::out_of_range("there is no unit " + sid);
    return *unit;
}

std::int64_t BattleField::Get(const std::string& sid, int key) const {
    return (*this)[sid].Data.GetByKey(key);
}
bool BattleField::HasBuff(const std::string& sid, int buff) const {
    return (*this)[sid].Buffs->HasBuff(buff);
}
