/*
 * Lists the rewards of the level fund and claims them. Load fetches the state of the levels and
 * fills the list; before that, states is empty and StateOf and CanGet must not be called. Cells
 * receive their state while they are drawn, so Receive only has to change the stored state and
 * redraw them.
 */
#include "Hotfix/Activities/Windows/UIActivityLevelFundComponent.h"

#include "Hotfix/Activities/ActivityDefine.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Proto/activities.pb.h"

namespace Hotfix {

void UIActivityLevelFundItemCellComponent::Show(int loot, bool isReceived) {
    icon->ShowItemByLoot(loot, 0);
    icon->SetBlack(isReceived);
    getImg->SetActive(isReceived);
}

void UIActivityLevelFundItemComponent::Awake() { gray = &mUI().AddComponent<UIGrayComponent>(); }

void UIActivityLevelFundItemComponent::Show(int level, int state, bool canGet) {
    const auto& row = ConfigComponent::GetOrEmpty<level_reward>(level);
    const bool isDone = state == ActivityDefine::LevelFundDataHadReceived;
    // The ordinary reward is marked in every state except 0, the advanced ones only in state 3. In
    // state 2 the level therefore shows a taken base reward and can still be claimed.
    baseGift->Show(row.ordinary_reward, state != ActivityDefine::LevelFundDataNotReceived);
    advancedGift1->Show(At(row.advanced_reward, 0), isDone);
    advancedGift2->Show(At(row.advanced_reward, 1), isDone);
    levelTxt->SetText(Engine::Format("{0}{1}", LanguageHelper::Get(LanguageKey::LEVEL), level));
    getTxt->SetText(LanguageHelper::Get(isDone ? LanguageKey::ACTIVITY_LEVEL_FUND_HAD_RECEIVED
                                               : LanguageKey::ACTIVITY_LEVEL_FUND_RECEIVED));
    getBtn->SetInteractable(canGet);
    gray->SetAllGray(getBtn->Owner(), !canGet);
}

void UIActivityLevelFundComponent::Awake() {
    Say({{"tipTxt", LanguageKey::ACTIVITY_LEVEL_FUND_UNLOCKED_TIP}});
    list->OnCellRender = [this](UIActivityLevelFundItemComponent& cell, int level) {
        cell.Show(level, StateOf(level), CanGet(level));
    };
    list->OnCellClick = [this](UIActivityLevelFundItemComponent&, SceneObject&, int level) {
        if (CanGet(level)) Receive(level).Forget();
    };
    cover->Show(ConfigComponent::GetOrEmpty<activity_resident_data>(ActivityDefine::LevelFundType).c_banner);
}

void UIActivityLevelFundComponent::Show() {
    Refresh();
    // Only missing states count as stale. After one successful load, changes come from Receive
    // alone.
    KeepFresh([this] { return !states; }, [this](Lock lock) { return Load(lock); }).Forget();
}

void UIActivityLevelFundComponent::Refresh() {
    // Before the first load the cells have no states to read.
    if (states) list->RefreshCells();
}

Engine::Task<> UIActivityLevelFundComponent::Load(Lock lock) {
    const level_fund_list_c2s request;
    const auto reply = co_await Ask<level_fund_list_s2c>(request, lock);
    if (!reply) co_return;
    // The map must exist before the loop over the rows below, where CanGet reads it.
    states.emplace();
    for (const level_fund_state& state : reply->states()) (*states)[state.lv()] = state.state();
    // Scroll to the last level whose rewards can be claimed.
    std::vector<int> levels;
    int last = 0;
    for (const auto* row : ConfigComponent::GetAll<level_reward>()) {
        // Stores the row's position in the list, not its level: the size before the insertion is
        // the index that this row gets.
        if (CanGet(row->Id)) last = static_cast<int>(levels.size());
        levels.push_back(row->Id);
    }
    const int count = static_cast<int>(levels.size());
    // Starts two rows above the found one, but leaves at least four rows from the start if there
    // are that many. With 20 rows, position 10 starts at 8, 19 starts at 16 rather than 17, and 1
    // starts at 0.
    list->ObjectsToFill(std::move(levels), std::max(0, std::min(last - 2, count - 4)));
}

int UIActivityLevelFundComponent::StateOf(int level) const {
    const auto found = states->find(level);
    // A level that the reply left out counts as not received.
    return found == states->end() ? ActivityDefine::LevelFundDataNotReceived : found->second;
}

bool UIActivityLevelFundComponent::CanGet(int level) const {
    return PlayerHelper::IsReachTarLevel(level) && StateOf(level) != ActivityDefine::LevelFundDataHadReceived;
}

Engine::Task<> UIActivityLevelFundComponent::Receive(int level) {
    level_fund_reward_c2s request;
    request.set_lv(level);
    const auto reply = co_await Ask<level_fund_reward_s2c>(request);
    // Without a reply the state stays as it was, so the level can be claimed again.
    if (!reply) co_return;
    (*states)[level] = ActivityDefine::LevelFundDataHadReceived;
    // Redrawn after the new state is stored, since the cells read it again and switch their button
    // off.
    list->RefreshCells();
    ShowRewards(reply->rewards());
}

}  // namespace Hotfix
