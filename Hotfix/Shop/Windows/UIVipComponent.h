#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

// The badge of a VIP level. Every part of it is optional in the template.
class UIVipIconComponent : public AUIBaseComponent {
public:
    void Show(const vip_proto& level);

private:
    Part<Image> bgIcon = Find("bgIcon"), levelIcon = Find("levelIcon");
    Part<Text> levelTxt = Find("levelTxt");
};

// The player's VIP level and the progress to the next one.
class UIVipInfoComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();

private:
    Part<Engine::Slider> vipProgressBar = Require("vipProgressBar");
    Part<Text> vipExpText = Require("vipExpText"), vipUpText = Require("vipUpText");
    Part<SceneObject> vipExpContent = Require("vipExpContent"), maxVip = Require("maxVip");
    Part<UIVipIconComponent> vipIcon = Require("iconParent");
};

class UIVipPrivilegeItemComponent : public AUIBaseComponent {
public:
    Part<Engine::Text> Text = Require("text");
};

// The privileges and rewards of each VIP level, one per page. The player's page has the daily reward.
class UIVipComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override;
    void AddListener() override;
    void OnUpdate(const WindowData&) override { ShowPage(curVipLevel); }

private:
    using Rewards = std::vector<reward_info>;
    void ShowPage(int level);
    void ShowPrivileges(const vip_privilege& row);
    void RefreshRewardButton();
    Engine::Task<> Claim();

    Part<UIVipInfoComponent> vipInfo = Require("vipContent");
    Part<Text> levelText = Require("levelText");
    Part<ItemGroup<UICommonIconComponent>> firstRewardGroup = Require("first_reward_grid"),
                                           dailyRewardGroup = Require("daily_reward_grid");
    Part<ItemGroup<UIVipPrivilegeItemComponent>> privilegeGroup = Require("privilege_grid");
    Part<SceneObject> dailyReward = Require("daily_reward"), rewardButton = Require("rewardButton"),
                      leftButton = Require("leftButton"), rightButton = Require("rightButton");
    UIGrayComponent* gray = nullptr;
    int curVipLevel = 1;
    Rewards firstRewards, dailyRewards;
    std::vector<std::string> privileges;
};

}  // namespace Hotfix
