#include "Hotfix/Battle/Windows/UIBattleTeamPictureComponent.h"

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {

void UIBattleTeamPictureComponent::Awake() {
    std::vector<const BattleUnitDataInfo*> heroes, enemies;
    BattleResultComponent::Instance().GetFactionList(heroes, enemies);
    std::ranges::stable_sort(heroes, std::greater(), &BattleUnitDataInfo::Dps);
    int number = 0;
    for (const BattleUnitDataInfo* const hero : heroes) {
        const auto* const look = RoleHelper::GetRoleRes(hero->Tid, static_cast<int>(hero->Star));
        if (!look) continue;
        auto* const place = Find<SceneObject>("hero" + std::to_string(++number));
        if (!place) return;  // no positions left
        auto* const figure = place->GetInDescendants<Engine::SkeletonGraphic>();
        figure->SetData(mUI().AssetComponent()->GetAsset<Engine::SkeletonData>(
            look->c_model, look->c_model + "_SkeletonData"));
        place->SetActive(true);
    }
}

}  // namespace Hotfix
