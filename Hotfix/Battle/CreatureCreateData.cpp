/*
 * Turns a unit's ids into the data it is created from, by following keys from one config table to
 * the next. Of reads a battle_unit_info and hands it to one of three builders, chosen by type and
 * then by faction; the builders can also be called directly. Each builder finds the model row
 * before it fills anything, so a failed lookup gives an empty optional and not a half-filled
 * value.
 */
#include "Hotfix/Battle/CreatureCreateData.h"

#include "Hotfix/Battle/BattleTargetHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Proto/battle.pb.h"

namespace Hotfix {

namespace {

// Takes two steps: the monster_case row names a mould, and that mould is the key of the
// monster_res_template. A miss at either step gives null.
const monster_res_template* FindMonster(Model::ConfigTables& tables, int caseId) {
    const auto* monster = tables.Get<monster_case>(caseId);
    return monster ? tables.Get<monster_res_template>(monster->mould) : nullptr;
}

// Fills what heroes and hero-like monsters share. Faction and CreatureType stay 0 here.
CreatureCreateData Standing(std::string sid, int tid, int pos, const role_model_res& model) {
    CreatureCreateData made;
    made.Sid = std::move(sid);
    made.Tid = tid;
    made.ModelID = model.Id;
    made.BundleName = model.c_model;
    made.Loaction = pos;
    made.RowType = BattleTargetHelper::GetRowType(pos);
    return made;
}

}  // namespace

std::optional<CreatureCreateData> CreatureCreateData::Hero(Model::ConfigTables& tables, std::string sid,
                                                           int tid, int star, int pos) {
    const auto* look = tables.Get<role_model>(JoinKey(tid, star));
    const auto* model = look ? tables.Get<role_model_res>(look->model) : nullptr;
    if (!model) return {};
    CreatureCreateData made = Standing(std::move(sid), tid, pos, *model);
    // Without this row the hero is still created, with ClassId 0.
    if (const auto* role = tables.Get<role_proto>(tid)) made.ClassId = role->role_class;
    return made;
}

std::optional<CreatureCreateData> CreatureCreateData::MonsterHero(Model::ConfigTables& tables,
                                                                  std::string sid, int tid, int pos) {
    const auto* monster = FindMonster(tables, tid);
    const auto* model = monster ? tables.Get<role_model_res>(monster->c_model) : nullptr;
    if (!model) return {};
    CreatureCreateData made = Standing(std::move(sid), tid, pos, *model);
    made.Monster = monster;
    made.ClassId = monster->class_id;
    return made;
}

std::optional<CreatureCreateData> CreatureCreateData::Boss(Model::ConfigTables& tables, std::string sid,
                                                           int tid) {
    const auto* monster = FindMonster(tables, tid);
    const auto* model = monster ? tables.Get<monster_model_proto>(monster->c_model) : nullptr;
    const auto isInNoRow = [](const auto& part) { return At(part, 2) != 0 && At(part, 2) != 1; };
    // The model check must stay first: it also covers a null monster, which the part check would
    // dereference. One part with a 2 at index 2, for example, rejects the whole boss.
    if (!model || std::ranges::any_of(monster->part_hp, isInNoRow)) return {};
    CreatureCreateData made;
    made.Sid = std::move(sid);
    made.Tid = tid;
    made.Faction = BattleDefine::FACTION_2;
    made.CreatureType = Creature::CREATURE_TYPE_BOSS;
    made.ModelID = model->Id;
    made.BundleName = model->model;
    made.Monster = monster;
    made.ClassId = monster->class_id;
    return made;
}

int CreatureCreateData::StarOf(const battle_unit_info& unit) {
    int star = 0;
    for (const props& each : unit.props()) {
        // If STAR occurs twice, the last entry counts.
        if (each.k() == AttrKeyDefine::STAR) star = Arithmetic::ToInt(each.v());
    }
    return star;
}

std::optional<CreatureCreateData> CreatureCreateData::Of(Model::ConfigTables& tables,
                                                         const battle_unit_info& unit) {
    std::optional<CreatureCreateData> made;
    // The type is tested before the faction, so a boss of either side is built as a boss.
    if (unit.type() == Creature::CREATURE_TYPE_BOSS) {
        made = Boss(tables, unit.sid(), unit.tid());
    } else if (unit.faction() == BattleDefine::FACTION_2) {
        made = MonsterHero(tables, unit.sid(), unit.tid(), unit.pos());
    } else {
        made = Hero(tables, unit.sid(), unit.tid(), StarOf(unit), unit.pos());
    }
    // Replaces the FACTION_2 that Boss sets and the 0 that the other builders leave.
    if (made) made->Faction = unit.faction();
    return made;
}

}  // namespace Hotfix
