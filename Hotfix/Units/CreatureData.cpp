/*
 * Fills a unit's numeric store in layers, where a later write to a key replaces an earlier one,
 * and reads it back as values, boss part values and shares of the maximum. Both Init methods go
 * through BaseInit, which creates the store before anything is written, and attach the skills
 * last.
 */
#include "Hotfix/Units/CreatureData.h"

#include "Hotfix/Battle/BattleProtoHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Heroes/CreatureDataComponent.h"
#include "Hotfix/Heroes/SkillDataComponent.h"
#include "Hotfix/Proto/battle.pb.h"

namespace Hotfix {

void CreatureData::Awake(int type) {
    creatureType = type;
    AddComponent<CreatureDataComponent>();
}

void CreatureData::Dispose() {
    if (IsDisposed()) return;
    BaseData::Dispose();
    // GetByKey checks this pointer, so clearing it makes later reads give 0 instead of reaching
    // into a disposed store.
    numberic = nullptr;
}

void CreatureData::AddNumberic() { numberic = &AddComponent<NumericComponent>(int{NumericType::ROLE}); }

// Must run before the first Update, which uses numberic without a null check.
void CreatureData::BaseInit(int roleTid) {
    tid = roleTid;
    AddNumberic();
    StringValueDic.clear();
}

void CreatureData::Init(const battle_unit_info& unitInfo) {
    BaseInit(unitInfo.tid());
    for (const props& each : unitInfo.props()) Update(each.k(), each.v());
    // Written after the props, so it replaces an HP among them.
    Update(AttrKeyDefine::HP, unitInfo.unit_init_hp());
    for (const boss_part_hp& part : unitInfo.boss_part_hps()) {
        // Part 3 has its HP at key 5113 and its maximum at 5123.
        Update(GetPartKey(part.part()), part.init_hp());
        Update(AttrKeyDefine::PART_MAXHP_START + part.part(), part.max_hp());
    }
    if (creatureType == CREATURE_TYPE_BOSS) {
        if (const auto* monster = BattleProtoHelper::GetMonsterResTemplate(tid)) {
            Update(AttrKeyDefine::INIT_BREAK, monster->break_value);
            Update(AttrKeyDefine::BREAK_RECOVERY, monster->break_recovery);
        }
    }
    AddComponent<SkillDataComponent>().InitSkillList({unitInfo.skills().begin(), unitInfo.skills().end()});
}

void CreatureData::Init(int unitTid, int type, const RowList& deltaAttr, const std::vector<int>& skillList) {
    BaseInit(unitTid);
    // The argument picks the table and is independent of creatureType. If the row is missing, the
    // defaults from attr_proto remain.
    if (type == 0) {
        InitAttrs(ConfigComponent::GetOrEmpty<role_proto>(tid).delta_attr);
    } else {
        const auto* monster = BattleProtoHelper::GetMonsterAttrTemplate(tid);
        InitAttrs(monster ? monster->delta_attr : RowList());
    }
    // Replaces template values of the same keys rather than adding to them.
    Update(deltaAttr);
    AddComponent<SkillDataComponent>().InitSkillList(skillList);
}

void CreatureData::InitAttrs(const RowList& deltaAttr) {
    for (const attr_proto* attribute : ConfigComponent::GetAll<attr_proto>()) {
        Update(attribute->Id, attribute->init);
    }
    Update(deltaAttr);
}

void CreatureData::Update(const RowList& values) {
    for (const auto& row : values) Update(At(row, 0), At(row, 1));
}

void CreatureData::AddValue(int key, std::int64_t value) {
    const std::int64_t current = GetByKey(key);
    // 30 and -50 make -20, which reads 0 next time, so a further 10 gives 10. When neither number
    // is positive, the result is 0 without adding.
    Update(key, value > 0 || current > 0 ? Arithmetic::Add(current, value) : 0);
}

void CreatureData::RemoveAddAttr(const std::vector<int>& addAttrList) {
    // Steps over key and value pairs; the value isn't needed because RemoveAdd works by key.
    // Changes to CT and ANGER stay.
    for (std::size_t i = 0; i < addAttrList.size(); i += 2) {
        if (AttrKeyDefine::IsRestored(addAttrList[i])) numberic->RemoveAdd(addAttrList[i]);
    }
}

int CreatureData::GetPartKey(int part) {
    const bool isPart = part >= 1 && part <= AttrKeyDefine::MAX_PART;
    return isPart ? AttrKeyDefine::PART_HP_START + part : AttrKeyDefine::HP;
}

double CreatureData::GetPartHpPer(int part) const {
    return static_cast<double>(GetPartHp(part)) / static_cast<double>(GetPartMaxHp(part));
}

double CreatureData::GetHpPer() const {
    // Cast before dividing, since integers would give 0 for anything below full health: 300 of
    // 1200 is 0.25.
    return static_cast<double>(GetByKey(AttrKeyDefine::HP)) /
           static_cast<double>(GetByKey(AttrKeyDefine::MAX_HP));
}

const std::string& CreatureData::GetStringValue(int key) const {
    // Gives the returned reference something that outlives the call when the key is missing.
    static const std::string none;
    const auto found = StringValueDic.find(key);
    return found == StringValueDic.end() ? none : found->second;
}

// Dereferenced unchecked because Awake adds this component; the other two can be null.
CreatureDataComponent& CreatureData::Filling() const { return *GetComponent<CreatureDataComponent>(); }
SkillDataComponent* CreatureData::Skills() const { return GetComponent<SkillDataComponent>(); }
RoleEquipDataComponent* CreatureData::Gear() const { return GetComponent<RoleEquipDataComponent>(); }

const std::vector<int>& CreatureData::SkillList() const {
    static const std::vector<int> none;
    const auto* skills = Skills();
    return skills ? skills->SkillList() : none;
}

}  // namespace Hotfix
