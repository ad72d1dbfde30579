#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Proto/Repeated.h"
#include "Model/Core/Containers.h"

namespace Hotfix {

class EquipData;
class equiped_info;

// A hero's gear: the sids of the equipment by part of the body, and the bonuses of suits.
class RoleEquipDataComponent : public Component {
public:
    // In the server's order. The sid is empty if nothing is worn on that part.
    const Model::ListMap<int, std::string>& Equips() const { return equips; }
    void RefreshEquips(const Repeated<equiped_info>& infos);
    // Returns true if an entry names a piece that isn't worn yet.
    bool CheckEquipChange(const Repeated<equiped_info>& infos) const;

    // Returns what the worn pieces and their suits add to an attribute.
    std::int64_t GetFinalAttrValue(int key) const;
    bool IsNoEquip() const;
    // Returns the worn pieces that the bag holds.
    std::vector<EquipData*> GetRoleEquips() const;

    void Dispose() override;

private:
    Model::ListMap<int, std::string> equips;
    Model::ListMap<int, RowList> suitAttrs;  // by suit
};

}  // namespace Hotfix
