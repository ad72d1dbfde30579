#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Model/Config/ConfigTables.h"
#include "Model/Core/Containers.h"

namespace Hotfix {

// What worn gear adds to a hero's attributes. As RoleRules, it knows no more than tables and values: the
// server computes with it, too.
class GearRules {
public:
    explicit GearRules(Model::ConfigTables& tables) : tables(tables) {}

    using Attributes = Model::ListMap<int, std::int64_t>;  // by key

    // An attribute of an equipment at a level, without its enchantment.
    int BaseValue(int tid, int attrId, int level) const;
    Attributes FinalAttrs(int tid, int level, const Attributes& enchantment) const;
    // The bonuses that the worn pieces' suits give together, by suit.
    Model::ListMap<int, RowList> SuitAttrs(const std::vector<int>& wornTids) const;

private:
    Model::ConfigTables& tables;
};

}  // namespace Hotfix
