#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

// Finds the rows of a monster by its monster_case, the id that levels and battles use. Returns null if the
// case is missing.
class BattleProtoHelper {
public:
    static const monster_res_template* GetMonsterResTemplate(int caseId);
    static const monster_attr_template* GetMonsterAttrTemplate(int caseId);
    // Returns the template's attributes plus those of the case. Empty if the case adds none.
    static RowList GetMonsterAttrs(int caseId);
};

}  // namespace Hotfix
