/*
 * Turns the result of the last battle into a row of posed figures, loading and showing them one
 * after another in a coroutine that Awake starts without waiting for it.
 */
#include "Hotfix/Battle/Windows/UIBattleTeamPictureComponent.h"

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

// Shows one hero per frame: the pictures of all of them would delay the window.
Engine::Task<> UIBattleTeamPictureComponent::ShowHeroes() {
    std::vector<const BattleUnitDataInfo*> heroes, enemies;
    BattleResultComponent::Instance().GetFactionList(heroes, enemies);
    // The sort is stable, so heroes with equal damage keep the order of the faction list.
    std::ranges::stable_sort(heroes, std::greater(), &BattleUnitDataInfo::Dps);
    std::vector<std::string> models;
    for (const BattleUnitDataInfo* const hero : heroes) {
        const auto* const look = RoleHelper::GetRoleRes(hero->Tid, static_cast<int>(hero->Star));
        // A hero without a look is dropped here, before places are numbered, and so leaves no gap
        // in the row.
        if (look) models.push_back(look->c_model);
    }
    int number = 0;
    for (const std::string& model : models) {
        auto* const place = Find<SceneObject>("hero" + std::to_string(++number));
        if (!place) co_return;  // no positions left
        auto* const figure = place->GetInDescendants<Engine::SkeletonGraphic>();
        figure->SetData(co_await mUI().AssetComponent()->GetAssetAsync<Engine::SkeletonData>(
            model, model + "_SkeletonData"));
        // The place appears after its figure has received the loaded skeleton.
        place->SetActive(true);
        co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    }
}

}  // namespace Hotfix
