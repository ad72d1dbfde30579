/*
 * Shows rewards in two steps: OnShow() stores them with the callbacks and locks the collect
 * button, then OnAniComplete() fills the list and unlocks it. The button's state thus also tells
 * whether the list was filled. Both callbacks are taken out of their members before they are
 * called, so each runs at most once per opening. Collecting runs its own callback and then closes
 * the window, which leads to the other one.
 */
#include "Hotfix/Bag/Windows/UIRewardComponent.h"

#include "Engine/Ui/Layout.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

// Centres a few rewards; more fill the window from the top.
void Arrange(Engine::LayoutGroup& grid, std::size_t count) {
    // Four rewards are still centred; five already use the other layout.
    const bool isShort = count < 5;
    grid.SetPadding(isShort ? Engine::Padding{.top = 120} : Engine::Padding{.left = 34, .top = 15});
    grid.SetChildAlignment(isShort ? Engine::Alignment::MiddleCenter : Engine::Alignment::MiddleLeft);
}

}  // namespace

void UIRewardComponent::Awake() {
    Say({{"btnText", LanguageKey::RECEIVE}});
    loopList->OnCellRender = [](UIPropItemComponent& cell, const reward_info& reward) { cell.Show(reward); };
    OnClick("btnCollect", [this] {
        if (const Action action = std::exchange(collectBtnAction, nullptr)) action();
        Close();
    });
    OnClick("closeBtn", [this] { Close(); });
    LoadEffects().Forget();
}

Engine::Task<> UIRewardComponent::LoadEffects() {
    auto& effects = mUI().AddComponent<UIEffectComponent>();
    co_await effects.ShowEffectAsync(std::string(UIEffectNameDefine::UI_EFFECT_REWARD_ICON),
                                     buttonEffectRoot.Get());
    // Looked up again, because other code could run during the wait.
    co_await mUI().GetComponent<UIEffectComponent>()->ShowEffectAsync(
        std::string(UIEffectNameDefine::UI_EFFECT_REWARD_WINDOW), topEffectRoot.Get());
}

void UIRewardComponent::OnShow(const WindowData& data) {
    rewardList = data.Get<Rewards>(0);
    titleText->SetText(data.Get<std::string>(1, LanguageHelper::Get(LanguageKey::DROP_REWARD)));
    closeBtnAction = data.Get<Action>(2);
    collectBtnAction = data.Get<Action>(3);
    // Clears a gray state that an earlier SetCollectBtnGray() may have left.
    SetCollectBtnGray(Gray::No);
    btnCollect->SetInteractable(false);
}

void UIRewardComponent::OnAniComplete() {
    Arrange(*loopList->View().Content()->Get<Engine::LayoutGroup>(), rewardList.size());
    loopList->ObjectsToFill(rewardList);
    btnCollect->SetInteractable(true);
}

void UIRewardComponent::OnHide2Show() {
    // While the button is locked, the list is left alone: OnAniComplete() will fill it.
    if (btnCollect->IsInteractable()) loopList->ObjectsToFill(rewardList);
}

void UIRewardComponent::OnHide() {
    loopList->RemoveAll();
    if (const Action action = std::exchange(closeBtnAction, nullptr)) action();
}

void UIRewardComponent::SetCollectBtnGray(Gray value) {
    auto* gray = mUI().GetComponent<UIGrayComponent>();
    // Without the component, this method has neither grayed the button nor hidden the effects, so
    // there is nothing to undo.
    if (!gray && value == Gray::No) return;
    if (!gray) gray = &mUI().AddComponent<UIGrayComponent>();
    gray->SetAllGray(btnCollect->Owner(), value != Gray::No);
    for (const auto* root : {&topEffectRoot, &buttonEffectRoot}) {
        (*root)->SetActive(value != Gray::WithoutEffects);
    }
}

}  // namespace Hotfix
