/*
 * Lists the tiers of achievement points and lets the player claim those he has reached. A cell
 * reads its state from AchievementComponent when it is drawn, and a click sends the request
 * without waiting. The list is built again when ACHIEVEMENT_UPDATE_REWARD arrives.
 */
#include "Hotfix/Missions/Windows/UIAchievementRewardComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Missions/AchievementComponent.h"
#include "Hotfix/Missions/Events.h"

namespace Hotfix {

void UIAchievementRewardItemComponent::Awake() { Say({{"collectTxt", LanguageKey::RECEIVE}}); }

void UIAchievementRewardItemComponent::Show(int tier) {
    const auto& proto = ConfigComponent::GetOrEmpty<achievement_reward_proto>(tier);
    const int state = AchievementComponent::Instance().GetState(tier);
    pointText->SetText(std::to_string(proto.points));
    if (!proto.reward.empty()) item->Show(At(proto.reward.front(), 0), At(proto.reward.front(), 1));
    // The same cell can be drawn again in another state, so each node is switched on or off
    // explicitly. The button and doneText exclude each other.
    const bool canCollect = state == AchievementDefine::UNCOLLECT_STATE;
    doneState->SetActive(state == AchievementDefine::COLLECT_STATE);
    doingState->SetActive(canCollect);
    collectBtn->Owner().SetActive(canCollect);
    doneText->Owner().SetActive(!canCollect);
    doneText->SetText(LanguageHelper::Get(
        state == AchievementDefine::COLLECT_STATE ? LanguageKey::COMPLETED : LanguageKey::INCOMPLETE));
}

void UIAchievementRewardComponent::Awake() {
    Say({{"title_text", LanguageKey::ACHIEVEMENT_4}});
    OnClick("closeBtn", [this] { Close(); });
    list->OnCellRender = [](UIAchievementRewardItemComponent& cell, int tier) { cell.Show(tier); };
    list->OnCellClick = [](UIAchievementRewardItemComponent&, SceneObject&, int tier) {
        auto& achievements = AchievementComponent::Instance();
        // A click on a cell whose tier is unfinished or already claimed must not send a request.
        if (achievements.GetState(tier) == AchievementDefine::UNCOLLECT_STATE) {
            achievements.SendPointRewardRequest(tier).Forget();
        }
    };
}

void UIAchievementRewardComponent::AddListener() {
    // Serves the event and is also called once below, so the list is filled before any event
    // comes.
    const auto refresh = [this] { list->RefreshLoopList(AchievementComponent::Instance().GetRewardList()); };
    Listen(EventIdType::ACHIEVEMENT_UPDATE_REWARD, refresh);
    refresh();
}

}  // namespace Hotfix
