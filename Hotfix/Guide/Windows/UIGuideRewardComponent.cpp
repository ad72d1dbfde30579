/*
 * Closes this window on the first tap and, if the guide's row lists a reward, opens the general
 * reward window with it.
 */
#include "Hotfix/Guide/Windows/UIGuideRewardComponent.h"

#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIGuideRewardComponent::Awake() {
    OnClick("getBtn", [this] { Take(); });
    if (getTxt) getTxt->SetText(LanguageHelper::Get(LanguageKey::RECEIVE));
}

void UIGuideRewardComponent::Take() {
    // The exchange returns the old flag, so later taps stop here; nothing in this class resets it.
    if (std::exchange(playAniming, true)) return;
    const auto& reward = ConfigComponent::GetOrEmpty<guide_proto>(guideGroupId).reward;
    Close();
    if (!reward.empty()) UIComponent::Instance().Show("UIReward", LootHelper::GetLootRewardInfos(reward));
}

}  // namespace Hotfix
