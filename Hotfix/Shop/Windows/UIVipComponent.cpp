/*
 * Shows the VIP window: the player's level and progress on top, and below it one page of rewards
 * and privileges for a chosen level. Opening, paging and updates go through ShowPage, which reads
 * the config rows of the level, fills the vectors and then refreshes the groups, whose cell
 * callbacks read those same vectors by index. The progress part is refreshed separately, because
 * it follows the player and not the page. Claiming asks the server and shows the rewards of the
 * reply; events then bring the button up to date.
 */
#include "Hotfix/Shop/Windows/UIVipComponent.h"

#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {
namespace {

// A column of vip_privilege. Its name is also the key of its text.
struct Privilege {
    std::string_view key;
    // A pointer to the column, which lets ShowPrivileges read different columns in one loop.
    int vip_privilege::*value;
    bool isPerMille = false;  // shown in percent
};
// The order here is the order of the lines on the page.
constexpr Privilege allPrivileges[] = {
    {"bounty_open", &vip_privilege::bounty_open},
    {"drawTurntable_open", &vip_privilege::drawTurntable_open},
    {"shop_free_limit", &vip_privilege::shop_free_limit},
    {"bounty_maximum_task_per_day", &vip_privilege::bounty_maximum_task_per_day},
    {"buy_limit", &vip_privilege::buy_limit},
    {"friends_limit", &vip_privilege::friends_limit},
    {"gold_add", &vip_privilege::gold_add, true},
    {"exp_add", &vip_privilege::exp_add, true},
};

}  // namespace

void UIVipIconComponent::Show(const vip_proto& level) {
    auto& sprites = mUI().AtlasComponent();
    if (bgIcon) bgIcon->SetSprite(sprites.GetVipSprite(level.vip_res));
    if (levelIcon) levelIcon->SetSprite(sprites.GetVipSprite("vip_" + std::to_string(level.Id)));
    if (levelTxt) levelTxt->SetText(std::to_string(level.Id));
}

void UIVipInfoComponent::Awake() {
    Say({{"getText", LanguageKey::VIP_GET}, {"maxText", LanguageKey::MAX_VIP_LEVEL}});
}

// For example, with 300 points and a row that needs 1200, the text names 900 missing points and
// the next level, the bar stands at 0.25 and the label reads "300/1200". Where vip_exp is 0, the
// label is just the player's points.
void UIVipInfoComponent::Show() {
    const int level = VipHelper::Level();
    const bool isMax = VipHelper::IsMaxLevel(level);
    const std::int64_t exp = PlayerComponent::Instance().PlayerInfoData->VIPExp();
    const auto& row = ConfigComponent::GetOrEmpty<vip_proto>(level);
    maxVip->SetActive(isMax);
    vipExpContent->SetActive(!isMax);
    vipUpText->SetText(LanguageHelper::Get(LanguageKey::ACHIEVE_TO_VIP_LEVEL,
                                           Arithmetic::Subtract<std::int64_t>(row.vip_exp, exp),
                                           Arithmetic::Add(level, 1)));
    vipIcon->Show(row);
    // The highest level has no target: its bar is full.
    vipProgressBar->SetValue(row.vip_exp > 0 ? static_cast<float>(exp) / static_cast<float>(row.vip_exp) : 1);
    vipExpText->SetText(std::to_string(exp) + (row.vip_exp > 0 ? "/" + std::to_string(row.vip_exp) : ""));
}

void UIVipComponent::Awake() {
    Say({{"titleText", LanguageKey::VIP_TITLE},
         {"first_reward_text", LanguageKey::VIP_FIRST_REWARD_HEADER},
         {"daily_reward_text", LanguageKey::VIP_DAILY_REWARD_HEADER},
         {"receiveText", LanguageKey::RECEIVE},
         {"privilegeHeaderText", LanguageKey::PRIVILEGE}});
    gray = &mUI().AddComponent<UIGrayComponent>();
    OnClick("CloseBtn", [this] { Close(); });
    OnClick("leftButton", [this] { ShowPage(curVipLevel - 1); });
    OnClick("rightButton", [this] { ShowPage(curVipLevel + 1); });
    OnClick("rewardButton", [this] { Claim().Forget(); });

    // The callbacks keep a reference to the member vector, not a copy. ShowPage can therefore
    // assign new rewards without setting the callbacks again, but the vectors must live as long as
    // the groups use them.
    const auto showRewards = [](ItemGroup<UICommonIconComponent>& group, const Rewards& rewards) {
        group.OnCellRender = [&rewards](UICommonIconComponent& icon, int index) {
            icon.ShowIconByReward(rewards[static_cast<std::size_t>(index)]);
        };
    };
    showRewards(*firstRewardGroup, firstRewards);
    showRewards(*dailyRewardGroup, dailyRewards);
    privilegeGroup->OnCellRender = [this](UIVipPrivilegeItemComponent& cell, int index) {
        cell.Text->SetText(privileges[static_cast<std::size_t>(index)]);
    };
}

