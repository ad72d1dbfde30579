#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Units/NumericComponent.h"

namespace Hotfix {

class battle_unit_info;
class CreatureDataComponent;
class RoleEquipDataComponent;
class SkillDataComponent;

// One fighting unit: a hero of the player, a hero made up for a preview, a monster in a window, or a unit of
// a battle. Its numbers are in a numeric store by the keys of AttrKeyDefine. Make it with
// ComponentFactory::CreateData<CreatureData>(sid, creatureType), then let one of the fills run:
//
//     hero of the player       CreatureDataComponent::InitByRoleInfo, later UpdateFromServer
//     hero for a preview       CreatureDataComponent::InitByRoleTid
//     monster in a window      CreatureDataComponent::InitByMonsterTid
//     unit of a battle         Init
class CreatureData : public BaseData {
public:
    static constexpr int CREATURE_TYPE_ROLE = 0;
    static constexpr int CREATURE_TYPE_BOSS = 1;
    static constexpr int CREATURE_TYPE_NPC = 3;

    void Awake(int creatureType);
    void Dispose() override;

    void Init(const battle_unit_info& unitInfo);
    // From the rows of a hero (type 0) or a monster, with additions that overwrite theirs.
    void Init(int tid, int type, const RowList& deltaAttr, const std::vector<int>& skillList);

    int Tid() const { return tid; }
    int CreatureType() const { return creatureType; }
    // Copies for sorting, which only the server's data fills.
    int Level = 0, Ele = 0, Star = 0, Quality = 0;
    std::int64_t SortWeight = 0, SortTeamWeight = 0;

    std::int64_t GetByKey(int key) const { return numberic ? numberic->GetByKey(key) : 0; }
    void Update(int key, std::int64_t value) { numberic->Set(key, value); }
    // All entries [key, value] of a row's list, in order.
    void Update(const RowList& values);
    // A sum below 0 reads 0, as every value does, and the next addition starts from there.
    void AddValue(int key, std::int64_t value);
    // An addition that is taken back later: by the effect that made it, or by the end of them all.
    void UpdateAdd(int key, std::int64_t value) { numberic->SetAdd(key, value); }
    // What was added, in the form [key, value, key, value …].
    void RemoveAddAttr(const std::vector<int>& addAttrList);
    void ClearAdd() { numberic->ClearAdd(); }
    const Model::ListMap<int, std::int64_t>& GetAllAttrs() const { return numberic->GetAll(); }
    void SetNumericEventEnable(bool enabled) { numberic->SetEventEnable(enabled); }

    // Of a boss' parts, 1 to 7. Any other number means the boss itself.
    static int GetPartKey(int part);
    std::int64_t GetPartHp(int part) const { return GetByKey(GetPartKey(part)); }
    void UpdatePartHp(int part, std::int64_t value) { Update(GetPartKey(part), value); }
    std::int64_t GetPartMaxHp(int part) const { return GetByKey(AttrKeyDefine::PART_MAXHP_START + part); }
    // Shares of the maximum; no number when that is 0.
    double GetPartHpPer(int part) const;
    double GetHpPer() const;

    // ARTIFACT, SUMMONER and NAME. Empty when there is none.
    const std::string& GetStringValue(int key) const;
    void UpdateStringValue(int key, std::string value) { StringValueDic[key] = std::move(value); }

    const std::vector<int>& SkillList() const;
    CreatureDataComponent& Filling() const;
    // None before the fill; gear only on heroes.
    SkillDataComponent* Skills() const;
    RoleEquipDataComponent* Gear() const;

private:
    friend class CreatureDataComponent;
    friend class RoleHelper;
    void BaseInit(int tid);
    void AddNumberic();
    // What every unit has, then what the template says instead.
    void InitAttrs(const RowList& deltaAttr);

    int tid = 0;
    int creatureType = 0;
    std::map<int, std::string> StringValueDic;
    NumericComponent* numberic = nullptr;
};

}  // namespace Hotfix
