/*
 * Builds, decides and settles battles for the features that call Fight. BattleBuilder turns a team
 * and a level into a list of units, heroes first and enemies after them, and Apply adjusts it to
 * an earlier state. Decide then works on that list, and Fight reads the outcome from it: remaining
 * health, broken parts and the winner. The result is pushed whether the battle is won or lost, but
 * rewards and deeds follow only a victory.
 */
#include "Practice/Servers/Rules/BattleRules.h"

#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Practice/Servers/Referee.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct Battles {
    // Numbers the player's battles from 1. It gives each battle its id and, through the id, its
    // random seed: the first has id 1 and seed 20001.
    int count = 0;
    std::vector<int> broken;  // parts of the last battle's boss
};

using Numbers = std::map<int, std::int64_t>;

// Creates the units of both sides, with all attributes that the battle's rules need.
class BattleBuilder {
public:
    // The order matters: heroes are added first, then counted, then the monsters follow. Boss,
    // CanFight and the monsters' positions all rely on that count.
    BattleBuilder(Player& player, int team, const LevelRow& level, int levelType) : tables(player.tables) {
        battle.set_id(++player.Of<Battles>().count);
        battle.set_level_id(level.Id);
        battle.set_level_type(levelType);
        battle.set_battle_type(BattleDefine::BATTLE_TYPE_HERO);
        battle.set_rd_seed(20'000 + battle.id());
        int pos = 0;
        for (const std::string& sid : player.Of<Teams>().heroes[team]) {
            // Counts empty slots too, so heroes in slots 1 and 3 keep positions 1 and 3.
            ++pos;
            const role_info* hero = player.possessions.FindHero(sid);
            if (hero) Add(*hero, pos, player.possessions.Skills(*hero));
        }
        heroes = battle.units_size();
        for (const int monster : level.boss_born) Add(tables.GetOrEmpty<monster_case>(monster));
    }

    void Apply(const BattleSetup& setup) {
        // An enemy without an entry counts as unhurt, not as beaten.
        const auto isBeaten = [&](const battle_unit_info& unit) {
            const auto health = setup.enemyHealth.find(unit.tid());
            return unit.faction() == BattleDefine::FACTION_2 && health != setup.enemyHealth.end() &&
                   health->second <= 0;
        };
        auto& units = *battle.mutable_units();
        // Beaten enemies leave before health is set; otherwise they would enter the battle with
        // none. If the first enemy goes, Boss returns the next one.
        units.erase(std::remove_if(units.begin(), units.end(), isBeaten), units.end());
        for (battle_unit_info& unit : units) {
            const bool isEnemy = unit.faction() == BattleDefine::FACTION_2;
            const auto& buffs = isEnemy ? setup.enemyBuffs : setup.heroBuffs;
            unit.mutable_buffs()->Add(buffs.begin(), buffs.end());
            const auto health = setup.enemyHealth.find(unit.tid());
            if (isEnemy && health != setup.enemyHealth.end()) unit.set_unit_init_hp(health->second);
        }
        // Boss needs a unit behind the heroes, which CanFight ensures. This comes last because it
        // overwrites the boss's health from enemyHealth.
        if (setup.bossLost > 0 && CanFight()) Hurt(setup.bossLost);
    }

    // The units include the heroes, so there must be more units than heroes for an enemy to exist.
    bool CanFight() const { return heroes > 0 && battle.units_size() > heroes; }

    // Reduces the health of the boss and, in proportion, of its parts.
    void Hurt(std::int64_t lost) {
        battle_unit_info& boss = Boss();
        // At least 1 health is left, so the boss can still fight. If it has lost 300 of 1000, 700
        // are left, and a part with a maximum of 200 starts with 200 * 700 / 1000 = 140.
        const std::int64_t whole = boss.unit_max_hp(), left = std::max<std::int64_t>(whole - lost, 1);
        boss.set_unit_init_hp(left);
        for (boss_part_hp& part : *boss.mutable_boss_part_hps())
            part.set_init_hp(std::max<std::int64_t>(part.max_hp() * left / whole, 1));
    }
    // The heroes take the indexes from 0 to heroes - 1, so this is the first enemy. Call it only
    // if CanFight returns true.
    battle_unit_info& Boss() { return *battle.mutable_units(heroes); }

    battle_result battle;

private:
    battle_unit_info& Add(const std::string& sid, int tid, int pos, const std::vector<int>& skills,
                          Numbers numbers) {
        // emplace doesn't replace existing keys, so initial values fill only the gaps that the
        // caller's numbers leave.
        for (const attr_proto* attribute : tables.GetAll<attr_proto>())
            numbers.emplace(attribute->Id, attribute->init);
        // Set the factors of health, attack and speed, in thousandths.
        for (const int key : {AttrKeyDefine::MAX_HP, AttrKeyDefine::ATK, AttrKeyDefine::SPEED})
            numbers[key + 2] = 1000;
        // How much a unit takes of each element's damage, in thousandths. Its attributes are the reductions.
        for (int element = 1; element <= 6; ++element) {
            // A reduction of 300 becomes 700 taken, and one of 1200 becomes 0 rather than a
            // negative factor. A missing attribute reads as 0 and gives 1000, the full damage.
            std::int64_t& taken = numbers[200 + 10 * element];
            taken = std::max<std::int64_t>(0, 1000 - taken);
        }
        battle_unit_info& unit = *battle.add_units();
        unit.set_sid(sid);
        unit.set_tid(tid);
        unit.set_pos(pos);
        unit.set_unit_max_hp(numbers[AttrKeyDefine::MAX_HP]);
        unit.set_unit_init_hp(unit.unit_max_hp());
        unit.mutable_skills()->Assign(skills.begin(), skills.end());
        for (const auto& [key, value] : numbers) {
            auto& entry = *unit.add_props();
            entry.set_k(key);
            entry.set_v(value);
        }
        return unit;
    }

    void Add(const role_info& hero, int pos, const std::vector<int>& skills) {
        Numbers numbers{{AttrKeyDefine::ELE, tables.GetOrEmpty<role_proto>(hero.tid()).ele}};
        // These come after the element from the config, so a hero's own value for the same key
        // wins.
        for (const props& each : hero.props()) numbers[each.k()] = each.v();
        Add(hero.sid(), hero.tid(), pos, skills, std::move(numbers));
    }

    void Add(const monster_case& monster) {
        const auto& look = tables.GetOrEmpty<monster_res_template>(monster.mould);
        Numbers numbers{{AttrKeyDefine::ELE, look.ele}, {AttrKeyDefine::LEVEL, monster.c_lv_count}};
        // Each row holds a key and a value, and replaces the element or level set above if it has
        // the same key.
        for (const auto& row : tables.GetOrEmpty<monster_attr_template>(monster.value).delta_attr)
            numbers[At(row, 0)] = At(row, 1);
        // Taken before the unit is added: with 5 heroes and no enemy yet, 5 - 5 + 1 gives position
        // 1.
        const int pos = battle.units_size() - heroes + 1;
        battle_unit_info& unit =
            Add("m" + std::to_string(pos), monster.Id, pos, look.skill_list, std::move(numbers));
        unit.set_faction(BattleDefine::FACTION_2);
        if (look.type == 0) return;
        unit.set_type(1);
        // One such monster is enough to make the whole battle a boss battle.
        battle.set_battle_type(BattleDefine::BATTLE_TYPE_BOSS);
        for (const auto& part : look.part_hp) {
            auto& each = *unit.add_boss_part_hps();
            each.set_part(At(part, 0));
            // A part's share is in thousandths of the unit's health: 300 of a unit with 5000 gives
            // 1500.
            each.set_max_hp(unit.unit_max_hp() * At(part, 1) / 1000);
            each.set_init_hp(each.max_hp());
            each.set_row(At(part, 2));
        }
    }

    Model::ConfigTables& tables;
    int heroes = 0;
};

}  // namespace

