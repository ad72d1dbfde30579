/*
 * Shows collected rewards in a list, with the time they took and, for the main level, the income
 * per minute of the last passed level. OnShow reads its arguments by position and fills everything
 * in one go. Both buttons end in Leave, which runs the caller's closing function before the window
 * closes.
 */
#include "Hotfix/Adventure/Windows/UILevelRewardComponent.h"

#include "Engine/Ui/Layout.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UILevelRewardItemComponent::Show(const reward_info& perInterval) {
    const int seconds = IdleManagerComponent::IdleRewardAddSecond();
    // Multiplying first keeps the fraction that integer division would drop: 10 per 300 seconds
    // gives 10 * 60 / 300 = 2 a minute, while 10 / 300 would already be 0. An interval of 0
    // seconds shows 0.
    const std::int64_t perMinute = seconds > 0 ? perInterval.count() * 60 / seconds : 0;
    descText->SetText(std::to_string(perMinute) + "/M");
    const item_proto* const item = ItemHelper::GetItem(perInterval.tid());
    iconSp->SetSprite(item ? mUI().AtlasComponent().GetItemSprite(item->c_res_name) : nullptr);
}

void UILevelRewardComponent::Awake() {
    Say({{"btnText", LanguageKey::RECEIVE}, {"titleText", LanguageKey::DROP_REWARD}});
    OnClick("collectBtn", [this] { Leave(); });
    OnClick("closeBtn", [this] { Leave(); });
    list->SetScale(0.735f, 0.735f);
    list->OnCellRender = [](UIPropItemComponent& cell, const reward_info& reward) { cell.Show(reward); };
}

void UILevelRewardComponent::OnShow(const WindowData& data) {
    const auto rewards = data.Get<std::vector<reward_info>>(0);
    closeBtnAction = data.Get<Action>(1);
    const bool isMainLevel = data.Get<int>(2, LevelDefine::LEVEL_TYPE_MAIN) == LevelDefine::LEVEL_TYPE_MAIN;
    const std::int64_t now = TimeHelper::ServerNowSeconds();
    // Without a start time the current time stands in, so the window shows a duration of zero.
    const std::int64_t since = data.Get<int>(3, static_cast<int>(now));
    if (const auto whenOpened = data.Get<Action>(4)) whenOpened();

    const int level = MainLevelComponent::Instance().LastPassLevel();
    incomePanel->SetActive(isMainLevel && level != 0);
    if (incomePanel->IsActive()) {
        const auto earned = LootHelper::GetLootRewardInfos(
            ConfigComponent::GetOrEmpty<base_level_proto>(level).hang_reward_token);
        // The lambda refers to the local earned, so it must be removed before this block ends.
        income->OnCellRender = [&](UILevelRewardItemComponent& cell, int index) {
            cell.Show(earned[static_cast<std::size_t>(index)]);
        };
        income->RefreshGroup(static_cast<int>(earned.size()));
        income->OnCellRender = nullptr;
    }

    // A few rewards are centred; more fill the window from its top.
    auto& grid = *content->Get<Engine::LayoutGroup>();
    const bool isShort = rewards.size() < 5;
    grid.SetPadding(isShort ? Engine::Padding{.top = 90} : Engine::Padding{.left = 23, .top = 10});
    grid.SetChildAlignment(isShort ? Engine::Alignment::MiddleCenter : Engine::Alignment::MiddleLeft);
    list->ObjectsToFill(rewards);
    const std::int64_t longest = ConstHelper::GetConst(ConstProtoDefine::LINE_OFF_TIME);
    // The time shown stops at LINE_OFF_TIME: with a limit of 36000, an absence of 50000 seconds
    // appears as 36000.
    timeText->SetText(TimeHelper::FormatSeconds(static_cast<int>(std::min(now - since, longest))));
}

void UILevelRewardComponent::Leave() {
    // The action is taken out of the member before it runs, so a second Leave, even one caused by
    // the action itself, finds nothing to call.
    const Action action = std::exchange(closeBtnAction, nullptr);
    if (action) action();
    Close();
}

}  // namespace Hotfix
