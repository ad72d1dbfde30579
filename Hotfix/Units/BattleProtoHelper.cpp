/*
 * Follows a monster_case to its rows in the template tables and merges the attributes of both.
 */
#include "Hotfix/Units/BattleProtoHelper.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

const monster_res_template* BattleProtoHelper::GetMonsterResTemplate(int caseId) {
    const auto* monster = ConfigComponent::Get<monster_case>(caseId);
    return monster ? ConfigComponent::Get<monster_res_template>(monster->mould) : nullptr;
}

const monster_attr_template* BattleProtoHelper::GetMonsterAttrTemplate(int caseId) {
    const auto* monster = ConfigComponent::Get<monster_case>(caseId);
    return monster ? ConfigComponent::Get<monster_attr_template>(monster->value) : nullptr;
}

RowList BattleProtoHelper::GetMonsterAttrs(int caseId) {
    const auto* monster = ConfigComponent::Get<monster_case>(caseId);
    const auto* attributes = GetMonsterAttrTemplate(caseId);
    // A case without revisions gives an empty list, not the template's own attributes, so empty
    // doesn't prove that the monster is missing.
    if (!monster || !attributes || monster->value_revise.empty()) return {};
    RowList all;
    for (const auto& row : attributes->delta_attr) {
        // The template's rows set the keys and their order. A template value of 120 with a
        // revision of 30 gives 150; without one it stays 120.
        const auto* revised = FindRow(monster->value_revise, At(row, 0));
        all.push_back({At(row, 0), Arithmetic::Add(At(row, 1), revised ? At(*revised, 1) : 0)});
    }
    return all;
}

}  // namespace Hotfix
