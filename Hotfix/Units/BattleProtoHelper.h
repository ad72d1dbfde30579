#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

// The rows behind a monster_case, which is how levels and battles name a monster. None when the case is
// missing.
class BattleProtoHelper {
public:
    static const monster_res_template* GetMonsterResTemplate(int caseId);
    static const monster_attr_template* GetMonsterAttrTemplate(int caseId);
    // The template's attributes with what the case adds to them. A case that adds nothing has none.
    static RowList GetMonsterAttrs(int caseId);
};

}  // namespace Hotfix
