/*
 * Wires the buttons and the reward cells once in Awake, then fills them from the window's
 * arguments in OnShow, which also swaps the music for the victory sound.
 */
#include "Hotfix/Battle/Windows/UIBattleVictoryComponent.h"

#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIBattleVictoryComponent::Awake() {
    Require<Text>("titleText").SetText(LanguageHelper::Get("battle_victory"));
    Say({{"rewardText", LanguageKey::REWARD}, {"btnText", LanguageKey::CONFIRM}});
    // The type is read through this at the click, so the value that OnShow stores later is the one
    // that counts.
    OnClick("backBtn", [this] { LevelManagerComponent::Instance().BattleEndHandle(levelType); });
    OnClick("dataBtn", [] { UIComponent::Instance().Show("UIBattleData"); });
    loopList->OnCellRender = [](UIPropItemComponent& cell, const reward_info& reward) { cell.Show(reward); };
}

void UIBattleVictoryComponent::OnShow(const WindowData& data) {
    levelType = data.Get<int>(2);
    loopList->ObjectsToFill(data.Get<std::vector<reward_info>>(0));
    // Some templates may lack the box, as it comes from Find.
    if (rewardBox) rewardBox->SetActive(loopList->TotalCount() > 0);
    BGMComponent::Instance().Stop();
    Game::EventSystem().Run(EventIdType::PlaySound, SoundDefine::BATTLE_WIN);
}

}  // namespace Hotfix
