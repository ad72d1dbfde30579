#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Model/Config/ConfigTables.h"
#include "Model/Core/Containers.h"

namespace Hotfix {

// Computes what worn gear adds to a hero's attributes. The server uses it, too: like RoleRules, it depends on
// nothing but tables and values.
class GearRules {
public:
    explicit GearRules(Model::ConfigTables& tables) : tables(tables) {}

    using Attributes = Model::ListMap<int, std::int64_t>;  // by key

    // Returns an attribute of a piece of equipment at a level, without its enchantment.
    int BaseValue(int tid, int attrId, int level) const;
    Attributes FinalAttrs(int tid, int level, const Attributes& enchantment) const;
    // Returns the suit bonuses of the worn pieces, by suit.
    Model::ListMap<int, RowList> SuitAttrs(const std::vector<int>& wornTids) const;

private:
    Model::ConfigTables& tables;
};

}  // namespace Hotfix
