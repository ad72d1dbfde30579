/*
 * Draws one mission chain: text and rewards come from the config of its current mission, the
 * button from its state, and the bar from its counts.
 */
#include "Hotfix/Missions/Windows/UIMissionChainItemComponent.h"

#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Missions/MissionHelper.h"

namespace Hotfix {

void UIMissionChainItemComponent::Awake() { gray = &mUI().AddComponent<UIGrayComponent>(); }

void UIMissionChainItemComponent::Show(const MissionChain& chain, BarBegins barBegins) {
    const auto& mission = MissionHelper::GetMissionProto(chain.Mission);
    descText->SetText(
        LanguageHelper::Get(mission.c_desc, MissionHelper::GetNeedValueByMissionId(mission.Id)));
    rewards->Show(LootHelper::GetLootRewardInfos(mission.reward));

    const bool canCollect = chain.State == AchievementDefine::UNCOLLECT_STATE;
    const bool isDone = chain.State == AchievementDefine::COLLECT_STATE;
    doneState->SetActive(isDone);
    // Also shown while a reward waits to be claimed; only a collected chain counts as done.
    doingState->SetActive(!isDone);
    goBtn->SetInteractable(canCollect);
    goBtnText->SetText(LanguageHelper::Get(canCollect ? LanguageKey::RECEIVE
                                           : isDone   ? LanguageKey::COMPLETED
                                                      : LanguageKey::INCOMPLETE));
    gray->SetAllGray(goBtn->Owner(), !canCollect);

    sliderBar->Owner().SetActive(chain.HasProgress);
    if (!chain.HasProgress) return;
    // With PreviousNeed 10, Need 30 and Count 15, AtPreviousTarget fills the bar by 5 of 20, and
    // AtZero by 15 of 30. The text reads 15/30 in both cases.
    const std::int64_t from = barBegins == BarBegins::AtPreviousTarget ? chain.PreviousNeed : 0;
    sliderBar->SetValue(MissionHelper::GetProgress(chain.Count - from, chain.Need - from));
    sliderText->SetText(Engine::Format("{0}/{1}", chain.Count, chain.Need));
}

}  // namespace Hotfix
