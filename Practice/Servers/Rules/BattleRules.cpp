#include "Practice/Servers/Rules/BattleRules.h"

#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct Battles {
    int count = 0;
};

// A battle that the player's team wins, told without being fought: each hero strikes the first enemy, which
// strikes back at the first of them, waits, and then strikes the last.
class Tale {
public:
    Tale(Player& player, int team, const LevelRow& level, int levelType) : tables(player.tables) {
        battle.set_id(++player.Of<Battles>().count);
        battle.set_level_id(level.Id);
        battle.set_level_type(levelType);
        battle.set_rd_seed(20'000 + level.Id);
        int pos = 0;
        for (const std::string& sid : player.Of<Teams>().heroes[team]) {
            ++pos;
            const role_info* hero = player.possessions.FindHero(sid);
            if (hero) Add(*hero, pos, player.possessions.Skills(*hero));
        }
        heroes = battle.units_size();
        for (const int monster : level.boss_born) Add(tables.GetOrEmpty<monster_case>(monster));
    }

    bool CanBeFought() const { return heroes > 0 && battle.units_size() > heroes; }

    update_battle_result_s2c Tell() {
        const battle_unit_info& enemy = battle.units(heroes);
        battle.set_battle_type(enemy.type() == 1 ? 1 : 2);
        for (int i = 0; i < heroes; ++i) {
            Act(battle.units(i), &enemy);
            if (i == 0) Act(enemy, &battle.units(0)).set_is_add(1);
        }
        Act(enemy, nullptr);
        Act(enemy, &battle.units(heroes - 1));
        CountUp();
        update_battle_result_s2c told;
        *told.mutable_result() = std::move(battle);
        return told;
    }

private:
    battle_unit_info& Add(const std::string& sid, int tid, int pos, std::int64_t health, bool survives) {
        battle_unit_info& unit = *battle.add_units();
        unit.set_sid(sid);
        unit.set_tid(tid);
        unit.set_pos(pos);
        unit.set_unit_max_hp(health);
        unit.set_unit_init_hp(health);
        unit.set_unit_hp(survives ? health - health / 4 : 0);
        return unit;
    }

    void Add(const role_info& hero, int pos, const std::vector<int>& skills) {
        battle_unit_info& unit =
            Add(hero.sid(), hero.tid(), pos, Possessions::Get(hero, AttrKeyDefine::MAX_HP), true);
        *unit.mutable_props() = hero.props();
        unit.mutable_skills()->Assign(skills.begin(), skills.end());
    }

    void Add(const monster_case& monster) {
        const auto& look = tables.GetOrEmpty<monster_res_template>(monster.mould);
        const auto& attributes = tables.GetOrEmpty<monster_attr_template>(monster.value).delta_attr;
        const int pos = battle.units_size() - heroes + 1;
        const int health = SumOf(attributes, AttrKeyDefine::MAX_HP);
        battle_unit_info& unit = Add("m" + std::to_string(pos), monster.Id, pos, health, false);
        unit.set_faction(1);
        unit.set_type(look.type == 0 ? 0 : 1);
        for (const auto& attribute : attributes) {
            auto& entry = *unit.add_props();
            entry.set_k(At(attribute, 0));
            entry.set_v(At(attribute, 1));
        }
        for (const auto& part : look.part_hp) {
            auto& each = *unit.add_boss_part_hps();
            each.set_part(At(part, 0));
            each.set_max_hp(health * At(part, 1) / 1000);
            each.set_init_hp(each.max_hp());
            each.set_row(At(part, 2));
        }
        unit.mutable_skills()->Assign(look.skill_list.begin(), look.skill_list.end());
    }

    // Without a target it passes.
    skill_command& Act(const battle_unit_info& caster, const battle_unit_info* target) {
        skill_command& command = *battle.add_skill_commands();
        command.set_caster_sid(caster.sid());
        if (!target) return command;
        command.set_skill_id(caster.skills_size() > 0 ? caster.skills(0) : 0);
        command.set_skill_level(1);
        command.set_target_type(tables.GetOrEmpty<skill_proto>(command.skill_id()).target_type);
        skill_target& hit = *command.add_targets();
        hit.set_sid(target->sid());
        if (target->boss_part_hps_size() > 0) hit.add_parts(target->boss_part_hps(0).part());
        return command;
    }

    // Who lost health has suffered it, from the other side in equal shares.
    void CountUp() {
        std::int64_t lost[2] = {};
        for (const auto& unit : battle.units()) lost[unit.faction()] += unit.unit_max_hp() - unit.unit_hp();
        const auto count = [](auto& list, const battle_unit_info& unit, std::int64_t number) {
            list.set_sid(unit.sid());
            list.set_num(number);
        };
        for (const auto& unit : battle.units()) {
            const int size = unit.faction() == 0 ? heroes : battle.units_size() - heroes;
            count(*battle.add_dpscount(), unit, lost[1 - unit.faction()] / size);
            count(*battle.add_curecount(), unit, 0);
            count(*battle.add_suffercount(), unit, unit.unit_max_hp() - unit.unit_hp());
        }
    }

    Model::ConfigTables& tables;
    battle_result battle;
    int heroes = 0;
};

}  // namespace

void Fight(Player& player, const LevelRow& level, int levelType, int team, Player::Rewards* rewards) {
    Tale tale(player, team, level, levelType);
    RefuseUnless(tale.CanBeFought());
    for (const int id : level.pass_reward) player.GiveLoot(id, rewards);
    player.PushAfterReply(tale.Tell());
}

void EnterBattleRules(Rulebook&) {}

}  // namespace Practice
