#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Units/NumericComponent.h"

namespace Hotfix {

class CreatureDataComponent;
class RoleEquipDataComponent;
class SkillDataComponent;

// A unit outside of battle: a hero of the player, a hero for a preview, or a monster in a window. In a battle
// it is a Creature. Its attributes are stored by the keys of AttrKeyDefine. Create it with
// ComponentFactory::CreateData<CreatureData>(sid, creatureType), then initialise it with one of these:
//
//     hero of the player       CreatureDataComponent::InitByRoleInfo, later UpdateFromServer
//     hero for a preview       CreatureDataComponent::InitByRoleTid
//     monster in a window      CreatureDataComponent::InitByMonsterTid
class CreatureData : public BaseData {
public:
    static constexpr int CREATURE_TYPE_ROLE = 0;
    static constexpr int CREATURE_TYPE_BOSS = 1;
    static constexpr int CREATURE_TYPE_NPC = 3;

    void Awake(int creatureType);
    void Dispose() override;

    // Sets the attributes of a hero's row (type 0) or a monster's, then `deltaAttr`, which overrides them.
    void Init(int tid, int type, const RowList& deltaAttr, const std::vector<int>& skillList);

    int Tid() const { return tid; }
    int CreatureType() const { return creatureType; }
    // Copies of attributes, for sorting. Set only for heroes that the server has sent.
    int Level = 0, Ele = 0, Star = 0, Quality = 0;
    std::int64_t SortWeight = 0, SortTeamWeight = 0;

    std::int64_t GetByKey(int key) const { return numberic ? numberic->GetByKey(key) : 0; }
    void Update(int key, std::int64_t value) { numberic->Set(key, value); }
    // Sets all entries [key, value] of a row's list, in order.
    void Update(const RowList& values);
    const Model::ListMap<int, std::int64_t>& GetAllAttrs() const { return numberic->GetAll(); }
    void SetNumericEventEnable(bool enabled) { numberic->SetEventEnable(enabled); }

    // `part` is 1 to 7 for a part of a boss. Any other number means the boss itself.
    static int GetPartKey(int part);
    std::int64_t GetPartHp(int part) const { return GetByKey(GetPartKey(part)); }
    void UpdatePartHp(int part, std::int64_t value) { Update(GetPartKey(part), value); }
    std::int64_t GetPartMaxHp(int part) const { return GetByKey(AttrKeyDefine::PART_MAXHP_START + part); }

    // Keys: ARTIFACT, SUMMONER and NAME. The value is empty if it isn't set.
    const std::string& GetStringValue(int key) const;
    void UpdateStringValue(int key, std::string value) { StringValueDic[key] = std::move(value); }

    const std::vector<int>& SkillList() const;
    CreatureDataComponent& DataComponent() const;
    // Null before the initialisation. Only heroes have gear.
    SkillDataComponent* Skills() const;
    RoleEquipDataComponent* Gear() const;

private:
    friend class CreatureDataComponent;
    friend class RoleHelper;
    void BaseInit(int tid);
    void AddNumberic();
    // Sets the default values of all attributes, then `deltaAttr`, which overrides them.
    void InitAttrs(const RowList& deltaAttr);

    int tid = 0;
    int creatureType = 0;
    std::map<int, std::string> StringValueDic;
    NumericComponent* numberic = nullptr;
};

}  // namespace Hotfix