void UIVipComponent::OnShow(const WindowData&) {
    vipInfo->Show();
    // Level 0 has no page of its own, so such a player starts at page 1, where the claim button
    // stays hidden.
    ShowPage(std::max(1, VipHelper::Level()));
}

// Stays on the page the player had left, unlike OnShow, which goes to his own level.
void UIVipComponent::OnHide2Show() {
    vipInfo->Show();
    ShowPage(curVipLevel);
}

void UIVipComponent::AddListener() {
    Listen(EventIdType::PLAYER_ATTR_CHANGE, [this](int key, std::int64_t) {
        if (key == AttrKeyDefine::VIP_LEVEL || key == AttrKeyDefine::VIP_EXP) vipInfo->Show();
    });
    Listen(EventIdType::VIP_REWARD, [this] { RefreshRewardButton(); });
    // Whether the daily reward has been received can change with the day, even if the player does
    // nothing.
    Listen(EventIdType::DAY_ENDED, [this] { RefreshRewardButton(); });
}

void UIVipComponent::ShowPage(int level) {
    curVipLevel = level;
    levelText->SetText("VIP" + std::to_string(level));
    const auto& row = ConfigComponent::GetOrEmpty<vip_proto>(level);
    // Assign the vector before refreshing its group: the cells index into it, and the count must
    // match.
    firstRewards = LootHelper::GetLootRewardInfos(row.vip_level_reward);
    firstRewardGroup->RefreshGroup(static_cast<int>(firstRewards.size()));
    dailyRewards = LootHelper::GetLootRewardInfos(row.vip_daily_reward);
    dailyRewardGroup->RefreshGroup(static_cast<int>(dailyRewards.size()));
    dailyReward->SetActive(!row.vip_daily_reward.empty());
    // Must come before RefreshRewardButton, which does nothing while the button is inactive.
    rewardButton->SetActive(level == VipHelper::Level());
    RefreshRewardButton();
    ShowPrivileges(ConfigComponent::GetOrEmpty<vip_privilege>(level));
    // These two keep curVipLevel in range, since the click handlers add or subtract 1 without a
    // check.
    leftButton->SetActive(level > 1);
    rightButton->SetActive(!VipHelper::IsMaxLevel(level));
}

void UIVipComponent::ShowPrivileges(const vip_privilege& row) {
    privileges.clear();
    for (const Privilege& each : allPrivileges) {
        const int value = row.*each.value;
        // Columns below 1 give no line. A per mille value of 150 is passed to the text as 15,
        // while a plain value of 150 stays 150.
        if (value >= 1)
            privileges.push_back(LanguageHelper::Get(each.key, each.isPerMille ? value / 10 : value));
    }
    privilegeGroup->RefreshGroup(static_cast<int>(privileges.size()));
}

void UIVipComponent::RefreshRewardButton() {
    if (rewardButton->IsActive())
        gray->SetAllGray(*rewardButton, VipHelper::VipDailyRewardReceived(curVipLevel));
}

Engine::Task<> UIVipComponent::Claim() {
    // A gray button may still be clicked; a reward already received sends no request.
    if (VipHelper::VipDailyRewardReceived(VipHelper::Level())) co_return;
    const take_daily_vip_reward_c2s request;
    const auto reply = co_await Ask<take_daily_vip_reward_s2c>(request);
    // Without a reply nothing is shown, and the player can try again.
    if (reply) ShowRewards(reply->rewards());
}

}  // namespace Hotfix
