#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Proto/Repeated.h"
#include "Model/Core/Containers.h"

namespace Hotfix {

class EquipData;
class equiped_info;

// What a hero wears: the sids of its equipment by part of the body, and the bonuses of complete suits.
class RoleEquipDataComponent : public Component {
public:
    // As the server lists them. A part may hold the empty text: nothing is worn there.
    const Model::ListMap<int, std::string>& Equips() const { return equips; }
    void RefreshEquips(const Repeated<equiped_info>& infos);
    // Whether an entry names a piece that isn't worn now.
    bool CheckEquipChange(const Repeated<equiped_info>& infos) const;

    // What the worn pieces and their suits add to an attribute.
    std::int64_t GetFinalAttrValue(int key) const;
    bool IsNoEquip() const;
    // Those that the bag holds.
    std::vector<EquipData*> GetRoleEquips() const;

    void Dispose() override;

private:
    Model::ListMap<int, std::string> equips;
    Model::ListMap<int, RowList> suitAttrs;  // by suit
};

}  // namespace Hotfix