bool Fight(Player& player, const LevelRow& level, int levelType, int team, Player::Rewards* rewards,
           BattleSetup* setup) {
    BattleBuilder builder(player, team, level, levelType);
    if (setup) builder.Apply(*setup);
    RefuseUnless(builder.CanFight());
    Decide(player.tables, builder.battle);
    if (setup) {
        // Saved after defeats too, so the next battle with this setup continues from here. Enemies
        // that Apply removed aren't among the units and keep their old entries, so they stay out.
        for (const battle_unit_info& unit : builder.battle.units())
            if (unit.faction() == BattleDefine::FACTION_2) setup->enemyHealth[unit.tid()] = unit.unit_hp();
        // This is the total loss, not just this battle's, as the boss started with its reduced
        // health. Health below 0 counts as 0, so the loss can't exceed the maximum.
        setup->bossLost = builder.Boss().unit_max_hp() - std::max<std::int64_t>(builder.Boss().unit_hp(), 0);
    }
    const bool won = builder.battle.win_faction() == BattleDefine::FACTION_1;
    std::vector<int>& broken = player.Of<Battles>().broken;
    // Clearing first keeps the parts of an earlier battle out of BrokenParts, even if this one has
    // no boss.
    broken.clear();
    for (const battle_unit_info& unit : builder.battle.units()) {
        for (const boss_part_hp& part : unit.boss_part_hps()) {
            if (part.hp() <= 0) broken.push_back(part.part());
        }
    }
    // Moves the battle out of the builder, so whatever is needed from it must be read before this
    // point.
    update_battle_result_s2c push;
    *push.mutable_result() = std::move(builder.battle);
    player.PushAfterReply(std::move(push));
    if (!won) return false;
    for (const int id : level.pass_reward) player.GiveLoot(id, rewards);
    player.Did(Deed::Victory);
    if (!broken.empty()) player.Did(Deed::BossPart, static_cast<int>(broken.size()));
    return true;
}

const std::vector<int>& BrokenParts(Player& player) { return player.Of<Battles>().broken; }

// Battles have no requests of their own here; other features start them through Fight.
void RegisterBattleRules(Rulebook&) {}

}  // namespace Practice
