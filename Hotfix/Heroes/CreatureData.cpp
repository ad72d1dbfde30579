/*
 * Keeps a unit's numeric attributes in a NumericComponent and its texts in a map, both under
 * integer keys. Init writes the numbers in layers: the defaults of all attributes, the list of the
 * unit's row, then the caller's list, so a later entry for the same key wins. BaseInit must come
 * before any Update, because it creates the component that Update writes to.
 */
#include "Hotfix/Heroes/CreatureData.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Heroes/CreatureDataComponent.h"
#include "Hotfix/Heroes/SkillDataComponent.h"
#include "Hotfix/Units/BattleProtoHelper.h"

namespace Hotfix {

void CreatureData::Awake(int type) {
    creatureType = type;
    AddComponent<CreatureDataComponent>();
}

void CreatureData::Dispose() {
    if (IsDisposed()) return;
    BaseData::Dispose();
    // From here on GetByKey returns 0 instead of reading the disposed component.
    numberic = nullptr;
}

void CreatureData::AddNumberic() { numberic = &AddComponent<NumericComponent>(int{NumericType::ROLE}); }

void CreatureData::BaseInit(int roleTid) {
    tid = roleTid;
    AddNumberic();
    StringValueDic.clear();
}

void CreatureData::Init(int unitTid, int type, const RowList& deltaAttr, const std::vector<int>& skillList) {
    BaseInit(unitTid);
    if (type == 0) {
        InitAttrs(ConfigComponent::GetOrEmpty<role_proto>(tid).delta_attr);
    } else {
        const auto* monster = BattleProtoHelper::GetMonsterAttrTemplate(tid);
        // A monster that the tables don't know keeps just the default values.
        InitAttrs(monster ? monster->delta_attr : RowList());
    }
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

int CreatureData::GetPartKey(int part) {
    // Part 3 gives PART_HP_START + 3, while part 0 or a negative number gives HP.
    const bool isPart = part >= 1 && part <= AttrKeyDefine::MAX_PART;
    return isPart ? AttrKeyDefine::PART_HP_START + part : AttrKeyDefine::HP;
}

const std::string& CreatureData::GetStringValue(int key) const {
    // Static, because the caller gets a reference that must outlive this call.
    static const std::string none;
    const auto found = StringValueDic.find(key);
    return found == StringValueDic.end() ? none : found->second;
}

CreatureDataComponent& CreatureData::DataComponent() const { return *GetComponent<CreatureDataComponent>(); }
SkillDataComponent* CreatureData::Skills() const { return GetComponent<SkillDataComponent>(); }
RoleEquipDataComponent* CreatureData::Gear() const { return GetComponent<RoleEquipDataComponent>(); }

const std::vector<int>& CreatureData::SkillList() const {
    static const std::vector<int> none;
    const auto* skills = Skills();
    return skills ? skills->SkillList() : none;
}

}  // namespace Hotfix
